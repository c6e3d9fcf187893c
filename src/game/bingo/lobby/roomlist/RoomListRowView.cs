using Orb.Bingo.Filter;
using Orb.Bingo.Friends.Online;
using Orb.Bingo.Interstitials;
using Orb.Bingo.Room;
using Orb.Bingo.UnlockRooms;
using Orb.Common.FavoriteRooms;
using Orb.Common.Filter;
using Orb.Common.Room;
using Orb.Common.UnlockRooms;
using Orb.Framework.UI.VirtualList;
using Orb.Game.Kit;

namespace Orb.Bingo.RoomList.Mobile;

/// <summary>A row of the room list.</summary>
public abstract class RoomListItemView : ListItemView<BingoRoomWrapper, RoomListItemView>
{
    protected const float Width = 850, Height = 56;

    /// <summary>The player has got far enough for the room.</summary>
    internal static bool IsOpen(IBingoRoom room)
    {
        var filters = Container.Root.Resolve<IBingoRoomsFilterManager>();
        return filters.GetFilter<BingoFilterByAvailableToJoinAutomatic>().Validate(room)
            && filters.GetFilter<BingoFilterByAvailableToJoinByPrice>().Validate(room);
    }
}

/// <summary>One room, with its players and the way into it.</summary>
public class RoomListRowView : RoomListItemView
{
    const float Closed = .5f;

    Still stateBackground = null!;
    Label labelName = null!;
    Caption labelPlayers = null!, labelBuddy = null!;
    Node iconVideoAd = null!;
    Button buttonJoin = null!;
    CanvasGroup canvasGroup = null!;
    FavoriteButtonView _favoriteButtonView = null!;
    IBingoRoom _room = null!;

    [Inject] readonly IRoomsManager<IBingoRoom> _roomsManager = null!;
    [Inject] readonly IFavoriteRoomsManager _favoriteRoomsManager = null!;
    [Inject] readonly FavoriteRoomsConfig _favoriteRoomsConfig = null!;
    [Inject] readonly IBingoRoomsFilterManager _filterManager = null!;
    [Inject] readonly IBingoUnlockRoomsManager _unlockRoomsManager = null!;
    [Inject] readonly IFriendsOnlineManager _friendsOnlineManager = null!;
    [Inject(Optional = true)] readonly IInterstitialsManager? _interstitialsManager = null;
    [Inject] readonly InterstitialsConfig _interstitialsConfig = null!;

    [ViewTemplate("Window/RoomlistRow")]
    static Node Build()
    {
        var node = new Node("RoomlistRow") { SizeDelta = new(Width, Height) };
        var row = node.Add<RoomListRowView>();
        row.stateBackground = Kit.Row(node, 0, Height, name: "Ground").Inside();
        var content = Kit.Group(node, "Content");
        row.canvasGroup = content.Add<CanvasGroup>();
        row._favoriteButtonView = FavoriteButtonView.Build(content);
        row._favoriteButtonView.At(8, 7, 42, 42);
        row.labelName = Kit.Text(content, "", Fonts.Heading.At(19), Hue.Ink, Align.Left, "Name").At(60, 0, 290, Height);
        row.labelPlayers = Kit.Caption(content, "players", "", Fonts.Strong, Hue.Ink, Align.Left, 30, name: "Players")
            .At(370, 0, 100, Height);
        row.labelBuddy = Kit.Caption(content, "friends", "", Fonts.Strong, Hue.Ink, Align.Left, 30, name: "Friends").At(490, 0, 90, Height);
        row.iconVideoAd = Kit.Icon(content, "video", name: "Video").At(622, 12, 32, 32).Node;
        row.buttonJoin = Kit.Button(node, "", ButtonHue.Green, size: 17, name: "Join").At(676, 6, 166, 44);
        return node;
    }

    protected override void OnWake() => _favoriteButtonView.ButtonClicked += OnFavoriteButtonClicked;
    void OnFavoriteButtonClicked() => _favoriteButtonView.SetFavorite(_favoriteRoomsManager.ToggleFavorites(_room.Port));

    protected override void OnInit(BingoRoomWrapper model)
    {
        _room = model.GetRoom();
        buttonJoin.Clicked = Enter;
        if (_favoriteRoomsConfig.EnableFavorites) _favoriteButtonView.SetFavorite(_favoriteRoomsManager.IsFavorite(_room.Port));
        else _favoriteButtonView.DisableButton();
        Describe(_room.Name ?? "", _room.Players, _friendsOnlineManager.GetFriendsInRoom(_room.Port).Count, model.IsHighlighting,
            model.IsCurrentRoom());
        iconVideoAd.Active = _interstitialsConfig.JoinButtonInterstitialIconEnabled
            && _interstitialsManager?.CanShowInterstitial(_room, roomJoin: true) == true;
        ShowWay();
    }

    /// <summary>Whoever can't enter learns why.</summary>
    void Enter()
    {
        if (IsOpen(_room) || !_unlockRoomsManager.TryShowLockedDialog(_room))
            _filterManager.JoinRoom(_room, needToSwitchRoom: false, hideGlassPane: true, callBackOnFalse: true);
    }

    void Describe(string name, int players, int friends, bool odd, bool current)
    {
        stateBackground.Row(odd ? 1 : 0, own: current);
        labelName.Text = name;
        labelPlayers.Text = $"{players}";
        labelBuddy.Text = $"{friends}";
        labelBuddy.Node.Active = friends > 0;
    }

    /// <summary>What keeps the player out, or the way in. Each state has one look.</summary>
    void ShowWay()
    {
        var (key, icon) = !_roomsManager.IsRoomVisible(_room) ? ("LB_INVISIBLE", "eye-off")
            : _room.Maintenance ? ("LB_MAINTENANCE", "settings")
            : !IsOpen(_room) || !Passes<BingoFilterByAvailableToJoinByLevel>() ? ("LB_LOCKED", "lock")
            : Passes<BingoFilterByCanEnter>() ? ("LB_JOIN", "")
            : _room.PlayersLimitReached ? ("LB_ROOM_FULL", "players")
            : !Passes<BingoFilterByTooManyCoins>() ? ("LB_CARD_STATE_TOO_MANY_COINS", "coins")
            : !Passes<BingoFilterByNotEnoughCoins>() ? ("LB_CARD_STATE_NOT_ENOUGH_COINS", "coins") : ("LB_ROOM_STAGE_VIP_ONLY", "vip");
        ShowWay(key, icon);
    }

    bool Passes<TFilter>() where TFilter : class, IFilter<IBingoRoom> => _filterManager.GetFilter<TFilter>().Validate(_room);

    void ShowWay(string key, string icon)
    {
        buttonJoin.Node.Get<ButtonLook>()!.Colour = icon == "" ? ButtonHue.Green : ButtonHue.Gray;
        (buttonJoin.Caption().Text, buttonJoin.Caption().Icon) = (Text(key), icon);
        canvasGroup.Alpha = icon == "" ? 1 : Closed;
    }

    internal void Show(string name, int players, int friends, bool odd, bool current, string key, string icon = "", bool favorite = false)
    {
        Describe(name, players, friends, odd, current);
        _favoriteButtonView.SetFavorite(favorite);
        iconVideoAd.Active = false;
        ShowWay(key, icon);
    }

    [ViewSample("Window/RoomlistRow")]
    static void Sample(Node node) => node.Get<RoomListRowView>()!.Show("Ice Cream Parade", 26, 2, false, false, "LB_JOIN", favorite: true);
}
