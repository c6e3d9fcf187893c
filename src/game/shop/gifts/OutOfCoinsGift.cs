using Orb.Framework.Clearable;
using Orb.Framework.WindowSystem;
using IngameAction = Orb.Common.Client.nio.ingamecom.Action;

namespace Orb.Common.Gift.OutOfCoins;

/// <summary>Coins for whoever has none left.</summary>
public class OutOfCoinsGift
{
    /// <summary>Before the gift.</summary>
    public long PlayerBalance { get; set; }
    public long Credits { get; set; }
    public string? GiftImage { get; set; }
    public string? BodyText { get; set; }
}

public interface IOutOfCoinsGiftManager
{
    /// <summary>Received and not yet shown.</summary>
    OutOfCoinsGift? OutOfCoinsGift { get; }
    bool CanShowOutOfCoinsGiftDialog { get; set; }
}

public class OutOfCoinsGiftManager : IOutOfCoinsGiftManager, IClearable
{
    public const string OUT_OF_COINS_GIFT = "outOfCoinsGift";

    readonly IWindowManager _windowManager;

    public OutOfCoinsGiftManager(IGiftManager giftManager, IWindowManager windowManager)
    {
        _windowManager = windowManager;
        giftManager.IngameComInfoReceived += Take;
        giftManager.GiftResponseReceived += response =>
        {
            if (response.gifts?.Find(g => g.giftType == OUT_OF_COINS_GIFT) is { } gift) Take(gift.ToAction());
        };
        giftManager.TriggerGift += ShowOutOfCoinsGiftWindow;
    }

    public OutOfCoinsGift? OutOfCoinsGift { get; private set; }
    public bool CanShowOutOfCoinsGiftDialog { get; set; } = true;

    void Take(IngameAction action)
    {
        if (action.giftType != OUT_OF_COINS_GIFT) return;
        OutOfCoinsGift = new()
        { PlayerBalance = action.playerBalance, Credits = action.credits, GiftImage = action.giftImage, BodyText = action.bodyText };
        OrbLog.Log(LogType.Gift, LogLevel.Trace, "Receiving OutOfCoinsGift: {0}", action.credits);
    }

    void ShowOutOfCoinsGiftWindow()
    {
        if (OutOfCoinsGift is not { } gift) return;
        OutOfCoinsGift = null;
        if (CanShowOutOfCoinsGiftDialog && gift.Credits > 0)
            _windowManager.DeferredOpen<WindowOutOfCoinsGiftController>(parameters: new WindowOutOfCoinsGiftParameters
            { OutOfCoinsGift = gift });
    }

    public void Clear() => OutOfCoinsGift = null;
}

public class OutOfCoinsGiftInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<OutOfCoinsGiftManager>();
        Container.BindWindow<WindowOutOfCoinsGiftController>("OutOfCoinsGiftView");
    }
}
