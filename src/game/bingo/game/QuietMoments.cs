using System.Collections;
using Orb.Common.Client;
using Orb.Framework.Clearable;

namespace Orb.Bingo.Game;

/// <summary>For what can wait: keeps it from covering a round from its card sale on, and the wins that are shown after it.</summary>
public interface IQuietMoments
{
    /// <summary>Does it now, or as soon as nobody buys, plays or wins; never for the next player.</summary>
    void Run(Action action);
}

public class QuietMoments(IRoundPauses _roundPauses, Lazy<ScreenGameBase> _screenGame) : IQuietMoments, IClearable
{
    int session;

    bool Busy => Env.GetClient().StateId == Protocol.STATE_GAME_ROUND_START || _screenGame.Value.IsWinAnimationCurrentlyPlaying;

    public void Run(Action action)
    {
        var mine = session;
        _roundPauses.Run(Try);

        void Try()
        {
            if (mine != session) return;
            if (Busy) Routines.Run(Later());
            else action();
        }

        IEnumerator Later()
        {
            yield return Wait.While(() => Busy);
            _roundPauses.Run(Try);
        }
    }

    public void Clear() => session++;
}
