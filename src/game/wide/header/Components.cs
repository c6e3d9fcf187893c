using System.Numerics;
using Orb.Bingo.Campaigns;
using Orb.Bingo.CurrentUser.Experience.LevelUp;
using Orb.Bingo.Friends;
using Orb.Bingo.Game;
using Orb.Bingo.Game.LeaveRoom;
using Orb.Bingo.Layout;
using Orb.Bingo.Shop;
using Orb.Bingo.Vouchers;
using Orb.Common.Client;
using Orb.Common.Client.content;
using Orb.Common.Client.content.header.buddies;
using Orb.Common.Client.content.header.profilemenu;
using Orb.Common.Client.data.tracking;
using Orb.Common.WheelOfFortune;
using Orb.Framework.Core.Signals;
using Orb.Bingo.Javascript.Request;
using Orb.Game.Kit;

namespace Orb.Bingo.Header;

public class CardsComponentWeb(
    CardsComponentViewBase view,
    IShopManagerBase shopManager,
    IVouchersManager vouchersManager,
    ICampaignsManager campaignsManager) : CardsComponentBase(view, shopManager, vouchersManager, campaignsManager)
{
    public override void OpenVouchersInventory() => _vouchersManager.ShowVoucher(default);
}

public class PlayerInfoComponentViewWeb : PlayerInfoComponentViewBase
{
    public Toggle toggle = null!;

    /// <summary>Says that something opens.</summary>
    public Node arrowIcon = null!;
}

public class PlayerInfoComponentWeb : PlayerInfoComponentBase
{
    readonly PlayerInfoComponentViewWeb view;

    public PlayerInfoComponentWeb(PlayerInfoComponentViewWeb view, Container container)
    {
        this.view = view;
        ProfileMenu = container.Create<ProfileMenu>(view.toggle);
        view.toggle.Changed += _ => OpenPlayerInfoWindow();
    }

    public ProfileMenu ProfileMenu { get; }
    protected override PlayerInfoComponentViewBase View => view;

    public override void OpenPlayerInfoWindow()
    {
        Tracker.ButtonPressedBingo(TrackingButton.NAVIGATION_PROFILE_MENU);
        ProfileMenu.toggleVisible();
    }

    public override void Show() => SetOpen(true);
    public override void Hide() => SetOpen(false);

    void SetOpen(bool open)
    {
        ProfileMenu.setChangeRoomVisible(open);
        (view.arrowIcon.Active, view.toggle.Interactable) = (open, open);
    }
}

public class FriendsComponentViewWeb : Component
{
    public Toggle showToggle = null!;
    public BadgeLook notification = null!;
}

public class FriendsComponentWeb : IFriendsComponent
{
    readonly FriendsComponentViewWeb view;
    readonly IFriendsManager _friendsManager;
    readonly FriendTable friendTable;

    public FriendsComponentWeb(FriendsComponentViewWeb view, IFriendsManager friendsManager, Container container)
    {
        (this.view, _friendsManager) = (view, friendsManager);
        friendTable = container.Create<FriendTable>(view.showToggle);
        view.showToggle.Changed += OpenFriendsWindow;
        friendsManager.FriendAdded += Renew;
        friendsManager.FriendRemoved += Renew;
    }

    void Renew(int friend)
    {
        if (view.showToggle.On) SynchFriends();
    }

    public void SynchFriends() => friendTable.Synch(_friendsManager.FriendList);
    public void DesynchFriends() => friendTable.Desynch();

    /// <summary>While nobody sees it, the table follows nobody.</summary>
    public void OpenFriendsWindow(bool value)
    {
        if (value) SynchFriends();
        friendTable.ToggleVisible(value);
        if (!value) DesynchFriends();
    }

    public void UpdateFriendsOnline(int value) => view.notification.ShowFriends(value, _friendsManager.IncomingFriendInvites);
    public void Show() => view.Node.Active = true;
    public void Hide() => view.Node.Active = false;
}

/// <summary>The level also leads to what a new one brings.</summary>
public class ExperienceBarViewWeb : ExperienceBarView
{
    public Button forceButton = null!;

    /// <summary>Missing where the header is only looked at.</summary>
    [Inject(Optional = true)] readonly ICurrentUserExperienceWindowManager? _windowManager = null;

    protected override void OnStart() => forceButton.Clicked += () => _windowManager?.ForceShowLevelUpDialog();
}

public class FlyTargetsComponentViewWeb : FlyTargetsComponentView
{
    public Node? levelFlightTarget, collectionFlightTarget;
}

/// <summary>Places are asked for again each time: they move with the size of the window.</summary>
public class FlyTargetsComponentWeb(FlyTargetsComponentViewWeb view) : FlyTargetsComponent(view)
{
    public Vector2 LevelFlightTarget => Of(view.levelFlightTarget);
    public Vector2 CollectionItemFlightTarget => Of(view.collectionFlightTarget);
}

/// <summary>Out of the room, to the lobby. There is no such way in other screens.</summary>
public class RoomsComponentWeb : IHeaderComponent
{
    /// <summary>Of this game among the operator's others.</summary>
    const int BingoGameId = 20;

    readonly ButtonComponentView _view;
    readonly Lazy<ILeaveRoomManager> _leaveRoomManager;
    readonly IJavascriptRequestManager _page;

    public RoomsComponentWeb(ButtonComponentView view, ISignalSubscriber signals, Lazy<ILeaveRoomManager> leaveRoomManager,
        IJavascriptRequestManager page)
    {
        (_view, _leaveRoomManager, _page) = (view, leaveRoomManager, page);
        view.Init(ShowRooms);
        view.SetActive(false);
        signals.Subscribe<ScreenChangeSignal>(SetLeaveRoomButtonVisible);
    }

    void SetLeaveRoomButtonVisible(ScreenChangeSignal signal) => _view.SetActive(signal.ScreenType == typeof(ScreenGameWeb));

    public void ShowRooms()
    {
        if (Env.GetBoolean("ENABLE_INGAME_ROOMLIST_IN_HEADER")) _leaveRoomManager.Value.TryLeaveRoom();
        else _page.CallJsFunction($"gameJump({BingoGameId})");
        Tracker.ButtonPressedBingo(TrackingButton.NAVIGATION_LEAVE_ROOM);
    }

    public void Show() { }
    public void Hide() => _view.SetActive(false);
}

public class FullScreenComponentViewWeb : Component
{
    public Button fullIn = null!, fullOut = null!;

    public event Action<bool>? Changed;

    // The window may also be switched by a key, or by the system.
    protected override void OnWake() => AppState.FullScreenChanged += OnChanged;
    protected override void OnDestroy() => AppState.FullScreenChanged -= OnChanged;
    void OnChanged(bool on) => Changed?.Invoke(on);
}

public class FullScreenComponentWeb : IHeaderComponent
{
    readonly FullScreenComponentViewWeb _view;
    readonly ILayoutManager _layoutManager;

    public FullScreenComponentWeb(FullScreenComponentViewWeb view, ILayoutManager layoutManager, ISignalSubscriber signals)
    {
        (_view, _layoutManager) = (view, layoutManager);
        view.fullIn.Clicked += () => SetFullScreen(true);
        view.fullOut.Clicked += () => SetFullScreen(false);
        view.Changed += OnFullScreenChanged;
        OnFullScreenChanged(layoutManager.FullScreen);
        signals.Subscribe<OpenShopSignal>(_ => SetFullScreen(false));
        signals.Subscribe<OpenWheelOfFortuneShopSignal>(_ => SetFullScreen(false));
    }

    public void SetFullScreen(bool value)
    {
        _layoutManager.FullScreen = value;
        if (!value) return;
        Tracker.ButtonPressedBingo(TrackingButton.NAVIGATION_FULLSCREEN);
        OrbLog.LogWarning(LogType.HeaderFullScreen, "Setting FullScreen");
    }

    public void OnFullScreenChanged(bool value) => (_view.fullIn.Node.Active, _view.fullOut.Node.Active) = (!value, value);
    public void Show() { }
    public void Hide() { }
}
