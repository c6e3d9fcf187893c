namespace Orb.Bingo.Shop;

public enum ShopTab { None = 0, Coins = 1, Membership = 2, Cards = 3, Deals = 4, Booster = 5, Wheel = 6 }

/// <summary>Opens the coins shop.</summary>
public interface IShopManagerBase
{
    void ShowShop(string? tab);
    void ShowShop(ShopTab tab);
    void CloseShop();

    /// <summary>For a player who can't pay.</summary>
    void ShowShopOutOfMoney(string? trackEvent, string? parameters);

    /// <summary>For a player who can't pay that many bingo cards.</summary>
    void ShowShopOutOfMoney(int price, int cards);
}
