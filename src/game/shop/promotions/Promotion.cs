using Orb.Common.Util.support;
using Orb.Framework.Core.Timers;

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

    /// <summary>The text about the price, with the store's own price in it.</summary>
    public string PriceWith(string? localPrice) => priceText?.Replace("<price>", localPrice) ?? "";

    public class VirtualCurrency
    {
        public string? currencyType, currency, amount, stake;
    }

    public class GameItem
    {
        public string? currencyType, currencyName, spinName;
        public int amount;
        public Wheel? wheel;
    }

    public class Wheel
    {
        public string? id, type, name;
    }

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

    /// <summary>What the server has sent, and what the client makes of it.</summary>
    /// <param name="localPrice">Of a product of the store.</param>
    public static Promotion From(PromotionDto dto, Func<string?, string?> localPrice)
    {
        var made = new Promotion
        {
            id = dto.id, trackingTag = dto.trackingTag, deliveryHook = dto.deliveryHook, priority = dto.priority,
            remainingTime = dto.remainingTime, pricepointID = dto.pricepointID,
            headerButtonText = dto.headerButtonText, triggerAction = dto.triggerAction, layoutSettings = dto.layoutSettings,
        };
        if (dto.deliveryHook?.Contains(nameof(DeliveryHookType.now)) == true) made.Start();
        if (dto.layoutSettings is not { } layout) return made;
        made.price = layout.PriceWith(localPrice(dto.pricepointID));
        if (layout.virtualCurrency is { } currency)
        {
            made.virtualCurrency = $"{currency.amount} {currency.currency}";
            if (currency.currencyType?.Contains("coin") == true) made.type = EType.Coins;
            else if (currency.currencyType?.Contains("bingo_card") == true)
                (made.type, made.stake) = (EType.Cards, (currency.stake ?? "").ExtractNumber());
        }
        if (layout.game_item?.currencyType?.Contains("wof_spin") == true) made.type = EType.WofSpins;
        if (layout.membership is { } membership)
        {
            made.type = membership.currencyType switch { "vip" => EType.Vip, "svip" => EType.SVip, _ => made.type };
            made.virtualCurrency = $"{membership.durationAmount} {membership.durationUnit} {membership.name}";
        }
        return made;
    }

    static long Now => Epoch.Device.GetUtcNow().ToUnixTimeMilliseconds();

    /// <summary>Its time begins to run, unless it does already.</summary>
    public void Start()
    {
        if (startTime < 0) startTime = Now;
    }

    /// <summary>Milliseconds.</summary>
    public long CalculateRemainingTime() => startTime + remainingTime * 1000 - Now;

    public bool Equals(Promotion? other) => other?.id == id;
    public override bool Equals(object? obj) => Equals(obj as Promotion);
    public override int GetHashCode() => id;
}
