using Orb.Bingo.Game;
using Orb.Bingo.Room;
using Orb.Bingo.Winners;
using Orb.Framework.Clearable;
using Orb.Framework.Configs.Configs;

namespace Orb.Bingo.RoomList;

public class RoomListConfig : Config
{
    [Config(Name = "ENABLE_CARDS_TIMER_MIN_VALUE")] public bool EnableCardsTimerMinValue { get; set; } = true;

    /// <summary>Room cards count down when the buying takes at least this many seconds.</summary>
    [Config(Name = "CARDS_TIMER_MIN_VALUE")] public int CardsTimerMinValue { get; set; } = 120;
    [Config(Name = "AUTO_SCRATCH_MIN_LEVEL")] public int AutoScratchMinLevel { get; set; }
    [Config(Name = "ENABLE_ICON_EXTRATIME")] public bool EnableIconExtraTime { get; set; }
    [Config(Name = "ENABLE_ICON_EXTRAWINNER")] public bool EnableIconExtraWinner { get; set; }
    [Config(Name = "ENABLE_MODE_MANIA_TAB")] public bool EnableModeManiaTab { get; set; }
    [Config(Name = "ENABLE_NINETY_BALL_TAB")] public bool EnableNinetyBallTab { get; set; }
}

public class RoomListManager(IBingoRoomManager roomManager) : IRoomListManager, IClearable
{
    RoomListTab currentTab = RoomListTab.None;

    public List<int> LatestUnlockedLevels { get; set; } = [];
    public List<Room.RoomsGroup.RoomsGroup> LatestUnlockedRooms { get; set; } = [];
    public event Action<RoomListTab>? RoomListTabChanged;

    public RoomListTab CurrentRoomListTab
    {
        get => currentTab == RoomListTab.None ? currentTab = TabOfCurrentRoom : currentTab;
        set
        {
            if (value != RoomListTab.None) currentTab = value;
        }
    }

    public RoomListTab CurrentCarouselTab
        => currentTab is RoomListTab.None or RoomListTab.Favorites ? currentTab = TabOfCurrentRoom : currentTab;

    RoomListTab TabOfCurrentRoom
    {
        get
        {
            var room = roomManager.GetCurrentRoom();
            return !roomManager.IsClassicRoom(room) ? RoomListTab.ModeMania :
                roomManager.GetDaubingMode(room) == DaubingMode.Manual ? RoomListTab.Manual : RoomListTab.Auto;
        }
    }

    public void RoomListWindowTabChangedTrigger(RoomListTab tab)
    {
        CurrentRoomListTab = tab;
        RoomListTabChanged?.Invoke(tab);
    }

    /// <summary>The next player may be a beginner.</summary>
    public void Clear()
    {
        currentTab = RoomListTab.None;
        LatestUnlockedLevels.Clear();
        LatestUnlockedRooms.Clear();
    }
}

public class RoomListInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<RoomListManager>();
        Container.Bind<PrizesLocalizationManager>().AsFallback<PrizesLocalizationManager>();
        Container.Bind<PrizeTypeManager>().AsFallback<IPrizeTypeManager>();
    }
}
