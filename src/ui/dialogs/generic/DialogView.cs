using Orb.Bingo.Window;
using Orb.Common.Util;
using Orb.Framework.UI.Dialog.Configuration;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Framework.UI.Dialog;

public class DialogView : WindowView<DialogModel>
{
    Label _messageText = null!;
    Picture _icon = null!;
    Node _prefabRoot = null!;
    Button[] _buttonItems = [];

    public event Action<DialogButton>? ButtonClicked;

    [ViewTemplate("UI/DialogConfirm.prefab")]
    static Node Build()
    {
        var view = Build<DialogView>("", 460, 300);
        var body = view.Look.Content;
        view._icon = Kit.Group(body, "Icon").Add<Picture>();
        view._icon.KeepAspect = true;
        view._messageText = Kit.Paragraph(body, "", Fonts.Body, Hue.Ink);
        (view._messageText.Rich, view._messageText.Upright) = (true, Upright.Middle);
        view._prefabRoot = Kit.Group(body, "Extra");
        ButtonHue[] hues = [ButtonHue.Green, ButtonHue.Blue, ButtonHue.Gray];
        view._buttonItems =
            [.. hues.Select((hue, i) => Kit.Button(body, "", hue, () => view.ButtonClicked?.Invoke(DialogButton.First + i)))];
        return view.Node;
    }

    protected override void CloseButtonClickHandler() => ButtonClicked?.Invoke(DialogButton.Close);
    protected override void OutsideAreaClickHandler() => ButtonClicked?.Invoke(DialogButton.Close);

    protected override void OnApplyModel(DialogModel model)
    {
        if (model.Parameters.CloseOnClickOutside is { } closes) CloseOnClickOutside = closes;
    }

    protected override void OnShowBeginEvent()
    {
        var parameters = Model.Parameters;
        CloseWindowButton!.Node.Active = parameters.CloseButtonActive;
        Look.Title = Of(parameters.TitleKey, parameters.Title);
        _messageText.Text = Of(parameters.MessageKey, parameters.Message);
        _icon.Sprite = parameters.Icon;
        _icon.Node.Active = parameters.Icon != null;
        Embed(parameters);
        for (var i = 0; i < _buttonItems.Length; i++)
        {
            var config = parameters.ButtonConfigs.ElementAtOrDefault(i);
            _buttonItems[i].Node.Active = config != null;
            if (config != null) _buttonItems[i].SetText(Of(config.LabelKey, config.LabelText));
        }
        MessageLayout.Arrange(Look, _icon.Node, _messageText, [.. _buttonItems.Where(b => b.Node.Active)], _prefabRoot);
    }

    void Embed(DialogParameters parameters)
    {
        _prefabRoot.DestroyChildren();
        var content = string.IsNullOrEmpty(parameters.PrefabPath) ? null : Templates.Build(parameters.PrefabPath);
        _prefabRoot.Active = content != null;
        if (content == null)
        {
            if (!string.IsNullOrEmpty(parameters.PrefabPath))
                OrbLog.LogError(LogType.Windows, "There is no view {0} for the dialog", parameters.PrefabPath);
            return;
        }
        _prefabRoot.Height = content.Height;
        content.SetParent(_prefabRoot);
        parameters.OnPrefabSpawnCallback?.Invoke(content);
    }

    static string Of(string? key, string? text) => string.IsNullOrEmpty(key) ? text ?? "" : Text(key);

    [ViewSample("UI/DialogConfirm.prefab")]
    static void Sample(Node node) => Show(node, new DialogParameters { Icon = Pictures.Get("icons/mail") }
        .WithTitle(Text("LB_FORGOT_SUCCESS_EMAIL")).WithMessage(Text("LB_FORGOT_SUCCESS_MSG")).WithButton(Text("LB_OK"))
        .WithButton(Text("LB_CANCEL")).WithCloseButtonActive(true));
}
