using System.Collections;
using Orb.Bingo.Casino;
using Orb.Common.Game;
using Orb.Framework.Clearable;
using Orb.Framework.Core.Signals;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Game;

/// <summary>
/// Keeps what comes up by itself from covering a running round, a move of a side game, or a line that the player is writing.
/// </summary>
public interface IRoundPauses
{
    /// <summary>Does it now, or once when the round is over and what came up before has been closed.</summary>
    void Run(Action action);
}

public class RoundPauses : IRoundPauses, IClearable, IDisposable
{
    /// <summary>After a lost connection the client passes through other states on its way back into the round.</summary>
    const double Breath = 1;

    /// <summary>Whoever has typed within this time goes on, or answers soon.</summary>
    const double Thought = 3;

    readonly ISignalSubscriber _signals;
    readonly Queue<Action> _waiting = [];
    Routine? _turns;
    int _state;
    double _loaded = double.MinValue;

    [Inject] readonly Lazy<ICasinoManager> _casino = null!;
    [Inject] readonly Lazy<IGameManager> _game = null!;
    [Inject] readonly Lazy<IWindowManager> _windows = null!;

    public RoundPauses(ISignalSubscriber signals)
    {
        _signals = signals;
        _signals.Subscribe<StateChangeSignal>(OnStateChange);
    }

    /// <summary>What comes up now would lie over the first balls.</summary>
    bool HasBought => _state == Protocol.STATE_GAME_ROUND_START && _game.Value.BoughtCardsCount.Value > 0;

    static bool Writes => Selection.Current?.Get<InputField>() is { Editing: true, Idle: < Thought };

    /// <summary>Nor is a move of a side game over.</summary>
    bool Busy => _state is Protocol.STATE_GAME_YOU_MOVE or Protocol.STATE_RELOADING || HasBought || Writes
        || _casino.Value.CurrentGame?.IsBusy == true;

    bool IsFree => !Busy && !_windows.Value.IsCovered();

    /// <summary>Whoever started the game again in the middle of a round is on his way back into it.</summary>
    bool JustLoaded => Clock.RealNow < _loaded + Breath;

    public void Run(Action action)
    {
        if (_turns is not { Running: true } && IsFree && !JustLoaded)
        {
            action();
            return;
        }
        if (!_waiting.Contains(action)) _waiting.Enqueue(action);
        if (_turns is not { Running: true }) _turns = Routines.Run(InTurn());
    }

    /// <summary>One after the other: a player who buys cards in between isn't covered by the rest.</summary>
    IEnumerator InTurn()
    {
        while (_waiting.Count > 0)
        {
            for (var free = 0d; free < Breath; free = IsFree ? free + Clock.RealDelta : 0)
                yield return null;
            if (!_waiting.TryDequeue(out var action)) yield break;
            try { action(); }
            catch (Exception e) { OrbLog.LogException(e); }
        }
    }

    void OnStateChange(StateChangeSignal signal)
    {
        if (_state == Protocol.STATE_LOADING) _loaded = Clock.RealNow;
        _state = signal.StateId;
        AppState.KeepsAwake = _state == Protocol.STATE_GAME_YOU_MOVE;
    }

    public void Clear() => _waiting.Clear();

    public void Dispose()
    {
        _signals.UnsubscribeAll(this);
        AppState.KeepsAwake = false;
    }
}
