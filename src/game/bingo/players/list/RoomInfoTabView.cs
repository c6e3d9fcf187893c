using Orb.Bingo.Coins;
using Orb.Bingo.Room;
using Orb.Bingo.RoomList.Mobile;
using Orb.Bingo.SuperBingo;
using Orb.Common.FavoriteRooms;
using Orb.Common.Room;
using Orb.Framework.Core.Signals;
using Orb.Game.Kit;
using R3;

namespace Orb.Bingo.PlayerList.Mobile;

/// <summary>Below the players: the room, how many are there, its star, and how full its jackpot is.</summary>
public class RoomInfoTabView : Component
{
    public const string Template = "RoomInfo";

    [Inject] readonly IBingoRoomManager _roomsManager = null!;
    [Inject] readonly IPlayerListManager _playerListManager = null!;
    [Inject] readonly ISignalSubscriber _signalSubscriber = null!;
    [Inject] readonly ISuperBingoManager _superBingoManager = null!;
    [Inject] readonly IFavoriteRoomsManager _favoriteRoomsManager = null!;
    [Inject] readonly FavoriteRoomsConfig _favoriteRoomsConfig = null!;

    Label _roomNameText = null!;
    Caption _playersText = null!;
    Node _superBingoContainer = null!;
    BarLook _superBingoSlider = null!;
    Button _superBingoExplanationBtn = null!;
    FavoriteButtonView _favoriteButtonView = null!;
    Node _head = null!;
    IBingoRoom? _room;
    [NotCopied] Action? _leave;
    [NotCopied] IDisposable? _balance;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var node = new Node("RoomInfo") { SizeDelta = new(340, 80) };
        var view = node.Add<RoomInfoTabView>();
        Kit.Piece(node, "Ground", static (c, r) =>
        {
            c.Round(r, 12, Hue.Hex(0x0A2636));
            c.Rim(r, 12, 1.5f, Hue.Sea400.A(.5f), Hue.Sea400.A(.2f));
        }, 0, "room");
        var head = view._head = Kit.Group(node, "Head").At(0, 0, 340, 42);
        view._roomNameText = Kit.Text(head, "", Fonts.Subtitle.At(21), Hue.Cream, Align.Left, "Name").Inside(14, 8, 134, 4);
        view._playersText = Kit.Caption(head, "players", "", Fonts.Strong, Hue.Cream, Align.Right, 27, 4, "Players");
        view._playersText.Node.Dock(1, 1, -48, -8, 80, 30);
        view._favoriteButtonView = FavoriteButtonView.Build(head);
        view._favoriteButtonView.Node.Dock(1, 1, -4, -3, 40, 40);
        view._superBingoContainer = Kit.Group(node, "Jackpot").Inside(0, 42);
        Kit.Icon(view._superBingoContainer, "chest").At(11, 1, 30, 30);
        view._superBingoSlider = Kit.Bar(view._superBingoContainer, 0, textSize: 14).Inside(46, 4, 48, 10);
        view._superBingoExplanationBtn = Kit.IconButton(view._superBingoContainer, "info", clicked: view.ShowSuperBingo, round: true,
            fill: .78f, name: "About the jackpot");
        view._superBingoExplanationBtn.Node.Dock(1, 1, -8, -1, 32, 32);
        return node;
    }

    /// <summary>Shows what is, and what becomes of it.</summary>
    public void Follow()
    {
        _playerListManager.PlayersCountChanged += SetOnlinePlayers;
        _signalSubscriber.Subscribe<RoomJoinedSignal>(OnRoomJoined);
        _favoriteButtonView.ButtonClicked += ToggleFavorite;
        if (!_favoriteRoomsConfig.EnableFavorites) _favoriteButtonView.DisableButton();
        SetOnlinePlayers(_playerListManager.GetPlayersCount());
        Enter(_roomsManager.GetCurrentRoom());
        _balance = _superBingoManager.CurrentBalance.Subscribe(_ => ShowRoom(_room!));
        _leave = () =>
        {
            _playerListManager.PlayersCountChanged -= SetOnlinePlayers;
            _signalSubscriber.Unsubscribe<RoomJoinedSignal>(OnRoomJoined);
            _favoriteButtonView.ButtonClicked -= ToggleFavorite;
            if (_room != null) _room.RoomChanged -= ShowRoom;
        };
    }

    protected override void OnDestroy()
    {
        _balance?.Dispose();
        _leave?.Invoke();
    }

    void SetOnlinePlayers(int count) => _playersText.Text = count.ToString();
    void OnRoomJoined(RoomJoinedSignal signal)
    {
        if (signal.Room is IBingoRoom joined) Enter(joined);
    }

    void Enter(IBingoRoom now)
    {
        if (_room != null) _room.RoomChanged -= ShowRoom;
        _room = now;
        _room.RoomChanged += ShowRoom;
        ShowRoom(_room);
    }

    void ShowRoom(IRoom changed)
    {
        _roomNameText.Text = _room!.Name ?? "";
        _favoriteButtonView.SetFavorite(_favoriteRoomsManager.IsFavorite(_room.Port));
        var hasJackpot = _superBingoContainer.Active = _roomsManager.IsSuperBingoActive(_room);
        _head.At(0, hasJackpot ? 0 : 17, 340, 42);
        var pot = _superBingoManager.CurrentBalance.Value;
        _superBingoSlider.Value = _room.JackpotLimit > 0 ? (float)((double)pot / _room.JackpotLimit) : 0;
        _superBingoSlider.Text = $"{CoinsExtensions.MoneyToString(pot)}/{CoinsExtensions.MoneyToString(_room.JackpotLimit)}";
    }

    void ToggleFavorite() => _favoriteButtonView.SetFavorite(_favoriteRoomsManager.ToggleFavorites(_room!.Port));
    void ShowSuperBingo() => _superBingoManager.OpenExplanationWindow(_superBingoManager.GetExplanationMessageWithLimit());

    [ViewSample(Template)]
    static void Sample(Node node)
    {
        var view = node.Get<RoomInfoTabView>()!;
        view._roomNameText.Text = "Sandbank";
        view._playersText.Text = "226";
        view._superBingoSlider.Value = .74f;
        view._superBingoSlider.Text = "18,400/25,000";
        view._favoriteButtonView.SetFavorite(true);
    }
}
