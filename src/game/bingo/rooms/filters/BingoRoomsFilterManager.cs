using Orb.Bingo.Client.Logger;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.Game;
using Orb.Bingo.Game.LeaveRoom;
using Orb.Bingo.Room;
using Orb.Bingo.UnlockRooms;
using Orb.Common.Client;
using Orb.Common.Filter;
using Orb.Common.Region;
using Orb.Common.UnlockRooms;
using Orb.Framework.Core.Signals;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Filter;

public class BingoRoomsFilterManager : RoomsFilterManager<IBingoRoom>, IBingoRoomsFilterManager
{
    readonly IRegionManager regionManager;

    [Inject] readonly ICurrentUserCoinsManager coins = null!;
    [Inject] readonly IBingoRoomManager rooms = null!;
    [Inject] readonly Lazy<ILeaveRoomManager> leaving = null!;

    public BingoRoomsFilterManager(Container container, ISignalSubscriber signalSubscriber, ISignalSender signalSender,
        IBingoRoomManager rooms, IRegionManager regionManager,
        IBingoUnlockRoomsManager unlocking) : base(container, signalSubscriber, signalSender, rooms)
    {
        this.regionManager = regionManager;
        regionManager.OnRegionChanged += region
            => regionManager.UpdateRegionRooms(GetList(null,
                GetFilter<BingoFilterByRegionLanguage>(new FilterByRegionLanguageData([region]))));
        unlocking.OnAutomaticRoomsUnlockConfirmed += () => ShowOpened(DaubingMode.AutoScratch,
            [rooms.GetCardPrice(rooms.GetCurrentRoom())], [.. rooms.DataValues.Select(r => (long)rooms.GetCardPrice(r)).Distinct()]);
        unlocking.OnCoinRoomUnlockConfirmed += price => ShowOpened(DaubingMode.None, [price]);
    }

    /// <summary>Takes the player to rooms that are new to him, but not to a table that he can't pay. The first prices go first.</summary>
    void ShowOpened(DaubingMode daubing, params long[][] prices)
    {
        long[][] payable = [.. prices.Select(some => some.Where(p => p <= coins.GetCoins()).ToArray()).Where(some => some.Length > 0)];
        if (payable.Length == 0) Features.Shop.ShowShopOutOfMoney(null, null);
        else _ = payable.Any(some => JoinRecommendedRoom(daubing, needToSwitchRoom: false, some));
    }

    protected override void Leave(IBingoRoom next, Action join)
    {
        if (rooms.IsCurrentRoom(next)) join();
        else leaving.Value.TryLeaveRoom(join);
    }

    public List<IBingoRoom> GetRoomsByRegion(params IFilter<IBingoRoom>[] filters)
        => GetList(FilterForcedAndHidden(regionManager.DataByRegionLanguage.Values), filters);

    public override IBingoRoom? GetRecommendedRoom(IReadOnlyList<IBingoRoom>? rooms, IReadOnlyList<long>? prices)
        => GetRecommendedRoom(DaubingMode.None, rooms, prices);
    public override bool JoinRecommendedRoom(bool needToSwitchRoom, IReadOnlyList<long>? prices)
        => JoinRecommendedRoom(DaubingMode.None, needToSwitchRoom, prices);

    /// <summary>
    /// False when there is none for these prices: nobody wants to land in a room for others. Whoever may enter none of them learns why.
    /// </summary>
    public bool JoinRecommendedRoom(DaubingMode daubingMode, bool needToSwitchRoom, IReadOnlyList<long>? prices) =>
        (GetRecommendedRoom(daubingMode, null, prices) ?? GetClosedRoom(prices)) is { } room
        && JoinRoom(room, needToSwitchRoom, hideGlassPane: true, callBackOnFalse: true);

    IBingoRoom? GetClosedRoom(IReadOnlyList<long>? prices)
    {
        if (prices is not { Count: > 0 }) return null;
        var (rooms, canEnter) = (Pick(null, GetFilter<FilterByPrice<IBingoRoom>>(new FilterByPriceData(prices))),
            GetFilter<BingoFilterByCanEnter>());
        return rooms.Exists(canEnter.Validate) ? null : rooms.FirstOrDefault();
    }

    public IBingoRoom? GetRecommendedRoom(DaubingMode daubingMode, IReadOnlyList<IBingoRoom>? rooms, IReadOnlyList<long>? prices)
    {
        var fitting = Pick(rooms, GetFilter<BingoFilterByRecommendedRoom>(new BingoFilterByRecommendedRoomData(prices, daubingMode)));
        // Rather a room that plays at once, and rather one where the player's language is spoken.
        if (Pick(fitting, GetFilter<BingoFilterByEnoughPlayersToStart>()) is { Count: > 0 } busy) fitting = busy;
        if (Pick(fitting, GetFilter<BingoFilterByRegionLanguage>(new FilterByRegionLanguageData([regionManager.RegionLanguage]))) is
            { Count: > 0 } regional) fitting = regional;
        if (fitting.Count == 0)
        {
            OrbLog.LogWarning(OrbLogType.RoomsFilter, $"There's no recommended room for {daubingMode} {string.Join("; ", prices ?? [])}");
            return null;
        }
        fitting.Sort(new SortBySoonestRoundStartComparer());
        return fitting[0];
    }

    List<IBingoRoom> Pick(IReadOnlyList<IBingoRoom>? rooms, IFilter<IBingoRoom> filter) => [.. GetList(rooms, filter)];
}

public class BingoFiltersInstaller : Installer
{
    public override void InstallBindings()
    {
        // Join validators of the same order run as they are bound.
        Filter<BingoFilterByAvailableToJoinMaintenance>();
        Filter<BingoFilterByAvailableToJoinAutomatic>();
        Filter<BingoFilterByAvailableToJoinVisible>();
        Filter<BingoFilterByAvailableToJoinByPrice>();
        Filter<BingoFilterByDaubingMode>();
        Filter<BingoFilterBySuperBingoJackpot>();
        Filter<FilterByPrice<IBingoRoom>>();
        Filter<BingoFilterByRecommendedRoom>();
        Filter<BingoFilterByAvailableToJoinByLevel>();
        Filter<BingoFilterByEnoughPlayersToStart>();
        Filter<BingoFilterByBlockedByIsFull>();
        Filter<BingoFilterByNotEnoughCoins>();
        Filter<BingoFilterByTooManyCoins>();
        Filter<BingoFilterBySingleBingo>();
        Filter<BingoFilterByRegionLanguage>();
        Filter<BingoFilterModeMania>();
        Filter<BingoFilterNinetyBalls>();
        Filter<BingoFilterByRoomVipSvipOnly>();
        Filter<BingoFilterByNoRestrictions>();
        Filter<BingoFilterByCanEnter>();
        Container.Bind<BingoRoomsFilterManager>().Lazy();
        Container.BindWindow<WindowRoomLockedController>("dialogs/roomLocked/DialogRoomLocked");
    }

    /// <summary>Under its interfaces, itself and the common filter that it refines.</summary>
    void Filter<T>() where T : class, IFilter<IBingoRoom>
    {
        var binding = Container.Bind<T>().Lazy();
        foreach (var face in typeof(T).GetInterfaces()) binding.As(face);
        for (var type = typeof(T); type != typeof(object); type = type.BaseType!) binding.As(type);
    }
}
