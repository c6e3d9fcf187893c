using Orb.Bingo.Game;
using Orb.Bingo.Lobby;
using Orb.Common.Client;
using Orb.Common.Client.content;
using Orb.Common.Game;
using Orb.Framework.Core.Signals;

namespace Orb.Common.SoundEngine;

/// <summary>The sea and the gulls. They are heard in the lobby, and at the table until the balls come.</summary>
public sealed class Ambience(ISoundManager sounds, ISignalSubscriber signals) : IInitializable, IDisposable
{
    Type? screen;

    public void Initialize()
    {
        signals.Subscribe<ScreenChangeSignal>(OnScreen);
        signals.Subscribe<StateChangeSignal>(OnState);
    }

    public void Dispose() => signals.UnsubscribeAll(this);

    void OnScreen(ScreenChangeSignal signal)
    {
        screen = signal.ScreenType;
        Update(Env.GetClient().StateId);
    }

    void OnState(StateChangeSignal signal) => Update(signal.StateId);

    void Update(int state)
    {
        if (screen == null) return;
        var heard = screen.IsAssignableTo(typeof(ScreenLobbyBase))
            || screen.IsAssignableTo(typeof(ScreenGameBase)) && state != Protocol.STATE_GAME_YOU_MOVE;
        sounds.SetMuted(!heard, AudioGroup.SfxLobby);
        if (!heard) return;
        // What begins while the sound is off has no volume. This one goes on until the player turns it on.
        sounds.PlayGroupSound(AudioGroup.SfxLobby, "ui/ambience", loops: Voice.Forever, maxSimultaneousInstances: 1)?.SetVolume(1);
    }
}
