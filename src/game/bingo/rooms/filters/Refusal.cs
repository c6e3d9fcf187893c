using Orb.Bingo.Client.Logger;
using Orb.Bingo.Coins;
using Orb.Bingo.Room;
using Orb.Bingo.Shop;
using Orb.Bingo.Window.Confirmation;
using Orb.Common.Client;
using Orb.Common.Filter;
using Orb.Framework.WindowSystem;
using static Orb.Common.Client.Features;

namespace Orb.Bingo.Filter;

/// <summary>Tells the player why a room is closed, and the log that it was.</summary>
static class Refusal
{
    const int Width = 260;

    /// <summary>Always false.</summary>
    public static bool Refuse(this IRoomJoinValidator<IBingoRoom> filter, bool callBackOnFalse, Action? explain = null, string detail = "")
    {
        if (callBackOnFalse) explain?.Invoke();
        OrbLog.Log(OrbLogType.RoomsFilter, LogLevel.Info, "[{0}] Validate return false{1}. callBackOnFalse value:   {2}",
            filter.GetType().Name, detail, callBackOnFalse);
        return false;
    }

    public static void Maintenance() => Notice.Open(null, Text("LB_ROOM_MAINTENANCE"), Width, Notice.Ok());
    public static void Closed() => Notice.Open(null, Text("LB_ROOM_LOCKED"), Width, Notice.Ok());

    public static void SVipOnly() => Notice.Open(null, Text("LB_INFO_TEXT_SVIP_ONLY_ROOM"), Width,
        [Notice.Ok(), MembershipShop("LB_BUDDY_REQUESTS_BECOME_SVIP")]);

    public static void NotEnoughCoins(IBingoRoom room, int cardPrice) => Notice.Open(null,
        Limit("LB_INFO_TEXT_BLOCK_NOT_ENOUGH_COINS", room.MinBalance, cardPrice), Width,
        [Notice.Ok(), Notice.Button("LB_SHOP_BUY", () => Features.Shop.ShowShopOutOfMoney(null, null), ConfirmationButtonColor.Orange)]);

    public static void TooManyCoins(IBingoRoom room, int cardPrice) =>
        Notice.Open(null, Limit("LB_INFO_TEXT_BLOCK_TOO_MUCH_COINS", room.MaxBalance, cardPrice), Width, Notice.Ok());

    static string Limit(string key, long balance, int cardPrice) =>
        Text(key, new KeyValuePair("price", CoinsExtensions.MoneyToString(balance)),
            new KeyValuePair("coin-value", CoinsExtensions.MoneyToString(cardPrice)));

    public static void MembersOnly(bool svip) => Notice.Open(null,
        Text(svip ? "LB_SVIP_ONLY_ROOMS_NO_ACCESS_WINDOW_DESCRIPTION" : "LB_VIP_ONLY_ROOMS_NO_ACCESS_WINDOW_DESCRIPTION"), Width,
        [
            Notice.Button("LB_VIP_ONLY_ROOMS_NO_ACCESS_WINDOW_BUTTON_GREEN"),
            MembershipShop(svip ? "LB_SVIP_ONLY_ROOMS_NO_ACCESS_WINDOW_BUTTON_GOLD" : "LB_VIP_ONLY_ROOMS_NO_ACCESS_WINDOW_BUTTON_GOLD"),
        ]);

    static ConfirmationButtonModel MembershipShop(string label) => Notice.Button(label, () =>
    {
        if (Windows.GetActiveWindow() is { } window && window.Data.Layer.Order >= Windows.GetLayer(WindowLayer.PopUp)?.Order)
            window.Controller.Close();
        Features.Shop.ShowShop(ShopTab.Membership);
    }, ConfirmationButtonColor.Orange);
}
