using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Filter;
using Orb.Bingo.Game;
using Orb.Bingo.Room;
using Orb.Bingo.SuperBingo;
using Orb.Common.FavoriteRooms;
using Orb.Common.Filter;
using Orb.Common.Region;
using Orb.Common.Room;
using Orb.Common.UnlockRooms;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.RoomList.Mobile;

public class RoomListWindowParameters : IWindowParameters
{
    public RoomListTab CurrentTab { get; set; }

    // What the server's settings offer; whoever opens the window leaves them alone.
    public bool EnableModeManiaTab { get; set; }
    public bool EnableNinetyBallTab { get; set; }
    public bool EnableFavorites { get; set; }
}

public class RoomListWindowModel : ParameterizedWindowModel<RoomListWindowParameters>;

/// <summary>All rooms that the player may see, by tabs.</summary>
[WindowLayer(WindowLayer.PopUp)]
public class RoomListWindowController : WindowController<RoomListWindowView, RoomListWindowModel>
{
    [Inject] readonly ISuperBingoManager _superBingoManager = null!;
    [Inject] readonly IBingoUnlockRoomsManager _unlockRoomsManager = null!;
    [Inject] readonly IBingoRoomsFilterManager _filterManager = null!;
    [Inject] readonly IRegionManager _regionManager = null!;
    [Inject] readonly IRoomsManager<IBingoRoom> _roomsManager = null!;
    [Inject] readonly ICurrentUserMembershipManager _membershipManager = null!;
    [Inject] readonly BingoFilterModeMania _filterModeMania = null!;
    [Inject] readonly BingoFilterNinetyBalls _filterNinetyBalls = null!;
    [Inject] readonly IRoomListManager _roomListManager = null!;
    [Inject] readonly RoomListConfig _roomListConfig = null!;
    [Inject] readonly FavoriteRoomsConfig _favoriteRoomsConfig = null!;

    protected override void OnPrepareModel(RoomListWindowModel model) =>
        (model.Parameters.EnableModeManiaTab, model.Parameters.EnableNinetyBallTab, model.Parameters.EnableFavorites)
        = (_roomListConfig.EnableModeManiaTab, _roomListConfig.EnableNinetyBallTab, _favoriteRoomsConfig.EnableFavorites);

    protected override void OnApplyView(RoomListWindowView view)
    {
        _unlockRoomsManager.OnAutomaticRoomsUnlocked += view.UpdateToggleAuto;
        _unlockRoomsManager.OnAutomaticRoomsLocked += OnAutomaticRoomsLocked;
        _regionManager.OnRegionRoomsUpdated += OnRegionRoomsUpdatedHandler;
        view.LanguageClicked += _regionManager.ShowRegionSelectorWindow;
        view.OnTabToggleChanged += OnTabToggleChangedHandler;
        view.SuperRoomListClicked += ShowSuperRoomList;
        view.UpdateToggleAuto();
        view.SetTab(Model.Parameters.CurrentTab);
        Synchronize(Model.Parameters.CurrentTab);
    }

    protected override void OnCloseView(RoomListWindowView view)
    {
        _unlockRoomsManager.OnAutomaticRoomsUnlocked -= view.UpdateToggleAuto;
        _unlockRoomsManager.OnAutomaticRoomsLocked -= OnAutomaticRoomsLocked;
        _regionManager.OnRegionRoomsUpdated -= OnRegionRoomsUpdatedHandler;
        // The view gives up its rooms when it has left the screen: nobody should see them go.
    }

    void ShowSuperRoomList() => WindowManager.Open<WindowSuperBingoControllerMobile>();

    void OnAutomaticRoomsLocked()
    {
        View?.UpdateToggleAuto();
        OnTabToggleChangedHandler(RoomListTab.Manual);
    }

    void OnTabToggleChangedHandler(RoomListTab tab)
    {
        _roomListManager.RoomListWindowTabChangedTrigger(tab);
        Synchronize(tab);
    }

    void OnRegionRoomsUpdatedHandler() => Synchronize(_roomListManager.CurrentRoomListTab);

    void Synchronize(RoomListTab tab)
    {
        if (View is not { } view) return;
        IFilter<IBingoRoom> filter = tab switch
        {
            RoomListTab.Favorites => _filterManager.GetFilter<BingoFilterFavorites>(),
            RoomListTab.ModeMania => _filterModeMania,
            RoomListTab.NinetyBall => _filterNinetyBalls,
            _ => _filterManager.GetFilter<BingoFilterByDaubingMode>(
                new FilterByDaubingModeData(tab == RoomListTab.Auto ? DaubingMode.AutoScratch : DaubingMode.Manual,
                    IncludeAllGameModes: false)),
        };
        var passed = _filterManager.GetRoomsByRegion(filter);
        view.UpdateNoFavoriteRoom(tab == RoomListTab.Favorites && passed.Count == 0);
        var isAdmin = _membershipManager.CurrentUserMembership.HasFlag(Flags.Admin);
        List<IBingoRoom> rooms = [.. passed.Where(room => isAdmin || _roomsManager.IsRoomVisible(room))];
        var language = _regionManager.RegionLanguage;
        view.UpdateLanguageButton(language, _filterManager.GetPlayersCountByRegion(language));
        view.UpdateSuperBingoFill(_superBingoManager.GetMaxJackpot(rooms));
        view.RoomListController.Synchronize(rooms);
    }
}
