using Orb.Bingo.Client.Logger;
using Orb.Common.Client.state;
using Orb.Common.Game;
using static Orb.Common.Client.Features;

namespace Orb.Common.Client;

public sealed partial class Client
{
    Dictionary<int, State> stateMap = CreateStates();

    /// <summary>One of the protocol's STATE_ numbers; 0 is loading.</summary>
    public int StateId { get; private set; }

    /// <summary>The server is being reached again, or another one.</summary>
    public bool IsReconnecting => ConnectionMonitor.Dialog != null || StateId == Protocol.STATE_RELOADING;

    static Dictionary<int, State> CreateStates() => new()
    {
        [Protocol.STATE_LOADING] = new StateLoading(), [Protocol.STATE_RELOADING] = new StateReloading(),
        [Protocol.STATE_FREE] = new StateFree(), [Protocol.STATE_NO_BANK] = new StateNoBank(),
        [Protocol.STATE_GAME_QUEUE] = new StateGameQueue(), [Protocol.STATE_GAME_ENTRANCE] = new StateGameEntrance(),
        [Protocol.STATE_GAME_ROUND_START] = new StateGameRoundStart(),
        [Protocol.STATE_GAME_YOU_MOVE] = new StateGameYouMove(), [Protocol.STATE_GAME_ROUND_END] = new StateGameRoundEnd(),
        [Protocol.STATE_SNOOPING] = new BasicStateSnooping(),
    };

    /// <summary>Enters a state, perhaps again. A number without one changes nothing.</summary>
    public void SetState(int stateId)
    {
        if (!stateMap.TryGetValue(stateId, out var next))
        {
            OrbLog.LogError(OrbLogType.Client, "There is no client state {0}", stateId);
            return;
        }
        (state, StateId) = (next, stateId);
        // Away from the table nobody tells when the others go on.
        if (stateId is Protocol.STATE_FREE or Protocol.STATE_LOADING or Protocol.STATE_RELOADING or Protocol.STATE_NO_BANK)
            HideConnectionProblemDialog();
        var signal = Signals.GetSignal<StateChangeSignal>();
        signal.StateId = stateId;
        Signals.Send(signal);
        OnEntered(stateId);
    }

    /// <summary>Takes a state's number, and nothing else of it, for a game that no server runs.</summary>
    public void PoseAs(int stateId) => StateId = stateId;

    static void OnEntered(int stateId)
    {
        switch (stateId)
        {
            case Protocol.STATE_FREE: User.GameId = -1; break;
            case Protocol.STATE_NO_BANK: Pane.ShowScreenLobby(); break;
            case Protocol.STATE_GAME_ROUND_END:
                if (Env.GetInt("NEXT_ROUND_COOLDOWN", 0) > 0 && !GameScreen.IsWinAnimationCurrentlyPlaying)
                    GameScreen.ShowWaitingForResultPanelHide();
                break;
            case Protocol.STATE_GAME_YOU_MOVE:
                GameScreen.ShowGamePanel();
                if (!Env.GetBoolean("USER_CFG_FIRST_TIME_START_GAME", true)) Env.SetUserValue("USER_CFG_FIRST_TIME_START_GAME", true);
                break;
        }
    }
}
