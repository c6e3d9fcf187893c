using Orb.Common.Client;
using Orb.Common.SoundEngine;

namespace Orb.Bingo.Shop;

/// <summary>While there is no shop, a player who can't pay is told so.</summary>
public class MissingShop : IShopManagerBase, IStandIn
{
    public void ShowShop(string? tab) { }
    public void ShowShop(ShopTab tab) { }
    public void ShowWallet() { }
    public void CloseShop() { }
    public void ShowShopOutOfMoney(string? trackEvent, string? parameters) => Tell();
    public void ShowShopOutOfMoney(int price, int cards) => Tell();

    static void Tell()
    {
        Features.Sounds.PlayGroupSound(AudioGroup.SfxMain, "out_of_coins");
        Notice.Open("LB_CARD_STATE_NOT_ENOUGH_COINS", Features.Text("LB_COINS_DONT_SUFFICE"), 260, Notice.Ok());
    }
}
