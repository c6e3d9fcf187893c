using Orb.Common.Util;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.CurrentUser.Experience.LevelUp;

/// <summary>Tells that a feature is open now, or from when on it will be. Texts are localized already.</summary>
public class WindowFeatureUnlockParameters : IWindowParameters
{
    public string? Info { get; set; }
    public string? Title { get; set; }
    public string? ButtonConfirmText { get; set; }

    /// <summary>Run before the window closes by its button.</summary>
    public Action? OnConfirm { get; set; }

    /// <summary>False: it is still locked.</summary>
    public bool IsUnlock { get; set; } = true;
    public bool ShowClose { get; set; } = true;
}

public class WindowFeatureUnlockModel : ParameterizedWindowModel<WindowFeatureUnlockParameters>;

/// <summary>Answers somebody who has tried to use the feature.</summary>
[WindowLayer(WindowLayer.Dialog)]
public class WindowFeatureUnlockDialogController : WindowController<WindowFeatureUnlockView, WindowFeatureUnlockModel>;

/// <summary>Comes up by itself after a new level.</summary>
[WindowLayer(WindowLayer.PopUp)]
public class WindowFeatureUnlockPopupController : WindowController<WindowFeatureUnlockView, WindowFeatureUnlockModel>;

public class WindowFeatureUnlockView : WindowView<WindowFeatureUnlockModel>
{
    Label textInfo = null!;
    Button buttonConfirm = null!;
    Node locked = null!, unlocked = null!;

    [ViewTemplate(BingoExperienceFactory.Folder + "BingoLockedByLevelUnlock")]
    static Node Build()
    {
        var view = Build<WindowFeatureUnlockView>("", 460, 404);
        var body = view.Look.Content;
        var stage = Kit.Stage(body).At(0, 0, 412, 160);
        view.locked = Kit.Icon(stage, "lock", shadow: true, name: "Locked").Centred(206, 80, 108).Node;
        view.unlocked = Kit.Group(stage, "Unlocked");
        Kit.Art(view.unlocked, "puffin-cheer").At(144, 8, 124, 150);
        view.textInfo = Kit.Paragraph(body, "", Fonts.Body, Hue.Ink, Align.Center).At(6, 172, 400, 74);
        (view.textInfo.Rich, view.textInfo.Upright) = (true, Upright.Middle);
        view.buttonConfirm = Kit.Button(body, "", name: "Confirm").At(86, 254, 240, 54);
        return view.Node;
    }

    protected override void OnStartEvent()
    {
        var parameters = Model.Parameters;
        Look.Title = parameters.Title ?? "";
        textInfo.Text = parameters.Info ?? "";
        buttonConfirm.SetText(parameters.ButtonConfirmText ?? "");
        (unlocked.Active, locked.Active) = (parameters.IsUnlock, !parameters.IsUnlock);
        if (CloseWindowButton != null) CloseWindowButton.Node.Active = parameters.ShowClose;
        buttonConfirm.Clicked = () =>
        {
            parameters.OnConfirm?.Invoke();
            CloseButtonClickHandler();
        };
    }

    protected override void OnDestroyEvent() => buttonConfirm.Clicked = null;

    [ViewSample(BingoExperienceFactory.Folder + "BingoLockedByLevelUnlock")]
    static void Sample(Node node) => Show(node, new WindowFeatureUnlockParameters { Title = "New for you!", Info = "The <b>side games</b> on the pier are open. Have a look!", ButtonConfirmText = "Show me" });
}
