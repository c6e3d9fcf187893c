using Orb.Common.Client.gui.ugui;
using Orb.Common.Util;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using SkiaSharp;
using RoomState = Orb.Bingo.Room.RoomsGroup.RoomsGroup.RoomState;
using Door = Orb.Game.Kit.RoomState;

namespace Orb.Bingo.RoomList.Mobile;

/// <summary>A room as a hut on the pier.</summary>
public class CarouselCardView : RectTransformPanel
{
    HutLook hut = null!;
    UTimer timer = null!;
    string barText = "", state = "";

    public event Action? ButtonJoinPressed, ButtonInfoPressed, InitializationOnEnabled, UpdateTime;

    [ViewTemplate("Carousel/Card/RoomListCarouselCard")]
    static Node Build() => Build<CarouselCardView>();

    protected static Node Build<TView>() where TView : CarouselCardView, new()
    {
        var node = new Node("RoomListCarouselCard");
        node.Place(0, 0, 232, 470);
        var view = node.Add<TView>();
        view.hut = Kit.Hut(node);
        view.timer = new Node("Timer", node) { Active = false }.Add<UTimer>();
        return node;
    }

    protected override void OnWake()
    {
        hut.Join.Clicked += () => ButtonJoinPressed?.Invoke();
        hut.Info.Clicked += () => ButtonInfoPressed?.Invoke();
    }

    protected override void OnEnable() => InitializationOnEnabled?.Invoke();

    public void SetPrice(string text) => hut.Price = text;
    public void SetPlayers(string text) => hut.Players = text;
    public void SetFriends(string text) => hut.Friends = text;
    public void SetBingoLabel(string text) => hut.Vouchers = "x" + text;

    /// <summary>Each price has its own colours and view.</summary>
    public void SetTheme(int price)
    {
        var (_, wall, roof, art) = themes.LastOrDefault(t => price >= t.Coins * 10_000, themes[0]);
        hut.Paint(Hue.Hex(wall), Hue.Hex(roof));
        hut.Art = art;
    }

    static readonly (int Coins, uint Wall, uint Roof, string Art)[] themes =
    [
        (25, 0x54C4B0, 0x17706B, "room-castle"), (100, 0xFF8C7C, 0xA3303A, "room-icecream"), (250, 0xFFCB5C, 0xB0621A, "room-sail"), (500, 0x74BFEA, 0x205F99, "room-balloon"), (1000, 0xF09CC2, 0x8E3566, "room-treasure"),
    ];

    public void SetSuperBingoSlider(string label, float fill) { hut.Jackpot = label; hut.Fill.Value = fill; }

    public void SetBarText(string text) { barText = text; Dress(); }
    public void SetStarFromText(string text) { barText = Text("LB_CARD_STATE_LOCKED") + " " + text; Dress(); }

    public void SetBarText(RoomState state)
    {
        var key = state switch
        {
            RoomState.BUYROUND => "LB_PLAY_NOW",
            RoomState.BUYROUND_IN => "LB_CARD_STATE_BUYROUND_IN",
            RoomState.ROUND_STARTED => "LB_CARD_STATE_ROUND_STARTED",
            RoomState.ROUND_COMING_SOON => "LB_CARD_STATE_ROUND_COMING_SOON",
            RoomState.TOO_MANY_COINS => "LB_CARD_STATE_TOO_MANY_COINS",
            RoomState.NOT_ENOUGH_COINS => "LB_CARD_STATE_NOT_ENOUGH_COINS",
            RoomState.SVIP_ONLY => "LB_ROOM_STAGE_VIP_ONLY",
            RoomState.MAINTENANCE => "LB_MAINTENANCE",
            _ => null,
        };
        if (key != null) SetBarText(Text(key));
    }

    public void EnableButtonInfo(bool enabled) => hut.Info.Node.Active = enabled;

    public void PlayAnimation(string name) { state = name; Dress(); }

    public void StartTimer()
    {
        timer.SetDelay(1);
        timer.ActionPerformedWeak -= RaiseUpdateTime;
        timer.ActionPerformedWeak += RaiseUpdateTime;
        timer.Restart();
    }

    public void StopTimer()
    {
        timer.StopTimer();
        timer.ActionPerformedWeak -= RaiseUpdateTime;
    }

    void RaiseUpdateTime() => UpdateTime?.Invoke();

    void Dress()
    {
        var door = state[(state.LastIndexOf('_') + 1)..] switch
        {
            "stateBuyRound" => timer.Started ? Door.PlayTimer : Door.Play,
            "stateBuyRoundIn" => Door.OpensIn,
            "stateNotEnoughCoins" or "stateTooManyCoins" => Door.NotEnoughCoins,
            "stateSvipOnly" => Door.VipOnly,
            "stateMaintenance" => Door.Maintenance,
            "stateLocked" or "stateLockedLow" or "style2" => Door.Locked,
            _ => Door.Started,
        };
        if (door == Door.PlayTimer) hut.Door(door, Text("LB_PLAY_NOW"), barText);
        else hut.Door(door, door == Door.OpensIn && timer.Started ? Text("LB_CARD_STATE_BUYROUND_IN") + " " + barText : barText);
    }

    static string Text(string key) => LocalizationManager.Instance.GetTextValue(key);

    public void Dispose()
    {
        if (!Destroyed) Node.Destroy();
        (ButtonJoinPressed, ButtonInfoPressed, InitializationOnEnabled, UpdateTime) = (null, null, null, null);
    }
}
