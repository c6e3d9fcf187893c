using Orb.Common.Util;
using Orb.Framework.Core.UI;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Framework.Login.UI;

/// <summary>
/// The look of all windows of the sign-in: fields, one below the other, and then what to do with them. They stand on the
/// boardwalk of <see cref="LoginHolderView"/>; one that opens over a game lies in the middle and can be closed.
/// </summary>
public abstract class LoginFormView<TModel> : WindowView<TModel> where TModel : class, IWindowModel, new()
{
    protected const int LongestName = 15;
    const float Top = 64, Side = 24, Inner = LoginHolderView.FormWidth - 2 * Side, Gap = 10;

    readonly List<(Button Link, string Key)> links = [];
    string titleKey = "";
    InputField? first;
    float y;

    /// <param name="titleKey">Of the sign on its awning; empty for none.</param>
    protected static TView Form<TView>(string titleKey, bool close = false) where TView : LoginFormView<TModel>, new()
    {
        var view = Build<TView>("", LoginHolderView.FormWidth, Top, close);
        view.titleKey = titleKey;
        return view;
    }

    /// <summary>The next row: the window grows by it.</summary>
    T Row<T>(T piece, float height) where T : Component
    {
        piece.Node.At(0, y, Inner, height);
        y += height + Gap;
        var (frame, full) = (Look.Node, Top + y + Side - Gap);
        if (CloseWindowButton != null) frame.SizeDelta = new(LoginHolderView.FormWidth, full);
        else frame.At(LoginHolderView.FormLeft, LoginHolderView.Foot - full, LoginHolderView.FormWidth, full);
        return piece;
    }

    protected InputFieldWithError Field(string key, string icon, string name, InputContent content = InputContent.Standard,
        int limit = 0)
    {
        var field = Row(Kit.Field(Look.Content, "", icon, name), 46);
        (field.Content, field.Limit) = (content, limit);
        field.Placeholder.Localize(key);
        first ??= field;
        var marked = field.Node.Add<InputFieldWithError>();
        marked.InputField = field;
        marked.ErrorImage = Kit.Piece(field.Node, "Wrong", static (c, r) =>
        {
            c.Rim(r, 12, 3, Hue.Danger);
            Controls.Badge(c, r.Right - 24, r.MidY, "!");
        }, 0, "wrong input");
        marked.ErrorImage.Node.Active = false;
        return marked;
    }

    protected void Action(string key, ButtonHue hue, string name, Action clicked, string icon = "")
    {
        var main = hue == ButtonHue.Green;
        var button = Row(Kit.Button(Look.Content, "", hue, clicked, icon, main ? 23 : 18, name), main ? 60 : 52);
        button.Caption().Localize(key);
    }

    protected void Way(string key, string name, Action clicked)
        => links.Add((Row(Kit.Link(Look.Content, "", clicked, name), 32), key));

    protected override void OnApplyModel(TModel model)
    {
        if (titleKey != "") Look.Title = Text(titleKey);
        foreach (var (link, key) in links) link.SetText(Text(key));
    }

    /// <summary>A desktop has a keyboard: typing can begin at once.</summary>
    protected override void OnStartEvent() => first?.Focus();
}
