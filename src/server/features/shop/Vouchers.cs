namespace Orb.Server;

/// <summary>
/// Bingo cards that a player needn't pay for: this many for each card price, for all rooms or for those of one way to daub.
/// </summary>
public sealed class Vouchers(Game game) : Feature(game)
{
    public override string Tables => """
        CREATE TABLE IF NOT EXISTS vouchers (
            account INTEGER NOT NULL REFERENCES accounts (id), type TEXT NOT NULL, price INTEGER NOT NULL, amount INTEGER NOT NULL CHECK (amount >= 0),
            PRIMARY KEY (account, type, price)) WITHOUT ROWID;
        """;

    public override void Loaded(Player player)
    {
        var held = Db.Rows("SELECT type, price, amount FROM vouchers WHERE account = @0",
                r => (Type: r.GetString(0), Price: r.GetInt64(1), Amount: r.GetInt32(2)), player.Id)
            .ToLookup(v => v.Type, v => KeyValuePair.Create(v.Price, v.Amount));
        Dictionary<long, int> Of(VoucherType type) => new(held[type.ToString()]);
        player.Send(new SVouchers
        { all = Of(VoucherType.stake_all), auto = Of(VoucherType.stake_auto), manual = Of(VoucherType.stake_manual) });
    }

    public bool HasAny(Account account)
        => Db.Value<long>("SELECT COUNT(*) FROM vouchers WHERE account = @0 AND amount > 0", account.Id) > 0;

    public int Amount(Account account, VoucherType type, long price) =>
        Db.Value<int>("SELECT amount FROM vouchers WHERE account = @0 AND type = @1 AND price = @2", account.Id, type.ToString(), price);

    /// <summary>
    /// Gives some, or takes them; with too few of them nothing changes. As a part of a booking it belongs to that. Tell the player
    /// afterwards.
    /// </summary>
    /// <param name="price">Of one card, in the unit of balances.</param>
    public bool Change(Account account, VoucherType type, long price, int by)
    {
        int amount = Amount(account, type, price) + by;
        if (amount < 0) return false;
        Db.Run("INSERT INTO vouchers VALUES (@0, @1, @2, @3) ON CONFLICT DO UPDATE SET amount = excluded.amount", account.Id,
            type.ToString(), price, amount);
        return true;
    }

    public void Tell(Player player, VoucherType type, long price) => player.Send(new SUpdateVouchers
    { type = type, value = price, amount = Amount(player.Account, type, price) });
}
