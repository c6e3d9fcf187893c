using System.Collections;
using Orb.Bingo.CurrentUser;
using Orb.Bingo.ResultScreen;
using Orb.Bingo.ResultScreen.Mobile;
using Orb.Bingo.Winners;
using Orb.Common.Client;
using Orb.Framework.Clearable;

namespace Orb.Bingo.Game;

/// <summary>For what can wait: keeps it from covering a round from its card sale on, and the wins that are shown after it.</summary>
public interface IQuietMoments
{
    /// <summary>Does it now, or as soon as nobody buys, plays or wins; never for the next player.</summary>
    /// <param name="large">It would also cover results, which are left alone when they show a bingo of the player's own.</param>
    void Run(Action action, bool large = false);
}

public class QuietMoments(
    IRoundPauses _roundPauses,
    Lazy<ScreenGameBase> _screenGame,
    Lazy<IResultsScreenManager> _results,
    Lazy<ICurrentUserManager> _user) : IQuietMoments, IClearable
{
    int session;

    bool ShowsBingo => Env.GetClient().StateId == Protocol.STATE_GAME_ROUND_END
        && _results.Value.RoundResult?.Players.Exists(e => IsFullCard(e.place) && _user.Value.IsCurrentPlayer(e.name)) == true;

    static bool IsFullCard(short place) => PrizeRows.Of(place) is BingoPrizeType.Bingo or BingoPrizeType.NinetyBall3Line;

    public void Run(Action action, bool large = false)
    {
        var mine = session;
        _roundPauses.Run(Try);

        void Try()
        {
            if (mine != session) return;
            if (Busy()) Routines.Run(Later());
            else action();
        }

        IEnumerator Later()
        {
            yield return Wait.While(Busy);
            _roundPauses.Run(Try);
        }

        bool Busy() => Env.GetClient().StateId == Protocol.STATE_GAME_ROUND_START || _screenGame.Value.IsWinAnimationCurrentlyPlaying
            || _screenGame.Value.IsCountingWinnings || large && ShowsBingo;
    }

    public void Clear() => session++;
}
