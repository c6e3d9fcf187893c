using Orb.Framework.Core.UI;
using Orb.Common.Util;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Framework.Login.UI;

/// <summary>All windows of the sign-in: fields, one below the other, and then what to do with them.</summary>
public abstract class LoginFormView<TModel> : WindowView<TModel> where TModel : class, IWindowModel, new()
{
    const float Width = 440, Inner = Width - 48, FieldHeight = 56, ButtonHeight = 62;

    readonly List<(Button Link, string Key)> links = [];
    string titleKey = "";
    float y;

    protected static TView Form<TView>(string titleKey, int fields, int buttons) where TView : LoginFormView<TModel>, new()
    {
        var view = Build<TView>("", Width, 76 + fields * FieldHeight + buttons * ButtonHeight, close: false);
        view.titleKey = titleKey;
        return view;
    }

    protected InputFieldWithError Field(string key, string icon, string name, InputContent content = InputContent.Standard)
    {
        var field = Kit.Field(Look.Content, "", icon, name).At(0, y, Inner, 46);
        field.Content = content;
        field.Placeholder.Localize(key);
        y += FieldHeight;
        var marked = field.Node.Add<InputFieldWithError>();
        marked.InputField = field;
        marked.ErrorImage = Kit.Icon(field.Node, "report", name: "Wrong");
        marked.ErrorImage.Node.Dock(1, .5f, -10, 0, 26, 26).Active = false;
        return marked;
    }

    protected Button Action(string key, ButtonHue hue, string name, Action clicked)
    {
        var button = Kit.Button(Look.Content, "", hue, clicked, name: name).At(0, y, Inner, ButtonHeight - 10);
        button.Caption().Localize(key);
        y += ButtonHeight;
        return button;
    }

    protected Button Way(string key, string name, Action clicked)
    {
        var link = Kit.Link(Look.Content, "", clicked, name).At(0, y, Inner, 32);
        links.Add((link, key));
        y += ButtonHeight;
        return link;
    }

    protected override void OnApplyModel(TModel model)
    {
        Look.Title = Text(titleKey);
        foreach (var (link, key) in links) link.SetText(Text(key));
    }
}
