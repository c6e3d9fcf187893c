using Orb.Bingo.Avatar.Change;
using Orb.Bingo.AvatarFrame;
using Orb.Bingo.CallAdmin;
using Orb.Bingo.Coins;
using Orb.Bingo.CurrentUser;
using Orb.Bingo.CurrentUser.ActiveItems;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.CurrentUser.Status;
using Orb.Bingo.CurrentUser.StatusMessage;
using Orb.Bingo.Http;
using Orb.Bingo.Login;
using Orb.Bingo.Network;
using Orb.Bingo.Savings;
using Orb.Bingo.Settings.Web;
using Orb.Bingo.Statistics;
using Orb.Bingo.Status;
using Orb.Bingo.Support;
using Orb.Common.Client.content.header.profilemenu.wallet;
using Orb.Common.Client.data.list;
using Orb.Common.Client.data.tracking;
using Orb.Common.Client.gui.scripts;
using Orb.Common.Client.gui;
using Orb.Common.Guest.Registration;
using Orb.Common.Url;
using Orb.Framework.Core.Signals;
using static Orb.Common.Client.Features;
using ICurrentUserManager = Orb.Bingo.CurrentUser.ICurrentUserManager;
using Item = Orb.Common.Client.data.list.Item;

namespace Orb.Common.Client.content.header.profilemenu;

/// <summary>Hangs from the player's picture in the header: his status, his coins, and the ways to all that concerns him.</summary>
public class ProfileMenu : ItemListener
{
    readonly ILoginManager _loginManager;
    readonly IGuestRegistrationManager _guestRegistrationManager;
    readonly ICurrentUserManager _currentUserManager;
    readonly ICurrentUserActiveItemsManager _currentUserActiveItemsManager;
    readonly ICurrentUserStatusManager _currentUserStatusManager;
    readonly ICurrentUserStatusMessageManager _currentUserStatusMessageManager;
    readonly CurrentUserProxy _currentUserProxy;
    readonly ProfileMenuView _view;
    readonly Toggle _button;
    readonly StatusMenu _status;
    readonly WalletPanel _walletPanel;
    bool _isOpen;

    /// <summary>Whom it shows.</summary>
    int _player;

    /// <param name="button">Opens the menu: who owns it calls <see cref="toggleVisible"/>.</param>
    public ProfileMenu(CurrentUserProxy currentUserProxy, ICurrentUserManager currentUserManager,
        ICurrentUserActiveItemsManager currentUserActiveItemsManager, ICurrentUserStatusManager currentUserStatusManager,
        ICurrentUserStatusMessageManager currentUserStatusMessageManager, ISignalSubscriber signalSubscriber, ILoginManager loginManager,
        IGuestRegistrationManager guestRegistrationManager, Toggle button)
    {
        (_loginManager, _guestRegistrationManager, _currentUserManager) = (loginManager, guestRegistrationManager, currentUserManager);
        (_currentUserActiveItemsManager, _currentUserProxy, _button) = (currentUserActiveItemsManager, currentUserProxy, button);
        (_currentUserStatusManager, _currentUserStatusMessageManager) = (currentUserStatusManager, currentUserStatusMessageManager);
        _view = ProfileMenuView.Create(this);
        _currentUserProxy.UserInfoRequestSuccess += UpdateUserInfo;
        signalSubscriber.Subscribe<UpdateAvatarFrameSignal>(RefreshFrame);
        currentUserStatusMessageManager.StatusMessageChanged += SetStatusMessage;
        _status = new(_view.statusMenu, this, currentUserStatusManager, Service<IStatusManager>());
        _walletPanel = new(_view.walletPanel.Node, Service<ICurrentUserCoinsManager>(), Service<ISavingsManager>(), currentUserProxy,
            Service<CoinsConfig>());
        var outside = _view.Node.Add<HideIfClickedOutside>();
        outside.SetExtraRect(button.Node);
        outside.OnClickedOutside += OnClickedOutside;
        User.PlayerDataSet += UpdateListener;
        UpdateListener();
    }

    // ---- opening and closing

    public void toggleVisible()
    {
        if (_isOpen)
        {
            hide();
            return;
        }
        _isOpen = true;
        ShowPlayer();
        var wallet = Env.GetBoolean("ENABLE_INGAME_WALLET");
        _view.SetWallet(wallet);
        _view.SetLogout(!Service<NetworkConfig>().LogoutDisabled && !Env.Exists("CURRENT_SOCIALNETWORK"));
        _view.Arrange();
        if (wallet) _walletPanel.UpdateHistory();
        ((ContentPaneWebView)Pane.View!).AddMenuPopup(_view);
    }

    public void hide()
    {
        if (!_isOpen) return;
        _isOpen = false;
        _button.SetWithoutEvent(false);
        hideSubmenu();
        _view.Node.SetParent(Env.ParentlessRoot);
    }

    public void hideSubmenu()
    {
        _view.helpSubMenu.Active = false;
        _status.hidePopup();
    }

    public void setChangeRoomVisible(bool visible)
    {
        _view.changeroom.Node.Active = visible;
        _view.Arrange();
    }

    void OnClickedOutside()
    {
        if (_isOpen && !(_view.helpSubMenu.Active && UIUtils.IsInputInsideRect(_view.helpSubMenu))) hide();
    }

    // ---- the player

    /// <summary>The record may be another one, and another player's.</summary>
    void UpdateListener()
    {
        User.RemoveListener(this);
        User.AddListener(this);
        ShowPlayer();
        if (User.Id == _player) return;
        _player = User.Id;
        _view.gender.Node.Active = false;
        _currentUserProxy.UsersRequest();
    }

    public void itemChanged(Item? item)
    {
        ShowPlayer();
        if (_isOpen && Env.GetBoolean("ENABLE_INGAME_WALLET")) _walletPanel.UpdateHistory();
    }

    void ShowPlayer()
    {
        _view.playerName.Text = _currentUserManager.Name ?? "";
        User.Me.ApplyAvatar(_view.avatar);
        _view.avatarFrame.SetFrame(User.Me,
            _currentUserActiveItemsManager.GetActiveItemByTypeId(_currentUserActiveItemsManager.CommonAvatarFrameTypeId));
        if (!_view.statusMsg.Editing) SetStatusMessage(_currentUserStatusMessageManager.GetStatusMessage());
        _status.OnCurrentUserPersonalStatusChanged(_currentUserStatusManager.GetCurrentUserPersonalStatus());
    }

    void RefreshFrame(UpdateAvatarFrameSignal signal)
    {
        if (signal.ToAvatarFrame is { } frame) _view.avatarFrame.SetFrame(User.Me, frame.Id);
    }

    public void SetStatusMessage(string? message) => _view.statusMsg.SetWithoutEvent(message ?? "");

    public void UpdateUserInfo(UsersResponse.UserInfo info)
    {
        if (string.IsNullOrEmpty(info.gender)) return;
        _view.gender.Node.Active = info.gender is "M" or "F";
        _view.gender.SetSpriteIndex(info.gender == "F" ? 1 : 0);
    }

    // ---- entries; a click is tracked, resting on an entry isn't

    public void changeAvatar()
    {
        Tracker.ButtonPressedBingo(TrackingButton.PROFILE_PICTURE);
        if (Env.GetBoolean("IS_SSO")) return;
        hide();
        Service<IAvatarChangeManagerMobile>().ShowChangeAvatar();
    }

    public void wallet(bool click)
        => ForPlayers(Shop.ShowWallet, click, TrackingButton.BUTTON_WALLETTOP, TrackingButton.PROFILE_BANK);

    public void statistics(bool click) => ForPlayers(() => Service<IStatisticsManagerWeb>().ShowStatistics(User.Id), click,
        TrackingButton.BUTTON_STATISTICS, TrackingButton.PROFILE_STATISTIC);

    public void prizes(bool click)
    {
        Track(click, TrackingButton.BUTTON_BADGES, TrackingButton.PROFILE_PRICES);
        hide();
    }

    public void settings(bool click) => ForPlayers(Service<ISettingsManagerWeb>().ShowSettings, click, TrackingButton.BUTTON_SETTINGS,
        TrackingButton.PROFILE_SETTINGS);

    /// <summary>Guests are offered an account instead.</summary>
    void ForPlayers(Action show, bool click, TrackingButton plain, TrackingButton bingo)
    {
        Track(click, plain, bingo);
        hide();
        if (_guestRegistrationManager.ShowRegistrationDialogIfGuest(Text("LB_MENU_NEEDS_ACCOUNT_TITLE"), Text("LB_MENU_NEEDS_ACCOUNT"), show))
            show();
    }

    public void changeRoom(bool click)
    {
        Track(click, null, TrackingButton.PROFILE_LEAVE_ROOM);
        hide();
        Pane.ShowScreenLobby();
    }

    public void logout(bool click)
    {
        Track(click, null, TrackingButton.PROFILE_LOG_OUT);
        if (_guestRegistrationManager.ShowRegistrationDialogIfGuest(logoutOnClose: true)) _loginManager.Logout();
    }

    static void Track(bool click, TrackingButton? plain, TrackingButton? bingo)
    {
        if (!click) return;
        if (plain != null) Tracker.ButtonPressed(plain);
        if (bingo != null) Tracker.ButtonPressedBingo(bingo);
    }

    // ---- help

    public void helpMenu(bool click)
    {
        Track(click, null, TrackingButton.PROFILE_HELP);
        var show = !click || !_view.helpSubMenu.Active;
        hideSubmenu();
        _view.helpSubMenu.Active = show;
    }

    public void openFAQ(bool click)
    {
        hide();
        if (Env.IsWeb) CallPage("assistance.showDialog('Help')");
        else OpenHelpPage();
    }

    public void adminWanted(bool click)
    {
        hide();
        Service<ICallAdminManager>().CallAdmin();
    }

    public void reportUser(bool click)
    {
        Track(click, TrackingButton.BUTTON_REPORTUSER, null);
        hide();
        if (Env.IsWeb) CallPage("reportUser()");
        else OpenHelpPage();
        Track(click, null, TrackingButton.HELP_CONTACT);
    }

    public void ShowBugReportDialog(bool click)
    {
        Track(click, null, TrackingButton.HELP_REPORT_BUG);
        hide();
        Service<IBingoSupportManager>().ShowBugReportDialog();
    }

    static void OpenHelpPage()
        => Service<IUrlManager>().OpenURL(Service<HttpConfig>().OrbaltHelpUrl.Replace("<lang>", Language).AddHttps());
}
