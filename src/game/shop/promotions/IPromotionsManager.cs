namespace Orb.Common.Promotions;

/// <summary>When a player's own offers are shown. The server knows them by these names.</summary>
public enum DeliveryHookType
{
    none = 0, now = 1, outOfCoins = 2, endOfRound = 3, roomJumping = 4, roomExit = 5, shopOpen = 6, shopClose = 7
}

/// <summary>The window that shows an offer.</summary>
public interface IPromotionWindow
{
    /// <summary>The player has taken it.</summary>
    bool IsPurchased { get; }
}

public interface IPromotionsManager
{
    event Action<IReadOnlyList<Promotion>>? PromotionsUpdated;

    /// <summary>No offer is on the screen any more; with the one that was closed last.</summary>
    event Action<IPromotionWindow>? AllPromotionsClosed;
    event Action<string>? OnPromotionSet;

    /// <summary>Milliseconds that are left.</summary>
    event Action<long>? OnTimedPromotionSet;

    /// <summary>Off: none is shown by itself.</summary>
    bool CanShowOverlay { get; set; }
    void ShowGameLoadedPromotions();

    Promotion? GetPromotionById(int id);

    /// <summary>The store's prices are known.</summary>
    void OnOrbaltProductsUpdated();

    /// <summary>Asks the server what is offered now.</summary>
    void SendUpdatePromotionsRequest();

    /// <summary>Tells the operator how the player takes an offer.</summary>
    void SendSetStatusSignal(int promotionId, string status, string? trackingTag);

    /// <summary>Takes the offer that was made to this player alone.</summary>
    void ClaimSaleOffer();

    /// <summary>Shows what waits for this moment, and tells whether there was anything.</summary>
    Task<bool> ActivatePersonalPromotionsWithHook(DeliveryHookType hook);
}
