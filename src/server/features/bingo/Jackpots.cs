namespace Orb.Server;

/// <summary>One pot for all rooms of a price. It grows with the cards that are sold; once it is full, a super bingo plays for it.</summary>
public sealed class Jackpots(Game game) : Feature(game)
{
    /// <summary>Part of a card's price that goes into it, and of its limit with which a new one begins.</summary>
    const double Share = .05, Begin = .2;

    public override string Tables => "CREATE TABLE IF NOT EXISTS jackpots (price INTEGER PRIMARY KEY, coins INTEGER NOT NULL)";

    public override void Register(Answers on) => on.Console("jackpot", "jackpot PRICE: somebody wins the pot of the rooms with this price",
        words =>
            Game.Rooms.FirstOrDefault(r => r.Data.JackpotLimit > 0 && r.Rules.Price == int.Parse(words[0])) is { } room
                ? $"{Win(room) / Ledger.Coin} coins."
                : "There is none.");

    public override void Start()
    {
        var kept = Db.Rows("SELECT price, coins FROM jackpots", r => (Price: r.GetInt64(0), Coins: r.GetInt64(1)))
            .ToDictionary(p => p.Price, p => p.Coins);
        foreach (var room in Game.Rooms.Where(r => r.Data.JackpotLimit > 0))
            room.Jackpot = kept.TryGetValue(room.Rules.Price, out long coins) ? coins : First(room);
    }

    static long First(Room room) => (long)(Limit(room) * Begin);
    static long Limit(Room room) => room.Data.JackpotLimit * Ledger.Coin;

    public static bool IsFull(Room room) => room.Data.JackpotLimit > 0 && room.Jackpot >= Limit(room);

    /// <summary>What the full card of this round brings besides its own prize.</summary>
    public static long AtStake(Round round)
        => !round.Super ? 0 : round.IsWon(Prize.Bingo) ? round.JackpotWon : IsFull(round.Room) ? round.Room.Jackpot : 0;

    public void Fill(Room room) => Set(room, Limit(room));

    public void Grow(Room room, int cards)
    {
        if (room.Data.JackpotLimit > 0 && room.Jackpot < Limit(room))
            Set(room, Math.Min(Limit(room), room.Jackpot + (long)(cards * room.CardPrice * Share)));
    }

    /// <summary>What was in it. The next one begins.</summary>
    public long Win(Room room)
    {
        long won = room.Jackpot;
        Set(room, First(room));
        return won;
    }

    /// <summary>It belongs to the bookings of the winners.</summary>
    public void KeepNext(Room room) => Keep(room, First(room));
    public void ShowNext(Room room) => Show(room, First(room));

    void Set(Room room, long coins)
    {
        Keep(room, coins);
        Show(room, coins);
    }

    void Keep(Room room, long coins) =>
        Db.Run("INSERT INTO jackpots VALUES (@0, @1) ON CONFLICT DO UPDATE SET coins = excluded.coins", room.Rules.Price, coins);

    void Show(Room room, long coins)
    {
        foreach (var other in Game.Rooms.Where(r => r.Data.JackpotLimit > 0 && r.Rules.Price == room.Rules.Price))
        {
            other.Jackpot = coins;
            other.SendToTable(new Msg.LongM(BingoProtocol.S_SB_BALANCE, coins));
        }
    }
}
