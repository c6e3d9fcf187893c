using Orb.Bingo.Client.Logger;
using Orb.Common.Room;
using Orb.Framework.Core.Signals;

namespace Orb.Common.Filter;

public abstract class RoomsFilterManager<TRoom> : IRoomsFilterManager<TRoom> where TRoom : class, IRoom
{
    readonly Container _container;
    readonly ISignalSender _signalSender;
    readonly IRoomsManager<TRoom> _roomsManager;
    readonly List<TRoom> _cachedList = new(256);
    readonly Dictionary<Type, IFilter<TRoom>> _filters = [];
    IRoomJoinValidator<TRoom>[]? _joinRoomValidators;

    protected RoomsFilterManager(Container container, ISignalSubscriber signalSubscriber, ISignalSender signalSender,
        IRoomsManager<TRoom> roomsManager)
    {
        (_container, _signalSender, _roomsManager) = (container, signalSender, roomsManager);
        signalSubscriber.Subscribe<JoinRoomSignal>(JoinRoom);
    }

    public TFilter GetFilter<TFilter>(IFilterData? data = null) where TFilter : class, IFilter<TRoom>
    {
        if (!_filters.TryGetValue(typeof(TFilter), out var filter))
            _filters[typeof(TFilter)] = filter = _container.TryResolve<TFilter>() ?? _container.Create<TFilter>();
        filter.UpdateData(data);
        return (TFilter)filter;
    }

    // ---- lists

    public List<TRoom> GetList(IEnumerable<TRoom>? rooms, params IFilter<TRoom>[] filters)
    {
        rooms ??= FilterForcedAndHidden() ?? [];
        if (rooms == _cachedList) rooms = _cachedList.ToArray();
        _cachedList.Clear();
        foreach (var room in rooms)
            if (IsValid(room, filters))
                _cachedList.Add(room);
        return _cachedList;
    }

    static bool IsValid(TRoom room, IFilter<TRoom>[] filters)
    {
        foreach (var filter in filters)
            if (!filter.Validate(room))
                return false;
        return true;
    }

    List<TRoom>? GetNewList(IEnumerable<TRoom> rooms, params IFilter<TRoom>[] filters)
        => GetList(rooms, filters) is { Count: > 0 } list ? [.. list] : null;

    public virtual List<TRoom>? FilterForcedAndHidden(IEnumerable<TRoom>? rooms = null)
    {
        rooms ??= _roomsManager.DataValues;
        return GetNewList(rooms, GetFilter<FilterByForced<TRoom>>())
            ?? GetNewList(rooms, GetFilter<FilterByAvailableToJoinVisible<TRoom>>());
    }

    public int GetPlayersCountByRegion(string? language)
        => GetList(null, GetFilter<FilterByLanguage<TRoom>>(new FilterByLanguageData(language))).Sum(room => room.Players);

    // ---- joining

    public virtual TRoom? GetRecommendedRoom(IReadOnlyList<TRoom>? rooms, IReadOnlyList<long>? prices) =>
        GetList(rooms, GetFilter<FilterByRecommendedRoom<TRoom>>(new FilterByRecommendedRoomData(prices))).FirstOrDefault();

    public virtual bool JoinRecommendedRoom(bool needToSwitchRoom, IReadOnlyList<long>? prices) =>
        JoinRoom(GetRecommendedRoom(null, prices), needToSwitchRoom, hideGlassPane: true, callBackOnFalse: true);

    public bool JoinRoom(TRoom? room, bool needToSwitchRoom, bool hideGlassPane, bool callBackOnFalse)
    {
        room ??= GetRecommendedRoom(null, []);
        if (room == null) return false;
        if (_roomsManager.GetCardPrice(room) == 0)
            OrbLog.Log(OrbLogType.RoomsFilter, LogLevel.Info, "[RoomsFilterManager] Trying to enter free room");
        if (!GetFilter<FilterByNoRestrictions<TRoom>>().Validate(room))
        {
            _joinRoomValidators ??= [.. _container.All<IRoomJoinValidator<TRoom>>().OrderBy(v => v.Order)];
            if (!_joinRoomValidators.All(v => v.Validate(room, callBackOnFalse, needToSwitchRoom)))
                return needToSwitchRoom && JoinOther(room, hideGlassPane);
        }
        Leave(room, () => _roomsManager.JoinRoom(room, hideGlassPane));
        return true;
    }

    /// <summary>The player may change his mind before he goes to the next room.</summary>
    protected virtual void Leave(TRoom next, Action join) => join();

    bool JoinOther(TRoom refused, bool hideGlassPane) =>
        GetList(null, GetFilter<FilterByRecommendedRoom<TRoom>>()).Find(room => room != refused) is { } other
        && JoinRoom(other, needToSwitchRoom: false, hideGlassPane, callBackOnFalse: true);

    public void JoinRoom(JoinRoomSignal signal)
    {
        if (signal.Port >= 1) signal.Room = _roomsManager.GetRoom(signal.Port);
        if (signal.Room is not TRoom room)
        {
            var wrong = _signalSender.GetSignal<WrongPortSignal>();
            wrong.Port = signal.Port;
            _signalSender.Send(wrong);
            return;
        }
        var callback = signal.Callback;
        if (signal.ForceJoin) _roomsManager.JoinRoom(room, hideGlassPane: true);
        else JoinRoom(room, signal.NeedToSwitchRoom, signal.HideGlassPane, callBackOnFalse: true);
        callback?.Invoke();
    }
}
