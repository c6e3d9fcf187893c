namespace Orb.Server;

/// <summary>Twenty of eighty balls; the player has picked some numbers. After a partial win he may buy one more ball.</summary>
public sealed class Keno : SideGame
{
    const int Numbers = 80, Balls = 20, FewestPicks = 2;

    /// <summary>By the number of picks, then of hits.</summary>
    public static readonly double[][] Payouts = [[], [0], [0, 14], [0, 2, 42], [0, 1, 8, 120], [0, 0, 4, 20, 450], [0, 0, 2, 8, 70, 1100]];

    /// <summary>A win that another ball could raise.</summary>
    public sealed record Round(long Bet, int[] Picks, int[] Balls, long Won);

    public override int Id => 1;
    public override string UnlockLevel(int machine) => "CASINO_QUORLKENO_MINIGAME_UNLOCK_LEVEL";

    public override void Open(Visit visit) => visit.Send(new SKenoClubMiniConfig { bets = Bets, payoutTable = [.. Payouts] });

    public static long Win(long bet, IReadOnlyCollection<int> picks, IEnumerable<int> balls) =>
        balls.Count(picks.Contains) is > 0 and var hits ? (long)(bet * Payouts[picks.Count][hits - 1]) : 0;

    public override void Answer(Visit visit, Msg msg)
    {
        if (msg is CKenoClubMiniMove move) Draw(visit, move.bet, [.. (move.pick ?? []).Select(p => (int)p)]);
        else if (msg.MessageId == CasinoProtocol.C_KENO_EXTRA_BALL) DrawExtra(visit);
    }

    void Draw(Visit visit, long bet, int[] picks)
    {
        if (!IsBet(bet) || picks.Length < FewestPicks || picks.Length >= Payouts.Length || picks.Distinct().Count() < picks.Length
            || picks.Any(p => p is < 1 or > Numbers))
        {
            visit.Refuse();
            return;
        }
        int[] balls = [.. visit.Luck.Draw(Balls, Numbers)];
        long won = Win(bet, picks, balls);
        bool more = won > 0 && balls.Count(picks.Contains) < picks.Length;
        if (!visit.Book(bet, won, more ? new Round(bet, picks, balls, won) : null)) return;
        visit.Send(new SKenoClubMiniMove { winnings = won, balls = [.. balls.Select(b => (sbyte)b)], extraBalls = more });
        visit.Pay();
    }

    /// <summary>The first win is the player's already; what the ball adds comes on top.</summary>
    void DrawExtra(Visit visit)
    {
        if (visit.Load<Round>() is not { } round)
        {
            Open(visit);
            return;
        }
        int ball = visit.Luck.Draw(1, Numbers, round.Balls)[0];
        long won = Win(round.Bet, round.Picks, [.. round.Balls, ball]);
        if (!visit.Book(round.Bet, won - round.Won, null)) return;
        visit.Send(new SKenoClubMiniMove { winnings = won, balls = [(sbyte)ball] });
        visit.Pay();
    }
}
