using Orb.Common.Client.gui.ugui;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;

namespace Orb.Bingo.Bet;

/// <summary>The way to the bet, at the end of the tube.</summary>
public class BetButton : RectTransformPanel, IDisposable
{
    static readonly string[] icons = ["ball", "gift"];

    Button button = null!;
    PictureLook imgLock = null!;
    IBetManager? _betManager;

    [ViewTemplate(BetFactory.Folder + "BingoBetButton")]
    static Node Build()
    {
        var view = new Node("BingoBetButton").Stretch().Add<BetButton>();
        view.button = Kit.Button(view.Node, "", ButtonHue.Orange, icon: icons[0], size: 17, name: "Bet");
        view.button.Caption().Localize("LB_BETBUTTON_TITLE");
        view.imgLock = Kit.Icon(view.Node, "lock", shadow: true, name: "Lock");
        view.imgLock.Node.Dock(1, 1, 6, 8, 26, 26);
        view.Node.Active = false;
        return view.Node;
    }

    public void Init(IBetManager betManager, BetConfig config)
    {
        _betManager = betManager;
        button.Caption().Icon = icons[config.ShowEventBetButton ? 1 : 0];
        button.Clicked += betManager.ShowDialogBet;
        betManager.OnUnlockEvent += SetLocked;
        betManager.BetAvailable += SetAvailable;
        SetLocked(betManager.IsLockedByLevel);
    }

    void SetAvailable(bool available)
    {
        Node.Active = available;
        // The button is there before the player's level is known.
        if (available) SetLocked(_betManager!.IsLockedByLevel);
    }

    void SetLocked(bool locked)
    {
        imgLock.Node.Active = locked;
        button.Node.Get<ButtonLook>()!.Colour = locked ? ButtonHue.DarkBlue : ButtonHue.Orange;
    }

    public void Dispose()
    {
        if (_betManager == null) return;
        _betManager.OnUnlockEvent -= SetLocked;
        _betManager.BetAvailable -= SetAvailable;
        _betManager = null;
    }

    protected override void OnDestroy() => Dispose();

    /// <summary>Open, and locked by the player's level.</summary>
    [ViewSample(BetFactory.Folder + "BingoBetButton")]
    static void Sample(Node view)
    {
        var locked = Templates.Build(BetFactory.Folder + "BingoBetButton", view.Parent!)!;
        view.At(601, 310, 132, 46).Get<BetButton>()!.SetLocked(false);
        locked.At(601, 390, 132, 46).Get<BetButton>()!.SetLocked(true);
        view.Active = locked.Active = true;
    }
}
