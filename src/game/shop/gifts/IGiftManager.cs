using IngameAction = Orb.Common.Client.nio.ingamecom.Action;

namespace Orb.Common.Gift;

public enum LogType { Gift = 0 }

/// <summary>
/// The hub of all gifts: the kinds that have a manager of their own hear of each gift here, and the others are shown as they are.
/// </summary>
public interface IGiftManager
{
    /// <summary>Gifts have come from the web service.</summary>
    event Action<GiftResponse>? GiftResponseReceived;

    /// <summary>A gift has come over the gateway.</summary>
    event Action<IngameAction>? IngameComInfoReceived;

    /// <summary>It is time to show what has come.</summary>
    event Action? TriggerGift;
    event Action? LastGiftHidden;

    /// <summary>Windows of gifts that are open or wait for their turn.</summary>
    int OpenedGiftCounter { get; set; }

    /// <summary>Gifts that wait to be shown. A running round isn't disturbed.</summary>
    void ShowGiftsIfNeeded();

    /// <summary>Takes a gift that came over the gateway.</summary>
    void ParseIngameComResponse(IngameAction action);

    void OnLastGiftHide();
}
