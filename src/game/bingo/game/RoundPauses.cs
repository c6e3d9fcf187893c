using System.Collections;
using Orb.Bingo.Casino;
using Orb.Common.Game;
using Orb.Framework.Clearable;
using Orb.Framework.Core.Signals;

namespace Orb.Bingo.Game;

/// <summary>Keeps what comes up by itself from covering a running round, a move of a side game, or a line that the player is writing.</summary>
public interface IRoundPauses
{
    /// <summary>Does it now, or once when the round is over.</summary>
    void Run(Action action);
}

public class RoundPauses : IRoundPauses, IClearable, IDisposable
{
    /// <summary>After a lost connection the client passes through other states on its way back into the round.</summary>
    const double Breath = 1;

    /// <summary>Whoever has typed within this time goes on, or answers soon.</summary>
    const double Thought = 3;

    readonly ISignalSubscriber _signals;
    readonly List<Action> waiting = [];
    Routine? watch;
    int state;
    double loaded = double.MinValue;

    [Inject] readonly Lazy<ICasinoManager> _casino = null!;
    [Inject] readonly Lazy<IGameManager> _game = null!;

    public RoundPauses(ISignalSubscriber signals)
    {
        _signals = signals;
        _signals.Subscribe<StateChangeSignal>(OnStateChange);
    }

    /// <summary>A move of a side game isn't over.</summary>
    bool InMove => _casino.Value.CurrentGame?.IsBusy == true;

    static bool Writes => Selection.Current?.Get<InputField>() is { Editing: true, Idle: < Thought };
    bool Occupied => InMove || Writes;

    /// <summary>What comes up now would lie over the first balls.</summary>
    bool HasBought => state == Protocol.STATE_GAME_ROUND_START && _game.Value.BoughtCardsCount.Value > 0;
    bool Busy => state is Protocol.STATE_GAME_YOU_MOVE or Protocol.STATE_RELOADING || Occupied || HasBought;

    /// <summary>Whoever started the game again in the middle of a round is on his way back into it.</summary>
    bool JustLoaded => Clock.RealNow < loaded + Breath;

    public void Run(Action action)
    {
        if (!Busy && !JustLoaded)
        {
            action();
            return;
        }
        if (!waiting.Contains(action)) waiting.Add(action);
        if (Occupied) Watch();
        else if (JustLoaded) Delay.Call(Breath, Perform);
    }

    void Watch()
    {
        if (watch is not { Running: true }) watch = Routines.Run(UntilHeIsFree());
    }

    IEnumerator UntilHeIsFree()
    {
        yield return Wait.While(() => Occupied);
        Delay.Call(Breath, Perform);
    }

    void OnStateChange(StateChangeSignal signal)
    {
        if (state == Protocol.STATE_LOADING) loaded = Clock.RealNow;
        state = signal.StateId;
        AppState.KeepsAwake = state == Protocol.STATE_GAME_YOU_MOVE;
        if (!Busy && waiting.Count > 0) Delay.Call(Breath, Perform);
    }

    void Perform()
    {
        if (Busy)
        {
            if (Occupied) Watch();
            return;
        }
        Action[] due = [.. waiting];
        waiting.Clear();
        foreach (var action in due)
            try { action(); }
            catch (Exception e) { OrbLog.LogException(e); }
    }

    public void Clear() => waiting.Clear();

    public void Dispose()
    {
        _signals.Unsubscribe<StateChangeSignal>(OnStateChange);
        AppState.KeepsAwake = false;
    }
}
