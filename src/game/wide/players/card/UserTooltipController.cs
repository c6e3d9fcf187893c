using System.Numerics;
using Orb.Bingo.Achievements;
using Orb.Bingo.Coins;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.Friends;
using Orb.Bingo.Game;
using Orb.Bingo.Ignore;
using Orb.Bingo.PlayerList.Achievements;
using Orb.Bingo.PlayerList.ActiveItems;
using Orb.Bingo.PlayerList.Clan;
using Orb.Bingo.PlayerList.Coins;
using Orb.Bingo.PlayerList.Experience;
using Orb.Bingo.PlayerList.Statistics;
using Orb.Bingo.PlayerList.StatusMessage;
using Orb.Bingo.Statistics;
using Orb.Common.Chat;
using Orb.Common.Clan;
using Orb.Common.Client;
using Orb.Common.Client.content;
using Orb.Common.CurrentUser;
using static Orb.Common.Client.Features;
using ICurrentUserManager = Orb.Bingo.CurrentUser.ICurrentUserManager;

namespace Orb.Bingo.Tooltips;

/// <summary>The card of one player, from the pointer's coming to its leaving.</summary>
public class UserTooltipController(
    IgnoreUserPopupsController _ignoreUserPopupsController,
    IFriendsManager _friendsManager,
    IIgnoreManager _ignoreManager,
    ClansConfig _clansConfig,
    IChatManager _chatManager,
    ChatConfig _chatConfig,
    IAchievementsManager _achievementsManager,
    ICurrentUserManager _currentUserManager,
    ICurrentUserExperienceManager _currentUserExperienceManager,
    IPlayerListClanManager _playerListClanManager,
    IPlayerListCoinsManager _playerListCoinsManager,
    IPlayerListStatusMessageManager _playerListStatusMessageManager,
    IPlayerListAchievementsManager _playerListAchievementsManager,
    IPlayerListActiveItemsManager _playerListActiveItemsManager,
    IPlayerListStatisticsManager _playerListStatisticsManager,
    IPlayerListExperienceManager _playersExperienceManager,
    IStatisticsManagerWeb _statisticsManager,
    ScreenGameBase _screenGame)
{
    const int AUTO_CLOSE_DELAY_MSEC = 350, FacebookFriend = 0x40000;

    readonly List<TooltipController> _tooltips = [];
    BasicPlayer _player = null!;
    UserTooltipWindowView? _view;
    Delay? _autoCloseWindowTask;
    bool _isEnteredWindow;

    bool Friend => _friendsManager.IsFriend(_player.Id);

    /// <summary>He hasn't answered yet.</summary>
    bool Asked => _friendsManager.IsOutgoingFriendInvite(_player.Id);

    /// <summary>Facebook keeps these friendships; they can't be ended here.</summary>
    bool IsFacebookAutoAddedFriend
        => _player.BuddyAttributes is not -1 and var attributes && (attributes & FacebookFriend) != 0;

    // ---- life

    public void Show(BasicPlayer player, Vector2 at, bool right)
    {
        _player = player;
        var view = _view = UserTooltipWindowView.Create(Pane.GetView<ContentPaneWebView>()!);
        _ignoreUserPopupsController.InitView(view.IgnoreUserPopupView);
        _ignoreUserPopupsController.InitInfo(player);
        AddToggleTooltips(view);
        SetPlayerInfo(view);
        SetButtons(view);
        view.SetLocation(at, right);
        Subscribe(view);
    }

    /// <summary>Whether it is this player's card. Then it stays open.</summary>
    public bool Stays(BasicPlayer player)
    {
        if (_view == null || _player != player) return false;
        _autoCloseWindowTask?.Cancel();
        return true;
    }

    public void AutoCloseWindow(int delay)
    {
        _autoCloseWindowTask?.Cancel();
        if (_view == null) return;
        _autoCloseWindowTask = Delay.Call(delay / 1000.0, () =>
        {
            if (!_isEnteredWindow) Close();
        });
    }

    public void Close()
    {
        if (_view is not { } view) return;
        _view = null;
        _autoCloseWindowTask?.Cancel();
        _ignoreUserPopupsController.RemoveView();
        foreach (var tooltip in _tooltips) tooltip.OnCloseView();
        _friendsManager.FriendAdded -= OnFriend;
        _friendsManager.FriendRemoved -= OnFriend;
        _playerListActiveItemsManager.PlayerActiveItemUpdatedEvent -= OnActiveItem;
        _playerListStatisticsManager.PlayerStatisticsChanged -= OnStatisticsChanged;
        _ignoreManager.StartIgnore -= OnIgnore;
        _ignoreManager.StopIgnore -= OnIgnore;
        _ignoreManager.StopIgnoreAll -= OnStopIgnoreAll;
        _screenGame.OnHide -= Close;
        if (view.Exists()) view.Node.Destroy();
    }

    void Subscribe(UserTooltipWindowView view)
    {
        view.CloseButton.Clicked = Close;
        view.AddBuddyButton.Clicked = view.RemoveBuddyButton.Clicked = ToggleFriend;
        view.IgnoreButton.Clicked = _ignoreUserPopupsController.ShowOrHide;
        view.PrivateMessageButton.Clicked = () => Leave(() => _chatManager.OpenPrivateChannel(_player.Name));
        view.JoinButton.Clicked = Close;
        view.SnoopButton.Clicked =
            () => Leave(() => Env.GetClient().AddMsg(new Msg.Int(Protocol.C_SNOOP, _player.GameId)));
        view.StatsButton.Clicked = () => Leave(() => _statisticsManager.ShowStatistics(_player.Id));
        view.BanButton.Clicked = () => Leave(() => _chatManager.CommandBan(_player.Name));
        view.AvatarCover.Clicked = () => _ignoreManager.StopIgnoring(_player.Id, _player.Name, IgnoreType.All);
        view.Pointer.OnEnter += _ =>
        {
            _isEnteredWindow = true;
            _autoCloseWindowTask?.Cancel();
        };
        view.Pointer.OnExit += _ =>
        {
            _isEnteredWindow = false;
            AutoCloseWindow(AUTO_CLOSE_DELAY_MSEC);
        };
        _friendsManager.FriendAdded += OnFriend;
        _friendsManager.FriendRemoved += OnFriend;
        _playerListActiveItemsManager.PlayerActiveItemUpdatedEvent += OnActiveItem;
        _playerListStatisticsManager.PlayerStatisticsChanged += OnStatisticsChanged;
        _ignoreManager.StartIgnore += OnIgnore;
        _ignoreManager.StopIgnore += OnIgnore;
        _ignoreManager.StopIgnoreAll += OnStopIgnoreAll;
        _screenGame.OnHide += Close;
    }

    void Leave(Action action)
    {
        Close();
        action();
    }

    // ---- the player

    void AddToggleTooltips(UserTooltipWindowView view)
    {
        Explain(view.AddBuddyButton.Node, Text("LB_TOOLTIP_ADD_BUDDY"));
        Explain(view.RemoveBuddyButton.Node, Text("LB_TOOLTIP_REMOVE_BUDDY"));
        Explain(view.IgnoreButton.Node, Text("LB_TOOLTIP_IGNORE"));
        Explain(view.PrivateMessageButton.Node, Text("LB_TOOLTIP_CHAT"));
        Explain(view.StatsButton.Node, Text("LB_TOOLTIP_STATS"));
        var missing = _currentUserExperienceManager.GetExperienceToNextLevel();
        Explain(view.XpProgressContainer,
            Text("LB_EXP_GAUGE_TOOLTIP", new KeyValuePair("exp", CoinsExtensions.MoneyToString(missing * 10_000))));

        void Explain(Node control, string text)
        {
            var tooltip = new TooltipController();
            tooltip.Show(control, text);
            _tooltips.Add(tooltip);
        }
    }

    void SetPlayerInfo(UserTooltipWindowView view)
    {
        var id = _player.Id;
        view.SetPlayer(_player);
        view.SetLevel(_playersExperienceManager.GetLevelExperienceData(id).Level,
            _playersExperienceManager.GetPercentToNextLevel(id));
        view.SetStatusMessage(_playerListStatusMessageManager.GetPlayerStatusMessage(id));
        var coins = _playerListCoinsManager.GetPlayerCoins(id);
        view.SetCoins(coins > 0 || !Friend ? CoinsExtensions.MoneyToString(coins) : null);
        view.SetClan(_clansConfig.EnableOtherPlayerClanIcon, _playerListClanManager.GetPlayerClan(id));
        var statistics = _playerListStatisticsManager.GetUserStatistics(id);
        view.SetStats(statistics);
        // What is known may be old.
        if (statistics != null) _playerListStatisticsManager.RequestUserStatistics(id);
        SetAchievements(view, _playerListAchievementsManager.GetShowCase(id) ?? []);
    }

    async void SetAchievements(UserTooltipWindowView view, IReadOnlyList<int> ids)
    {
        var shown = ids.Where(i => i > 0).Take(view.Achievements.Count).ToArray();
        view.ShowAchievements(shown.Length > 0);
        for (var i = 0; i < shown.Length; i++)
        {
            var picture =
                await _achievementsManager.GetAchievementImage(shown[i], AchievementImageSize.Medium, locked: false);
            if (!view.Exists()) return;
            if (picture != null) view.Achievements[i].Sprite = picture;
        }
    }

    void SetButtons(UserTooltipWindowView view)
    {
        var ban = _chatConfig.PermissionBan || _chatConfig.PermissionSilence;
        if (_currentUserManager.IsCurrentPlayer(_player.Id))
        {
            view.HideAllButtons(ban);
            return;
        }
        SetBuddyInfo(view);
        SetIgnored(view);
        var game = Env.GetGame(_player.GameId);
        var invite = _friendsManager.IsInviteAllowed(_player);
        var snoop = game != null && !invite && game.isSnoopAllowed();
        view.ShowGameButtons(snoop, join: game != null && !invite && !snoop && game.isJoinAllowed(), ban);
    }

    void SetBuddyInfo(UserTooltipWindowView view)
        => view.SetBuddyInfo(add: !Friend && !Asked && !IsFacebookAutoAddedFriend, remove: (Friend || Asked) && !IsFacebookAutoAddedFriend);

    void SetIgnored(UserTooltipWindowView view)
    {
        _ignoreUserPopupsController.InitInfo(_player);
        view.AvatarCover.Node.Active = _ignoreManager.IsIgnored(_player.Id, "", IgnoreType.All);
    }

    void ToggleFriend()
    {
        if (Friend) _friendsManager.RemoveFriend(_player.Id);
        else if (Asked) _friendsManager.CancelOutgoingFriendInvite(_player.Id);
        else _friendsManager.AddFriend(_player.Id);
    }

    // ---- news of him

    void OnFriend(int id)
    {
        if (id == _player.Id) SetBuddyInfo(_view!);
    }

    void OnActiveItem(int id, int type, long item)
    {
        if (id == _player.Id && type == _playerListActiveItemsManager.CommonAvatarFrameTypeId)
            _view!.SetPlayer(_player);
    }

    void OnStatisticsChanged(int id, IReadOnlyDictionary<int, string?> statistics)
    {
        if (id == _player.Id) _view!.SetStats(statistics);
    }

    void OnIgnore(IgnoredPlayer player, IgnoreType changes)
    {
        if (player.UserId == _player.Id) SetIgnored(_view!);
    }

    void OnStopIgnoreAll(int limit) => SetIgnored(_view!);
}
