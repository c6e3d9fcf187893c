namespace Orb.Server;

/// <summary>What the prizes of a round are worth: most of what the cards cost, and never nothing.</summary>
public sealed class Pots(Game game) : Feature(game)
{
    /// <summary>Part of the price that comes back to the players, and the cards for which the house vouches.</summary>
    const double Return = 0.9;
    const int FewestCards = 12;

    /// <summary>How the prizes share it; the smaller ones go first.</summary>
    internal static readonly Dictionary<Prize, int> Shares = new()
    {
        [Prize.Row] = 2, [Prize.Column] = 2, [Prize.DiagonalDown] = 2, [Prize.DiagonalUp] = 2, [Prize.Pattern] = 4, [Prize.Bingo] = 8,
        [Prize.Consolation] = 2,
        [Prize.Line1] = 2, [Prize.Line2] = 3, [Prize.Line3] = 6,
    };

    readonly Dictionary<Room, int> told = [];

    /// <summary>Cards are sold all the time: the pots grow before everybody's eyes.</summary>
    public override void Start() => Game.Thread.Every(TimeSpan.FromSeconds(1), () =>
    {
        foreach (var room in Game.Rooms)
            if (room.Phase == Phase.Buying && Sold(room) != told.GetValueOrDefault(room) && room.HasTable)
                Tell(room);
    });

    static int Sold(Room room) => room.Phase == Phase.Buying ? room.Round.Sold((int)(Clock.Seconds - room.RoundStart)) : room.Round.Sold();

    /// <summary>In whole coins.</summary>
    public static long Of(Room room, Prize prize)
    {
        double all = Math.Max(Sold(room), FewestCards) * room.Rules.Price * Return + (double)room.Round.Gift / Ledger.Coin;
        return Math.Max(1, (long)(all * Shares[prize] / room.Prizes.Sum(p => Shares[p]))) * Ledger.Coin
            + (prize == Prize.Bingo ? Jackpots.AtStake(room.Round) : 0);
    }

    public void Tell(Room room)
    {
        told[room] = Sold(room);
        room.SendToTable(Describe(room));
    }

    /// <summary>What has been won is worth nothing any more. The consolation is announced when its time comes.</summary>
    public SPotBalance Describe(Room room) => new()
    {
        balances = room.Prizes.Where(p => p != Prize.Consolation).ToDictionary(p => (int)p,
            p => (long[]?)[room.Phase != Phase.Waiting && room.Round.IsWon(p) ? 0 : Of(room, p)]),
    };
}
