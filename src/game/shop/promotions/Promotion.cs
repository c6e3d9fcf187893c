namespace Orb.Common.Promotions;

/// <summary>An offer to one player, as the operator's web service words it.</summary>
public class PromotionDto
{
    public int id;
    public string? trackingTag;

    /// <summary>Names of the moments at which it is shown.</summary>
    public string[]? deliveryHook;

    /// <summary>Lower ones come first.</summary>
    public int priority;

    /// <summary>Seconds that it lasts once it was shown.</summary>
    public long remainingTime;

    /// <summary>The store's product.</summary>
    public string? pricepointID;
    public string? headerButtonText, triggerAction;
    public LayoutSettings? layoutSettings;
}

public class LayoutSettings
{
    public string? price, priceText, buttonText, image;
    public VirtualCurrency? virtualCurrency;
    public GameItem? game_item;
    public Membership? membership;

    public class VirtualCurrency { public string? currencyType, currency, amount, stake; }

    public class GameItem
    {
        public string? currencyType, currencyName, spinName;
        public int amount;
        public Wheel? wheel;
    }

    public class Wheel { public string? id, type, name; }

    public class Membership
    {
        public string? currencyType, name, durationUnit;
        public int durationAmount;
    }
}

public class Promotion : PromotionDto, IEquatable<Promotion>
{
    public enum EType { None = 0, Coins = 1, Cards = 2, WofSpins = 3, Vip = 4, SVip = 5 }

    /// <summary>In Unix milliseconds; -1 until it was shown.</summary>
    public long startTime = -1;
    public EType type;

    /// <summary>As the window shows them.</summary>
    public string price = "", virtualCurrency = "";

    /// <summary>Of a bingo card, in whole coins.</summary>
    public int stake;

    public bool Equals(Promotion? other) => other?.id == id;
    public override bool Equals(object? obj) => Equals(obj as Promotion);
    public override int GetHashCode() => id;
}
