using System.Reflection;

namespace Orb.Bingo.Shop;

public enum LogType { Shop = 0 }

public enum ShopTab
{
    [ServerShopTabValue("None")] None = 0,
    [ServerShopTabValue("coin")] Coins = 1,
    [ServerShopTabValue("membership")] Membership = 2,
    [ServerShopTabValue("bingo_card")] Cards = 3,
    [ServerShopTabValue("deal")] Deals = 4,
    [ServerShopTabValue("booster")] Booster = 5,
    [ServerShopTabValue("wheel")] Wheel = 6,
}

/// <summary>What a page that hosts the game calls a tab.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ServerShopTabValueAttribute(string value) : Attribute
{
    public string ServerShopTabValue => value;
}

public static class ServerShopTabValueExtensions
{
    public static string GetServerValue(this ShopTab tab)
        => typeof(ShopTab).GetField(tab.ToString())?.GetCustomAttribute<ServerShopTabValueAttribute>()?.ServerShopTabValue
            ?? tab.ToString();
}
