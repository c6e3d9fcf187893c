using Orb.Bingo.Casino.Settings;
using Orb.Common.Client;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Casino;

public class WindowHelpPageParameters : IWindowParameters
{
    /// <summary>Of the game.</summary>
    public int Id { get; set; }
    public Node? Parent { get; set; }
}

public class WindowHelpPageModel : ParameterizedWindowModel<WindowHelpPageParameters>;

/// <summary>Tells how a side game is played.</summary>
[WindowLayer(WindowLayer.Dialog)]
public class WindowHelpPageController : WindowController<WindowHelpPageView, WindowHelpPageModel>
{
    protected override void OnApplyView(WindowHelpPageView view)
    {
        if (Env.IsWebOrWindows) view.LieIn(Model.Parameters.Parent!);
    }
}

public readonly record struct TextField(string Header, string? Text);

public class WindowHelpPageView : WindowView<WindowHelpPageModel>
{
    const string SPLIT = "<h>", REMOVE_STRING = "\n";
    const float Width = 572, High = 560, Gap = 8;

    ScrollView scroll = null!;

    [ViewTemplate("helppages/dialog_help")]
    static Node Build()
    {
        var view = Build<WindowHelpPageView>(" ", Width + 48, High);
        view.scroll = Kit.Scroll(view.Look.Content, Gap);
        return view.Node;
    }

    protected override void OnApplyModel(WindowHelpPageModel model)
    {
        var game = CasinoSettings.Find(model.Parameters.Id) ?? CasinoSettings.Games[0];
        Look.Title = CasinoUtils.GetTitle(game.Id, 0);
        var length = 0f;
        foreach (var field in Cut(Text(game.Help)))
        {
            if (field.Header != "") length += Add(field.Header, Fonts.Heading, length > 0 ? 14 : 0);
            if (!string.IsNullOrEmpty(field.Text)) length += Add(field.Text, Fonts.Body);
        }
        // Short rules have a short window.
        Look.Node.SizeDelta = new(Width + 48, MathF.Min(High, length + High - Look.Content.Height));
    }

    /// <param name="above">A header stands nearer to what it is about.</param>
    float Add(string text, TextStyle style, float above = 0)
    {
        var label = Kit.Paragraph(scroll.Content!, text, style, Hue.Ink);
        (label.Rich, label.Upright) = (true, Upright.Bottom);
        label.At(0, 0, Width - 24, label.PreferredSize(Width - 24).Y + 2 + above);
        return label.Node.Height + Gap;
    }

    /// <summary>Headers and paragraphs take turns; an introduction has no header.</summary>
    public static IEnumerable<TextField> Cut(string text)
    {
        List<string> parts = [.. text.Replace(REMOVE_STRING, "").Split(SPLIT)];
        if (parts[0] == "") parts.RemoveAt(0);
        else parts.Insert(0, "");
        for (var i = 0; i < parts.Count; i += 2) yield return new(parts[i], i + 1 < parts.Count ? parts[i + 1] : null);
    }

    [ViewSample("helppages/dialog_help")]
    static void Sample(Node node) => Show(node, new WindowHelpPageParameters { Id = 2 });
}
