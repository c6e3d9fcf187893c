using Orb.Bingo.Room.RuleSet;

namespace Orb.Bingo.Room.RoomsGroup;

/// <summary>Rooms of one kind and price. One of them is recommended: the one where the player can play soonest.</summary>
public class RoomsGroup
{
    public enum RoomState
    {
        NONE = 0, BUYROUND = 1, BUYROUND_TIMER = 2, BUYROUND_IN = 3, ROUND_STARTED = 4, ROUND_COMING_SOON = 5,
        LOCKED_LPS = 6, LOCKED = 7, TOO_MANY_COINS = 8, NOT_ENOUGH_COINS = 9, SVIP_ONLY = 10, MAINTENANCE = 11
    }

    public List<IBingoRoom> Rooms { get; } = [];

    /// <summary>Null until the first recommendation.</summary>
    public RecommendedRoom? Recommended { get; private set; }

    /// <summary>The recommendation has changed. The text is always null.</summary>
    public event Action<string?>? OnRoomStateChanged;

    internal bool IsWatched => OnRoomStateChanged != null;

    /// <summary>Takes a recommendation, but not at once: a card that jumps from one state to the next can't be read.</summary>
    /// <param name="idle">For how many further recommendations a started round stays on the card.</param>
    public void SetRecommendedRoom(IBingoRoom? room, RoomState state, int time, int idle = 5)
    {
        var offered = new RecommendedRoom(room, state, time);
        if (Recommended is not { } now)
        {
            Set(offered);
            return;
        }
        switch (now.CurrentRoomState)
        {
            case RoomState.ROUND_COMING_SOON:
                Set(IsBuying(state) ? offered : now);
                break;
            case RoomState.ROUND_STARTED:
                if (!now.RemainInCurrentState()) Set(offered);
                break;
            case var before when IsBuying(before) && !IsBuying(state):
                Set(new(now.Room, RoomState.ROUND_STARTED, 0, idle));
                break;
            case RoomState.BUYROUND_IN when now.Time <= 1:
                Set(new(now.Room, RoomState.ROUND_COMING_SOON, 0));
                break;
            default:
                Set(offered);
                break;
        }
    }

    internal void ForgetRecommendation() => Recommended = null;

    void Set(RecommendedRoom recommended)
    {
        Recommended = recommended;
        OnRoomStateChanged?.Invoke(null);
    }

    static bool IsBuying(RoomState state) => state is RoomState.BUYROUND or RoomState.BUYROUND_TIMER;

    public class RecommendedRoom(IBingoRoom? room, RoomState state, int time, int idle = 0)
    {
        public IBingoRoom? Room { get; } = room;
        public RoomState CurrentRoomState { get; } = state;

        /// <summary>Seconds until the buying ends, or until the next round can be joined.</summary>
        public int Time { get; } = time;

        internal bool RemainInCurrentState() => --idle > 0;
    }
}

/// <summary>A whole game mode.</summary>
public class ModeRoomGroup : RoomsGroup
{
    public GameMode GameMode { get; set; }
    public int AllPlayers { get; set; }

    /// <summary>The player's friends who play it now.</summary>
    public int Friends { get; set; }
}
