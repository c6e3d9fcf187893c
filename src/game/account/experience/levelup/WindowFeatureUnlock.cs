using Orb.Common.Util;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Bingo.CurrentUser.Experience.LevelUp;

/// <summary>Tells that a feature is open now, or when it will be. Texts are already localized.</summary>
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
    static readonly (float, uint, uint)[] cabins = [(-124, 0x54C4B0, 0x17706B), (124, 0xFF8C7C, 0xA3303A), (0, 0x74BFEA, 0x205F99)];

    [ViewTemplate(BingoExperienceFactory.Folder + "BingoLockedByLevelUnlock")]
    static Node Build()
    {
        var view = Build<WindowFeatureUnlockView>("", 460, 410);
        var body = view.Look.Content;
        var stage = Kit.Stage(body).At(0, 0, 412, 160);
        view.locked = Cabins(false).Node;
        Kit.Icon(view.locked, "lock", shadow: true).Centred(206, 112, 72);
        view.unlocked = Cabins(true).Node;
        Kit.Art(view.unlocked, "puffin-cheer").At(148, 26, 116, 146);
        view.textInfo = Kit.Paragraph(body, "", Fonts.Body.At(19), Hue.Ink, Align.Center).At(6, 170, 400, 82);
        (view.textInfo.Rich, view.textInfo.Upright) = (true, Upright.Middle);
        view.buttonConfirm = Kit.Button(body, "", name: "Confirm").At(76, 264, 260, 54);
        return view.Node;

        Still Cabins(bool open) => Kit.Piece(stage, open ? "Unlocked" : "Locked", (c, r) =>
        {
            c.Save();
            c.ClipRound(r.Inset(3.5f), 14.5f);
            Stage.Waves(c, r, 34);
            foreach (var (x, wall, roof) in cabins)
                Cabin.Draw(c, r.MidX + x, r.Bottom - 18, x == 0 ? 1.06f : .84f, Hue.Hex(wall), Hue.Hex(roof), open);
            c.Restore();
        }, 0, ("cabins", open));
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
    static void Sample(Node node) => Show(node,
        new WindowFeatureUnlockParameters
        {
            Title = Text("LB_FEATURE_UNLOCKED"), Info = Text("LB_AUTOMATIC_ROOMS_UNLOCKED_INFO"),
            ButtonConfirmText = Text("LB_FEATURE_SHOW")
        });
}
