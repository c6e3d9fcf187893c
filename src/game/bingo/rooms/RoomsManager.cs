using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Tutorial.ClassicGame;
using Orb.Common.Client;
using Orb.Common.Region;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Core.Signals;
using Orb.Framework.WindowSystem;

namespace Orb.Common.Room;

public class RoomConfig : Config
{
    public const int DEFAULT_MIN_PLAYERS_TO_START = 4;

    [Config(Name = "MINIMUM_PLAYERS_TO_START_GAME")] public int MinimumPlayersToStartGame { get; set; } = DEFAULT_MIN_PLAYERS_TO_START;

    /// <summary>If there is such a room, the player sees no others.</summary>
    [Config(Name = "FORCE_PORTS_")] public List<int> ForcePorts { get; set; } = [];
    [Config(Name = "HIDE_PORTS")] public List<int> HiddenPorts { get; set; } = [];
    [Config(Name = "PERMISSION_ROOMLIST_CAN_ACCESS_MAINTENANCE")] public bool UserCanJoinMaintenanceRooms { get; set; }
    [Config(Name = "PERMISSION_ROOMLIST_CAN_ACCESS_INVISIBLE")] public bool UserCanJoinInvisibleRooms { get; set; }
}

public abstract class RoomsManager<TRoom> : IRoomsManager<TRoom> where TRoom : class, IRoom
{
    const int VipOnly = 31, SVipOnly = 30;

    [Inject] readonly ISignalSender _signalSender = null!;
    [Inject] readonly IMessageNotifySender _notifySender = null!;
    [Inject] readonly ICurrentUserMembershipManager _membershipManager = null!;
    [Inject] readonly IRoomFactory<TRoom> _roomFactory = null!;
    [Inject] readonly RoomConfig _roomConfig = null!;
    [Inject] readonly IRegionManager _regionManager = null!;
    [Inject] readonly IWindowManager _windowManager = null!;
    [Inject] readonly ITutorialClassicGameManager _tutorial = null!;

    readonly HashSet<TRoom> _changed = [];
    Dictionary<int, TRoom> _former = [];

    protected RoomsManager(IMessageSubscriber messageSubscriber) => messageSubscriber.Subscribe<SUpdateRoomListSync>(list =>
    {
        SetData(list);
        _regionManager.SetRegionRooms(list);
        PostUpdateData();
    });

    public event Action? RoomListUpdated;

    public virtual Dictionary<int, TRoom> Data { get; set; } = [];
    public IReadOnlyCollection<TRoom> DataValues => Data.Values;
    public bool IsEmpty { get; private set; } = true;
    public int CurrentPort { get; set; }

    public TRoom? GetRoom(int port) => Data.GetValueOrDefault(port);
    public TRoom GetCurrentRoom() => GetRoom(CurrentPort) ?? AddRoom(CurrentPort);
    public bool IsCurrentRoom(TRoom? room) => room != null && GetCurrentRoom() is var current && current.Address == room.Address
        && current.Port == room.Port;

    public TRoom AddRoom(int port)
    {
        if (!Data.TryGetValue(port, out var room))
        {
            // Cards and lists hold on to their rooms: a new complete list must not leave them with dead ones.
            if (_former.TryGetValue(port, out room)) (room as Room)?.Reset();
            Data[port] = room ??= _roomFactory.CreateRoom(port);
        }
        _changed.Add(room);
        return room;
    }

    public void SetData(SUpdateRoomListSync list)
    {
        if (list.Full)
        {
            _former = Data;
            Data = [];
            IsEmpty = false;
        }
        Set(list.Address, static (room, value) => room.Address = value);
        Set(list.ServerVersion, static (room, value) => room.Version = value);
        Set(list.Name, static (room, value) => room.Name = value);
        Set(list.ShortName, static (room, value) => room.ShortName = value);
        Set(list.Lang, static (room, value) => room.Lang = value);
        Set(list.VisibleLanguages, static (room, value) => room.VisibleLanguages = value);
        Set(list.ThemeId, static (room, value) => room.ThemeId = value);
        Set(list.JoinPrice, static (room, value) => room.JoinPrice = value);
        Set(list.Type, static (room, value) => room.Type = value);
        Set(list.Mode, static (room, value) => room.Mode = value);
        Set(list.Jackpot, static (room, value) => room.Jackpot = value);
        Set(list.JackpotLimit, static (room, value) => room.JackpotLimit = value);
        Set(list.Players, static (room, value) => room.Players = value);
        Set(list.MaxPlayers, static (room, value) => room.MaxPlayers = value);
        Set(list.MinBalance, static (room, value) => room.MinBalance = value);
        Set(list.MaxBalance, static (room, value) => room.MaxBalance = value);
        Set(list.MinLevel, static (room, value) => room.MinLevel = value);
        Set(list.MaxLevel, static (room, value) => room.MaxLevel = value);
        Set(list.Visible, static (room, value) => room.Visible = value);
        Set(list.Maintenance, static (room, value) => room.Maintenance = value);
        // The settings are read against the start of the round.
        Set(list.StartTime, static (room, value) => room.StartTime = value);
        Set(list.Settings, static (room, value) => room.Settings = value);
        _former = [];
        foreach (var port in list.Deleted ?? []) Data.Remove(port);
    }

    void Set<T>(Dictionary<short, T>? values, Action<TRoom, T> set)
    {
        if (values == null) return;
        foreach (var (port, value) in values) set(AddRoom(port), value);
    }

    public void Update(SBingoRoomRoundTime message)
    {
        if (GetRoom(message.port) is not { } room || room.StartTime >= message.startTime) return;
        room.StartTime = message.startTime;
        room.Settings = message.settings;
    }

    public void PostUpdateData()
    {
        RoomListUpdated?.Invoke();
        foreach (var room in _changed.ToArray()) room.RaiseChangedEvent();
        _changed.Clear();
    }

    public bool JoinRoom(TRoom room, bool hideGlassPane)
    {
        if (!Env.GetBoolean("USER_CFG_FIRST_TIME_JOIN_GAME", false)) Env.GetClient().SendJoinFirstRoomEvent = true;
        if (hideGlassPane) _windowManager.CloseWindows("PopUp");
        if (room.Port == CurrentPort) AskToJoin();
        SwitchRoom(room);
        CurrentPort = room.Port;
        var signal = _signalSender.GetSignal<RoomJoinedSignal>();
        signal.Room = room;
        _signalSender.Send(signal);
        return true;
    }

    /// <summary>Has the client leave its server for that of the room.</summary>
    protected abstract void SwitchRoom(TRoom room);

    public void PostReloadingAction()
    {
        if (!_tutorial.TutorialRunning) AskToJoin();
    }

    void AskToJoin()
    {
        var join = _notifySender.GetMessage<CJoinNotify>();
        (join.GameId, join.Pos) = (0, 0);
        _notifySender.Send(join);
    }

    public List<List<TRoom>> GroupRoomsByStake(List<TRoom> rooms)
    {
        rooms.Sort((a, b) => GetCardPrice(a).CompareTo(GetCardPrice(b)));
        return [.. rooms.GroupBy(GetCardPrice).Select(g => g.ToList())];
    }

    public RoomState GetRoomState(TRoom room) =>
        !IsRoomVisible(room) ? RoomState.Invisible
        : room.Maintenance ? RoomState.Maintenance
        : !room.IsFull ? RoomState.Play
        : _membershipManager.CurrentUserMembership.HasFlag(Flags.SVip) ? RoomState.Full : RoomState.SvipOnly;

    public bool IsRoomVisible(TRoom room) => room.Visible && !_roomConfig.HiddenPorts.Contains(room.Port);
    public bool IsRoomVipOnly(TRoom room) => (room.Type >> VipOnly & 1) != 0;
    public bool IsRoomSVipOnly(TRoom room) => (room.Type >> SVipOnly & 1) != 0;

    public virtual int GetCardPrice(TRoom room) => room.JoinPrice;
    public virtual string GetRoomAssetName(TRoom room) => room.ThemeId.ToString(System.Globalization.CultureInfo.InvariantCulture);
    public virtual int GetSortingWeight(TRoom room) => 0;
}
