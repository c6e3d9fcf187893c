using Orb.Common.Util;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Common.Update;

public class WindowUpdateView : WindowView<WindowUpdateModel>
{
    const float Normal = 452, Wide = 760, TextLeft = HostLook.Width + HostLook.Tail, ButtonHeight = 52, Most = 470;

    Node puffin = null!;
    Still bubble = null!;
    Label greetingText = null!, titleText = null!, infoText = null!;
    Button updateButton = null!, withoutButton = null!;

    public event Action? Update, NotUpdate;

    [ViewTemplate("UpdateDialog")]
    static Node Build()
    {
        var view = Build<WindowUpdateView>("", 460, 360, close: false);
        var body = view.Look.Content;
        view.puffin = Kit.Art(body, "puffin-cheer").Node;
        view.bubble = Kit.Piece(body, "Speech", static (_, _) => { });
        view.greetingText = Kit.Paragraph(body, "", Fonts.Heading, Hue.Ink, name: "Greeting");
        view.titleText = Kit.Paragraph(body, "", Fonts.Strong, Hue.Ink, name: "Title");
        view.infoText = Kit.Paragraph(body, "", Fonts.Body, Hue.Ink, name: "Info");
        view.updateButton = Kit.Button(body, "", ButtonHue.Green, () => view.Update?.Invoke(), name: "Update");
        view.withoutButton = Kit.Button(body, "", ButtonHue.Blue, () => view.NotUpdate?.Invoke(), name: "Without");
        view.withoutButton.Node.Add<EscapeKey>();
        return view.Node;
    }

    [Inject]
    void SetLabels(ILocalizationManager texts) => SetLabels(texts.GetTextValue("LB_UPDATE"), texts.GetTextValue("LB_PLAY_WITHOUT_UPDATE"));

    void SetLabels(string update, string without)
    {
        Look.Title = update;
        updateButton.SetText(update);
        withoutButton.SetText(without);
    }

    protected override void OnApplyModel(WindowUpdateModel model)
    {
        var news = model.Parameters;
        (greetingText.Text, titleText.Text, infoText.Text) = (news.Header ?? "", news.Title ?? "", news.Body ?? "");
        withoutButton.Node.Active = !news.IsForceUpdate;
        Arrange();
    }

    /// <summary>The window is as tall as its texts need. Long ones get a wider window and the room of the picture.</summary>
    void Arrange()
    {
        var texts = new[] { greetingText, titleText, infoText }.Where(t => t.Text != "").ToArray();
        var large = texts.Sum(t => t.PreferredSize(Normal - TextLeft).Y) > 300;
        var (width, left, side, y) = large ? (Wide, 0f, 0f, 0f) : (Normal, TextLeft, HostLook.Side, HostLook.Above);
        puffin.Active = bubble.Node.Active = !large;
        puffin.At(-4, 0, HostLook.Width, HostLook.Height);
        foreach (var text in texts)
        {
            // However much is new, the buttons stay on the screen.
            var room = width - left - side * 2;
            text.At(left + side, y, room, MathF.Min(text.PreferredSize(room).Y, MathF.Max(24, Most - y)));
            y += text.Node.Height + 8;
        }
        bubble.Show((c, r) => Controls.Speech(c, r, 66), 24, ("speech", 66f)).At(left, 0, width - left, y + 2);
        y = MathF.Max(y + 4, large ? 0 : HostLook.Height) + 14;
        updateButton.At(0, y, width, ButtonHeight);
        if (withoutButton.Node.Active) withoutButton.At(0, y += ButtonHeight + 12, width, ButtonHeight);
        Look.Node.SizeDelta = new(width + 48, y + ButtonHeight + 88);
    }

    [ViewSample("UpdateDialog")]
    static void Sample(Node node)
    {
        node.Get<WindowUpdateView>()!.SetLabels(Text("LB_UPDATE"), Text("LB_PLAY_WITHOUT_UPDATE"));
        Show(node, new WindowUpdateParameters
        {
            Header = "Ahoy!", Title = "Version 2 has arrived.",
            Body = "It brings three new beaches, quicker rounds and a parrot that calls the balls. Your coins and cards come along.",
        });
    }
}
