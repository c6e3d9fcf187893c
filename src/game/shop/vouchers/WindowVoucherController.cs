using System.Numerics;
using Orb.Bingo.Filter;
using Orb.Bingo.Game;
using Orb.Bingo.Shop;
using Orb.Common.Room;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Core.Signals;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Vouchers;

public class VoucherConfig : Config
{
    [Config(Name = "BINGOCARDS_ORDER_DESCENDING")]
    public bool BingoCardsOrderDecending { get; set; } = true;
}

public class WindowVoucherParameters : IWindowParameters
{
    public Vector2 Position { get; set; }
    public Action? OnClose { get; set; }
}

public class WindowVoucherModel : ParameterizedWindowModel<WindowVoucherParameters>
{
    /// <param name="Type">The pool to which they belong.</param>
    /// <param name="Price">Of a card that one of them pays.</param>
    public record VoucherCard(string Type, int Amount, long Price);
}

/// <summary>Lists the player's vouchers, and takes him to a room for them.</summary>
[WindowLayer(WindowLayer.Notification)]
public class WindowVoucherController : WindowController<WindowVoucherView, WindowVoucherModel>
{
    [Inject] readonly IVouchersManager _vouchersManager = null!;
    [Inject] readonly VoucherConfig _voucherConfig = null!;
    [Inject] readonly IBingoRoomsFilterManager _roomsFilterManager = null!;
    [Inject] readonly IShopManagerBase _shopManager = null!;
    [Inject] readonly ISignalSender _signalSender = null!;
    [Inject] readonly IGameManager _gameManager = null!;

    protected override void OnApplyView(WindowVoucherView view)
    {
        (view.OnBuy, view.OnPlay) = (Buy, Play);
        ShowVouchers();
        _vouchersManager.OnVouchersChanged += ShowVouchers;
    }

    protected override void OnCloseView(WindowVoucherView view)
    {
        _vouchersManager.OnVouchersChanged -= ShowVouchers;
        (view.OnBuy, view.OnPlay) = (null, null);
        Model.Parameters?.OnClose?.Invoke();
    }

    void ShowVouchers()
    {
        var cards = _vouchersManager.GetAllVouchers.SelectMany(pool
            => pool.Value.Where(v => v.Value > 0).Select(v => new WindowVoucherModel.VoucherCard(pool.Key, v.Value, v.Key)));
        View?.UpdateVouchers([
            .. _voucherConfig.BingoCardsOrderDecending ? cards.OrderByDescending(c => c.Price) : cards.OrderBy(c => c.Price)
        ]);
    }

    void Play(long price)
    {
        _roomsFilterManager.Play(_signalSender, _gameManager.DaubingMode.Value, price);
        Close();
    }

    void Buy()
    {
        Close();
        _shopManager.ShowShop(ShopTab.Cards);
    }
}

static class VoucherRooms
{
    /// <summary>Takes the player to the best room with cards of this price, or tells why there is none for him.</summary>
    public static void Play(this IBingoRoomsFilterManager rooms, ISignalSender signals, DaubingMode mode, long price)
    {
        if (rooms.GetRecommendedRoom(mode, null, [price]) is not { } room)
        {
            // Some prices are only played in other modes.
            rooms.JoinRecommendedRoom(DaubingMode.None, needToSwitchRoom: false, [price]);
            return;
        }
        var signal = signals.GetSignal<JoinRoomSignal>();
        signal.Room = room;
        signals.Send(signal);
    }
}
