using Orb.Framework.Clearable;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Signals.Domain;
using Orb.Framework.WindowSystem;
using IngameAction = Orb.Common.Client.nio.ingamecom.Action;

namespace Orb.Common.Gift.Welcome;

/// <summary>The first gift of a new player.</summary>
public class WelcomeGift : GenericGift;

public interface IWelcomeGiftManager : IClearable
{
    /// <summary>Its window comes up, perhaps again from behind another.</summary>
    event Action<WelcomeGift>? WelcomeGiftWindowDisplayed;

    /// <summary>Received and not yet shown.</summary>
    WelcomeGift? WelcomeGift { get; }

    /// <summary>False: the gift waits, for a game is being explained.</summary>
    bool CanShowWelcomeGiftDialog { get; set; }
}

public class WelcomeGiftReceivedSignal : Signal
{
    public long Coins { get; set; }
}

/// <summary>The player has closed the welcome gift.</summary>
public class WelcomeGiftStepPassedSignal : Signal;

public class WelcomeGiftManager : IWelcomeGiftManager
{
    public const string WELCOME_GIFT = "welcome";

    readonly IGiftManager _giftManager;
    readonly IWindowManager _windowManager;
    readonly ISignalSender _signalSender;

    public WelcomeGiftManager(IGiftManager giftManager, IWindowManager windowManager, ISignalSender signalSender)
    {
        (_giftManager, _windowManager, _signalSender) = (giftManager, windowManager, signalSender);
        giftManager.IngameComInfoReceived += Take;
        giftManager.GiftResponseReceived += response =>
        {
            if (response.gifts?.Find(g => g.giftType == WELCOME_GIFT) is { } gift) Take(gift.ToAction());
        };
        giftManager.TriggerGift += ShowWelcomeGiftWindow;
    }

    public event Action<WelcomeGift>? WelcomeGiftWindowDisplayed;
    public WelcomeGift? WelcomeGift { get; private set; }
    public bool CanShowWelcomeGiftDialog { get; set; } = true;

    /// <summary>After a lost connection the server may tell of it again.</summary>
    bool _given;

    void Take(IngameAction action)
    {
        if (action.giftType != WELCOME_GIFT || _given) return;
        WelcomeGift = GenericGift.Of<WelcomeGift>(action);
        OrbLog.Log(LogType.Gift, LogLevel.Trace, "Receiving WelcomeGift: {0} | Given = {1}", WelcomeGift.Credits, WelcomeGift.Given);
        var signal = _signalSender.GetSignal<WelcomeGiftReceivedSignal>();
        signal.Coins = WelcomeGift.Credits;
        _signalSender.Send(signal);
    }

    void ShowWelcomeGiftWindow()
    {
        if (WelcomeGift is not { } gift || !CanShowWelcomeGiftDialog) return;
        WelcomeGift = null;
        if (gift is { Given: true, Credits: < 1 }) return;
        _given = gift.Given;
        var parameters = new WindowWelcomeGiftParameters { Gift = gift };
        void Tell(IWindowOpenInfo window) => WelcomeGiftWindowDisplayed?.Invoke(gift);
        if (gift.Given) _windowManager.DeferredOpen<WindowWelcomeGiftController>(Tell, enableBlocker: false, parameters: parameters);
        else _windowManager.DeferredOpen<WindowNotGivenWelcomeGiftController>(Tell, enableBlocker: false, parameters: parameters);
        _giftManager.OpenedGiftCounter++;
    }

    public void Clear() => (WelcomeGift, _given) = (null, false);
}

public class WelcomeGiftInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<WelcomeGiftManager>();
        Container.BindWindow<WindowWelcomeGiftController>("WelcomeGiftView");
        Container.BindWindow<WindowNotGivenWelcomeGiftController>("NotGivenWelcomeGiftView");
    }
}
