using Orb.Bingo.Campaigns;
using Orb.Framework.Core.Signals.Domain;

namespace Orb.Bingo.Shop;

/// <summary>Opens the coins shop.</summary>
public interface IShopManagerBase
{
    /// <param name="tab">As a button of the server's content names it.</param>
    void ShowShop(string? tab);
    void ShowShop(ShopTab tab);
    void ShowWallet();

    /// <summary>For a player who can't pay.</summary>
    void ShowShopOutOfMoney(string? trackEvent, string? parameters);

    /// <summary>For a player who can't pay that many bingo cards; -1 of them when they are bought by themselves.</summary>
    void ShowShopOutOfMoney(int price, int cards);
    void CloseShop();
}

public interface IShopManagerMobile : IShopManagerBase
{
    SaleFeatureType GetSaleFeatureType(ShopTab tab);
}

/// <summary>Either of the two windows.</summary>
public interface IShopWindow
{
    bool IsOpen { get; }
    void OnSelectTab(ShopTab tab);
    void SetToggleByShopTab(ShopTab tab);
    void Close();
}

public class OpenShopSignal : Signal
{
    public ShopTab OpenedTab { get; set; }
    public override void Clear() => OpenedTab = ShopTab.None;
}

public class ShopClosedSignal : Signal;
