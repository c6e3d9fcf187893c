using System.Collections;
using Orb.Framework.Clearable;

namespace Orb.Bingo.Game;

/// <summary>Keeps what comes up by itself from covering a running round, and the wins that are shown after it.</summary>
public interface IQuietMoments
{
    /// <summary>Does it now, or as soon as nobody plays or wins; never for the next player.</summary>
    void Run(Action action);
}

public class QuietMoments(IRoundPauses _roundPauses, Lazy<ScreenGameBase> _screenGame) : IQuietMoments, IClearable
{
    int session;

    public void Run(Action action)
    {
        var mine = session;
        _roundPauses.Run(Try);

        void Try()
        {
            if (mine != session) return;
            if (_screenGame.Value.IsWinAnimationCurrentlyPlaying) Routines.Run(AfterWins());
            else action();
        }

        IEnumerator AfterWins()
        {
            yield return Wait.While(() => _screenGame.Value.IsWinAnimationCurrentlyPlaying);
            _roundPauses.Run(Try);
        }
    }

    public void Clear() => session++;
}
