using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Filter;
using Orb.Bingo.Friends.Online;
using Orb.Bingo.Game;
using Orb.Bingo.Room.RuleSet;
using Orb.Bingo.RoomList;
using Orb.Common.Filter;
using Orb.Framework.Core.Timers;
using static Orb.Bingo.Room.RoomsGroup.RoomsGroup;

namespace Orb.Bingo.Room.RoomsGroup;

public class RoomsGroupManager : IRoomsGroupManager
{
    readonly IBingoRoomManager roomManager;
    readonly ICurrentUserMembershipManager membershipManager;
    readonly IBingoRoomsFilterManager filterManager;
    readonly IRuleSetManager ruleSetManager;
    readonly IFriendsOnlineManager friendsOnlineManager;
    readonly BingoRoomConfig config;
    readonly TimerPool timerPool;
    readonly ITimer updater;

    readonly Dictionary<DaubingMode, List<RoomsGroup>> byDaubingMode = [];
    readonly Dictionary<int, List<RoomsGroup>> byRuleSet = [];
    readonly Dictionary<GameMode, List<RoomsGroup>> byGameMode = [];

    /// <summary>Every group by its kind and card price. Cards keep their groups while the lists are made again.</summary>
    readonly Dictionary<(bool Classic, int Kind, int Price), RoomsGroup> known = [];

    public RoomsGroupManager(IBingoRoomManager roomManager, ICurrentUserMembershipManager membershipManager,
        IBingoRoomsFilterManager filterManager, IRuleSetManager ruleSetManager,
        IFriendsOnlineManager friendsOnlineManager, BingoRoomConfig config, TimerPool timerPool)
    {
        this.roomManager = roomManager;
        this.membershipManager = membershipManager;
        this.filterManager = filterManager;
        this.ruleSetManager = ruleSetManager;
        (this.friendsOnlineManager, this.config, this.timerPool) = (friendsOnlineManager, config, timerPool);
        updater = timerPool.Get();
        updater.TimeLeftUpdatedEvent += EachSecond;
    }

    void EachSecond(long _) => UpdateRecommendations();

    public void Dispose()
    {
        updater.TimeLeftUpdatedEvent -= EachSecond;
        timerPool.Put(updater);
    }

    // ---- questions

    public List<RoomsGroup> GetRoomGroups(DaubingMode daubingMode)
    {
        Rebuild();
        return daubingMode == DaubingMode.None ? [.. byDaubingMode.Values.SelectMany(list => list)] : List(byDaubingMode, daubingMode);
    }

    public List<RoomsGroup>? GetRoomGroups(GameMode gameMode)
    {
        Rebuild();
        return byGameMode.GetValueOrDefault(gameMode);
    }

    public List<RoomsGroup> GetRoomGroups(RoomListTab tab)
    {
        Rebuild();
        return tab switch
        {
            RoomListTab.Manual => List(byDaubingMode, DaubingMode.Manual),
            RoomListTab.Auto => List(byDaubingMode, DaubingMode.AutoScratch),
            RoomListTab.ModeMania => [.. byGameMode.Where(mode => mode.Value.Count > 0).Select(mode => Summary(mode.Key, mode.Value))],
            RoomListTab.NinetyBall =>
            [
                .. ruleSetManager.GetRuleSetIdsByGameMode(GameMode.NinetyBall).SelectMany(id => byRuleSet.GetValueOrDefault(id) ?? [])
                    .Order(new SortRoomGroupsByCardPrice())
            ],
            _ => [.. byRuleSet.Values.SelectMany(list => list)]
        };
    }

    ModeRoomGroup Summary(GameMode gameMode, List<RoomsGroup> groups)
    {
        IBingoRoom[] rooms = [.. groups.SelectMany(g => g.Rooms)];
        var mode = new ModeRoomGroup
        {
            GameMode = gameMode, AllPlayers = rooms.Sum(r => r.Players),
            Friends = rooms.Sum(r => friendsOnlineManager.GetFriendsInRoom(r.Port).Count)
        };
        var room = groups[0].Recommended!.Room!;
        mode.Rooms.Add(room);
        mode.SetRecommendedRoom(room, RoomState.NONE, 0);
        return mode;
    }

    // ---- building

    void Rebuild() => UpdateRoomGroups([.. filterManager.GetRoomsByRegion()]);

    public void UpdateRoomGroups(List<IBingoRoom> rooms)
    {
        ClearRoomLists();
        var filled = new HashSet<RoomsGroup>();
        var admin = membershipManager.CurrentUserMembership.HasFlag(Flags.Admin);
        foreach (var room in rooms.OrderBy(roomManager.GetCardPrice).ThenBy(roomManager.GetSortingWeight))
        {
            if (!admin && !roomManager.IsRoomVisible(room)) continue;
            var classic = roomManager.IsClassicRoom(room);
            if (!classic && ruleSetManager.GetGameMode(room.RuleSetId) == GameMode.Unknown) continue;
            var key = (classic, classic ? (int)room.DaubingMode : room.RuleSetId, roomManager.GetCardPrice(room));
            if (!known.TryGetValue(key, out var group)) known[key] = group = new();
            if (filled.Add(group))
            {
                group.Rooms.Clear();
                (classic ? List(byDaubingMode, room.DaubingMode) : List(byRuleSet, room.RuleSetId)).Add(group);
            }
            group.Rooms.Add(room);
        }
        foreach (var (id, groups) in byRuleSet) List(byGameMode, ruleSetManager.GetGameMode(id)).AddRange(groups);
        foreach (var key in known.Where(k => !filled.Contains(k.Value)).Select(k => k.Key).ToArray()) known.Remove(key);
        UpdateRecommendations();
    }

    public void ClearRoomLists()
    {
        foreach (var list in Lists) list.Clear();
    }

    IEnumerable<List<RoomsGroup>> Lists => [.. byDaubingMode.Values, .. byRuleSet.Values, .. byGameMode.Values];

    static List<RoomsGroup> List<TKey>(Dictionary<TKey, List<RoomsGroup>> map, TKey key) where TKey : notnull
    {
        if (!map.TryGetValue(key, out var list)) map[key] = list = [];
        return list;
    }

    // ---- recommending

    void UpdateRecommendations()
    {
        if (known.Count == 0) return;
        IFilter<IBingoRoom>[] open =
        [
            filterManager.GetFilter<FilterByShoppingStarted<IBingoRoom>>(),
            filterManager.GetFilter<FilterByVisible<IBingoRoom>>(new FilterByVisibleData(true)),
            filterManager.GetFilter<FilterByMaintenance<IBingoRoom>>(new FilterByMaintenanceData(false)),
            filterManager.GetFilter<FilterByFull<IBingoRoom>>(new FilterByFullData(false))
        ];
        IFilter<IBingoRoom>[] lively = [.. open, filterManager.GetFilter<BingoFilterByEnoughPlayersToStart>()];
        RoomsGroup[] listed = [.. Lists.SelectMany(list => list)];
        foreach (var group in listed.Union(known.Values).ToArray())
            // What nobody looks at goes stale: a round that comes soon may be over when the player is back.
            if (listed.Contains(group) || group.IsWatched) FilterRecommendedRoom(group, open, lively);
            else group.ForgetRecommendation();
    }

    void FilterRecommendedRoom(RoomsGroup group, IFilter<IBingoRoom>[] open, IFilter<IBingoRoom>[] lively)
    {
        if (group.Rooms.Exists(Exists)) group.Rooms.RemoveAll(room => !Exists(room));
        if (group.Recommended is { Room: { } former } && !group.Rooms.Contains(former)) group.ForgetRecommendation();

        var candidates = filterManager.GetList(group.Rooms, lively);
        if (candidates.Count == 0) candidates = filterManager.GetList(group.Rooms, open);
        if (candidates.Count == 0) candidates = [.. group.Rooms];
        candidates.Sort(new SortBySoonestRoundStartComparer());

        var now = BingoRoom.Now;
        (IBingoRoom? Room, RoomState State, int Time) offer = (null, RoomState.BUYROUND_IN, -1);
        foreach (var room in candidates)
        {
            var (buying, next) = (room.TimeWhenBuyRoundEnds - now, room.NextRoundStartTime - now);
            offer = buying > 0
                ? (room, RoomState.BUYROUND, buying)
                : (room, RoomState.BUYROUND_IN, next >= 1 ? next : buying + room.TimeApproximateRound);
            if (offer.Time >= 1) break;
        }
        group.SetRecommendedRoom(offer.Room, offer.State, offer.Time, config.IdleInRoundStarted);
    }

    bool Exists(IBingoRoom room) => roomManager.GetRoom(room.Port) == room;
}

public class BingoRoomsGroupInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<RoomsGroupManager>();
}
