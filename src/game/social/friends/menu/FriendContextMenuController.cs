using Orb.Bingo.Coins;
using Orb.Bingo.ContextMenu;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Filter;
using Orb.Bingo.Friends.Online;
using Orb.Bingo.Game;
using Orb.Bingo.Profile;
using Orb.Bingo.Resource;
using Orb.Bingo.Room;
using Orb.Bingo.Room.RuleSet;
using Orb.Bingo.RoomList.Mobile;
using Orb.Bingo.Window.Confirmation;
using Orb.Common.Chat;
using Orb.Common.Client;
using Orb.Common.Client.content;
using Orb.Common.CurrentUser;
using Orb.Common.Room;
using Orb.Framework.Core.Signals;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Friends;

/// <summary>What one can do with a friend. It follows him from room to room while it is open.</summary>
public class FriendContextMenuController : ContextMenuControllerBase<FriendContextMenuView, FriendContextMenuModel, FriendContextMenuParameters>
{
    [Inject] readonly IFriendsManager _friendsManager = null!;
    [Inject] readonly IFriendsOnlineManager _friendsOnlineManager = null!;
    [Inject] readonly IFriendsProfileManager _friendsProfileManager = null!;
    [Inject] readonly IBingoRoomManager _bingoRoomManager = null!;
    [Inject] readonly IRuleSetManager _ruleSetManager = null!;
    [Inject] readonly ICurrentUserMembershipManager _membershipManager = null!;
    [Inject] readonly BingoFilterByCanEnter _canEnter = null!;
    [Inject] readonly BingoFilterByAvailableToJoinVisible _visible = null!;
    [Inject] readonly BingoFilterByAvailableToJoinMaintenance _maintenance = null!;
    [Inject] readonly IChatManager _chatManager = null!;
    [Inject] readonly ContentPane _contentPane = null!;
    [Inject] readonly IWindowManager _windowManager = null!;
    [Inject] readonly ISignalSender _signalSender = null!;
    [Inject] readonly ILocalizationManager _localizationManager = null!;

    bool _confirming;

    /// <summary>The player goes elsewhere: the window of the friends is in the way.</summary>
    public event Action? OnFriendsDialogClose;

    public BasicPlayer? Player => Model.Parameters?.Player;

    public override void ShowView()
    {
        UpdateOnlineStatus();
        base.ShowView();
    }

    protected override void SignOnActions()
    {
        base.SignOnActions();
        _friendsOnlineManager.FriendsOnlineCountChanged += OnPresence;
        View!.JoinButtonClicked += Join;
        View.SendMessageToFriend += SendMessage;
        View.ProfileButtonClicked += ShowProfile;
        View.RemoveButtonClicked += AskToRemove;
    }

    protected override void UnsignActions()
    {
        base.UnsignActions();
        _friendsOnlineManager.FriendsOnlineCountChanged -= OnPresence;
        View!.JoinButtonClicked -= Join;
        View.SendMessageToFriend -= SendMessage;
        View.ProfileButtonClicked -= ShowProfile;
        View.RemoveButtonClicked -= AskToRemove;
    }

    protected override void OnClickOutside()
    {
        if (!_confirming) base.OnClickOutside();
    }

    // ---- where he is

    /// <summary>Any news of a friend: he may have gone to another room.</summary>
    void OnPresence(int count)
    {
        if (HasView) UpdateOnlineStatus();
    }

    IBingoRoom? Room => _friendsOnlineManager.IsOnline(Player!.Id)
        && _friendsOnlineManager.OnlineInformation(Player.Id) is { GameId: Protocol.GAME_ID_BINGO, Port: var port }
            ? _bingoRoomManager.GetRoom(port)
            : null;

    void UpdateOnlineStatus()
    {
        var (online, place) = (_friendsOnlineManager.IsOnline(Player!.Id), _friendsOnlineManager.OnlineInformation(Player.Id));
        var room = Room;
        View!.SetInfo(room == null ? null : Describe(room),
            online && place.GameId != Protocol.GAME_ID_BINGO ? GetInOtherGameText(place.GameId) : "",
            room == null ? JoinButton.Hidden : MayJoin(room), online && _contentPane.IsScreenGameVisible);
    }

    string GetInOtherGameText(int game) => _localizationManager.GetTextValue("LB_FRIENDS_DIALOG_FRIEND_ENTRY_IN_OTHER_GAME_TEXT")
        .Replace("<game>", _localizationManager.GetTextValue($"LB_GAME_NAME_{game}"));

    FriendRoom Describe(IBingoRoom room)
    {
        var (price, mode) = (_bingoRoomManager.GetCardPrice(room), _ruleSetManager.GetGameMode(room.RuleSetId));
        var byHand = _bingoRoomManager.GetDaubingMode(room) == DaubingMode.Manual;
        var (text, icon) = _bingoRoomManager.IsClassicRoom(room)
            ? byHand ? ("LB_MANUAL", "dauber") : ("LB_AUTOMATIC", "auto-buy")
            : mode switch
            {
                GameMode.Millionaire => ("LB_GAME_MODE_MILLIONAIRE", "coins"),
                GameMode.Turbo => ("LB_GAME_MODE_TURBO", "bolt"),
                GameMode.SinglePrize => ("LB_GAME_MODE_SINGLE_PRIZE", "trophy"),
                GameMode.Party => ("LB_GAME_MODE_PARTY", "gift"),
                GameMode.NinetyBall => ("LB_GAME_MODE_NINETY_BALL", "ball"),
                _ => ("", "ball"),
            };
        return new(room.Name ?? "", CardThemes.Of(price, mode).Art, CoinsExtensions.MoneyToString(price), room.Players,
            text == "" ? "" : _localizationManager.GetTextValue(text), icon);
    }

    /// <summary>A locked room says itself why, once it is pressed.</summary>
    JoinButton MayJoin(IBingoRoom room)
    {
        if (room.Mode == Protocol.ROOM_MODE_PLAY || _contentPane.IsScreenGameVisible && _bingoRoomManager.IsCurrentRoom(room))
            return JoinButton.Hidden;
        if (Env.IsWebOrWindows && !_bingoRoomManager.IsClassicRoom(room)) return JoinButton.MobileOnly;
        if (_membershipManager.CurrentUserMembership.HasFlag(Flags.Admin) || _canEnter.Validate(room)) return JoinButton.Open;
        return _visible.Validate(room, false, false) && _maintenance.Validate(room, false, false) ? JoinButton.Locked : JoinButton.Hidden;
    }

    // ---- what the player does

    void Join()
    {
        if (Room is not { } room) return;
        HideView();
        OnFriendsDialogClose?.Invoke();
        var signal = _signalSender.GetSignal<JoinRoomSignal>();
        signal.Room = room;
        _signalSender.Send(signal);
    }

    void SendMessage()
    {
        HideView();
        OnFriendsDialogClose?.Invoke();
        _chatManager.OpenPrivateChannel(Player!.Name);
    }

    void ShowProfile()
    {
        HideView();
        _friendsProfileManager.Show(Player!);
    }

    void AskToRemove()
    {
        var friend = Player!;
        var question = _windowManager.Open<WindowConfirmationController>(new WindowConfirmationParameters
        {
            Content = _localizationManager.GetTextValue("LB_REMOVE_BUDDY_CONTENT").Replace("%", friend.Name),
            Buttons =
            [
                new()
                {
                    Label = _localizationManager.GetTextValue("LB_CONTINUE"), Color = ConfirmationButtonColor.Green, Action = () =>
                    {
                        _friendsManager.RemoveFriend(friend.Id);
                        HideView();
                    }
                },
                new() { Label = _localizationManager.GetTextValue("LB_CANCEL"), Color = ConfirmationButtonColor.Red, Action = HideView },
            ],
        });
        if (question == null) return;
        _confirming = true;
        question.OnCloseEvent += _ => _confirming = false;
    }
}

public class FriendContextMenuFactory(Container container, IBingoResourceManager bingoResourceManager, IContextMenuManager _contextMenuManager)
    : ContextMenuFactoryBase(container, bingoResourceManager), IInitializable
{
    protected override string PrefabPath => FriendContextMenuView.Template;
    public void Initialize() => _contextMenuManager.Register<FriendContextMenuController>(Create<FriendContextMenuView>);
}

public class FriendsContextMenuInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<FriendContextMenuFactory>();
}
