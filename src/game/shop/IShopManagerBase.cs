namespace Orb.Bingo.Shop;

/// <summary>Opens the coins shop.</summary>
public interface IShopManagerBase
{
    void ShowShop(string? tab);
    void CloseShop();

    /// <summary>For a player who can't pay.</summary>
    void ShowShopOutOfMoney(string? trackEvent, string? parameters);

    /// <summary>For a player who can't pay that many bingo cards.</summary>
    void ShowShopOutOfMoney(int price, int cards);
}
