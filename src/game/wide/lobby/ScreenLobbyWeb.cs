using System.Collections;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Filter;
using Orb.Bingo.Game;
using Orb.Bingo.Header;
using Orb.Bingo.Room;
using Orb.Bingo.Room.RoomsGroup;
using Orb.Bingo.RoomList;
using Orb.Bingo.RoomList.Web;
using Orb.Bingo.SuperBingo;
using Orb.Common.UnlockRooms;
using Orb.Common.Client;
using Orb.Common.Client.content;
using Orb.Common.Client.content.dialogs.room;
using Orb.Common.Client.content.header;
using Orb.Common.Client.data.tracking;
using Orb.Common.Gift.Hourly;
using Orb.Common.Guest.Registration;
using Orb.Common.Region;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Lobby;

/// <summary>The lobby for large screens: the rooms where the player daubs beside those where the game does.</summary>
public class ScreenLobbyWeb : ScreenLobbyBase
{
    const double AfterWindows = .4, UnlockPatience = 12;

    readonly Dictionary<DaubingMode, RoomListController> _listPerModes = [];
    GiftTimer? _gift;
    bool _unlocking;

    [Inject] readonly IBingoRoomsFilterManager _bingoRoomsFilterManager = null!;
    [Inject] readonly IBingoRoomManager _roomsManager = null!;
    [Inject] readonly ISuperBingoManager _superBingoManager = null!;
    [Inject] readonly IRoomListManager _roomListManager = null!;
    [Inject] readonly ICurrentUserMembershipManager _currentUserMembershipManager = null!;
    [Inject] readonly IHourlyGiftManager _hourlyGiftManager = null!;
    [Inject] readonly IGuestRegistrationManager _guestRegistrationManager = null!;
    [Inject] readonly Container _container = null!;
    [Inject] readonly HeaderBase _headerBase = null!;
    [Inject] readonly IBingoUnlockRoomsManager _bingoUnlockRoomsManager = null!;
    [Inject] readonly IRoomsGroupManager _roomsGroupManager = null!;
    [Inject] readonly IRegionManager _regionManager = null!;
    [Inject] readonly IWindowManager _windowManager = null!;

    ScreenLobbyWebView Look => GetView<ScreenLobbyWebView>()!;
    public RoomListController AutoList => _listPerModes[DaubingMode.AutoScratch];
    public RoomListController ManualList => _listPerModes[DaubingMode.Manual];

    protected override ScreenLobbyBaseView CreateView(ContentPane contentPane) => ScreenLobbyWebView.Create(this, contentPane);

    public override void Init()
    {
        base.Init();
        Look.EnableLangFilter();
        _gift?.Dispose();
        _gift = new(Look.GetGiftTimer(), _currentUserMembershipManager, _hourlyGiftManager, _guestRegistrationManager,
            withSeconds: false);
        if (_listPerModes.Count > 0) return;
        foreach (var mode in (DaubingMode[])[DaubingMode.AutoScratch, DaubingMode.Manual])
        {
            var list = _listPerModes[mode] = _container.Create<RoomListController>(this, mode);
            Look.AddRoomList(list.ListView, mode);
        }
    }

    // ---- coming and going

    public override void Show()
    {
        Look.Node.Active = true;
        base.Show();
        _headerBase.Show();
        _roomsManager.RoomListUpdated -= UpdateRoomList;
        _roomsManager.RoomListUpdated += UpdateRoomList;
        Fill();
        Env.StartCoroutine(PlayUnlockRoomsAnimation());
        AutoList.UpdateAutomaticLocked();
        _bingoUnlockRoomsManager.OnAutomaticRoomsUnlocked -= AutoList.UpdateAutomaticLocked;
        _bingoUnlockRoomsManager.OnAutomaticRoomsUnlocked += AutoList.UpdateAutomaticLocked;
        _hourlyGiftManager.UpdateTimer();
    }

    public override void Hide()
    {
        base.Hide();
        _roomsManager.RoomListUpdated -= UpdateRoomList;
        _bingoUnlockRoomsManager.OnAutomaticRoomsUnlocked -= AutoList.UpdateAutomaticLocked;
        foreach (var list in _listPerModes.Values) list.Desynch();
        Look.Node.Active = false;
    }

    void Fill()
    {
        OnShowInit();
        _roomsGroupManager.UpdateRoomGroups([.. _bingoRoomsFilterManager.GetRoomsByRegion()]);
        foreach (var (mode, list) in _listPerModes)
        {
            var filter = _bingoRoomsFilterManager.GetFilter<BingoFilterByDaubingMode>(
                new FilterByDaubingModeData(mode, IncludeAllGameModes: false));
            list.Synch([.. _bingoRoomsFilterManager.GetList(null, filter)]);
        }
    }

    /// <summary>Rows follow their rooms by themselves. Only who came before the rooms did must wait for them.</summary>
    public override void UpdateRoomList()
    {
        if (_listPerModes.Values.All(l => l.GetItemsCount() == 0)) Fill();
        Look.SetPercent(_superBingoManager.GetMaxJackpot(null));
    }

    /// <summary>The row of the player's room.</summary>
    public BingoRoomWrapper? GetCurrentRoom() => _listPerModes.Values.Select(l => l.GetCurrentRoom()).FirstOrDefault(r => r != null);

    // ---- languages

    void OnShowInit()
    {
        var admin = _currentUserMembershipManager.CurrentUserMembership.HasFlag(Flags.Admin);
        foreach (var room in _bingoRoomsFilterManager.GetList(null).ToArray())
        {
            if (!admin && !_roomsManager.IsRoomVisible(room) || string.IsNullOrEmpty(room.Lang)
                || Look.CheckLang(room.Lang, returnFirst: false) != null) continue;
            var button = RoomListLangView.Create(border: false);
            button.SetLang(room.Lang);
            Look.AddLang(button);
        }
        FilterRooms(Look.CheckLang(_regionManager.RegionLanguage, returnFirst: true), update: false);
    }

    public void FilterRooms(RoomListLangView? button, bool update)
    {
        if (button == null) return;
        Look.SetLang(button.GetLanguage());
        foreach (var list in _listPerModes.Values) list.SetLang(button.GetLanguage(), update);
        Look.SetPercent(_superBingoManager.GetMaxJackpot(null));
    }

    public void ShowSuperBingoRoomListDialog()
    {
        Tracker.ButtonPressedBingo(TrackingButton.ROOM_LIST_SUPERBINGO);
        _windowManager.Open<WindowSuperBingoControllerWeb>();
    }

    // ---- new levels

    protected override void OnLevelUp() => Env.StartCoroutine(PlayUnlockRoomsAnimation());

    /// <summary>
    /// Opens the padlocks of the rooms that new levels have opened, once nothing stands before the lobby. Nothing can be touched until
    /// it is over, however it ends.
    /// </summary>
    IEnumerator PlayUnlockRoomsAnimation()
    {
        if (_unlocking || _roomListManager.LatestUnlockedLevels.Count == 0) yield break;
        _unlocking = true;
        var input = World.Current.Input;
        var locked = false;
        Routine? manual = null, automatic = null;
        try
        {
            for (var free = 0d;
                free < AfterWindows;
                free = _windowManager.GetActiveWindow() == null ? free + Clock.RealDelta : 0) yield return null;
            if (!IsVisible) yield break;
            var level = _currentUserExperienceManager.GetLevelExperienceData().Level;
            if (level != _currentUserExperienceManager.GetLastClaimedLevel()) yield break;
            (input.Enabled, locked) = (false, true);
            (manual, automatic) = (Routines.Run(ManualList.PlayUnlockRoomsAnimation()), Routines.Run(AutoList.PlayUnlockRoomsAnimation()));
            for (var end = Clock.RealNow + UnlockPatience; (manual.Running || automatic.Running) && IsVisible && Clock.RealNow < end;)
                yield return null;
            _roomListManager.LatestUnlockedLevels.Clear();
            _roomListManager.LatestUnlockedRooms.Clear();
            foreach (var list in _listPerModes.Values) list.UpdateRows();
        }
        finally
        {
            _unlocking = false;
            manual?.Stop();
            automatic?.Stop();
            if (locked) input.Enabled = true;
        }
    }
}
