namespace Orb.Server;

/// <summary>A player can put coins aside, out of reach of the card sale.</summary>
public sealed class Savings(Game game) : Feature(game)
{
    public override void Register(Answers on) => on.Player<Msg.LongM>(Protocol.C_SET_PLAY_BALANCE, Divide);

    public override void Loaded(Player player) => Tell(player);

    /// <summary>The player says how much stays in play.</summary>
    void Divide(Player player, Msg.LongM m)
    {
        long coins = player.Balance(Unit.Coins), savings = player.Balance(Unit.Savings);
        long more = Math.Clamp(m.Value, 0, coins + savings) - coins;
        if (more != 0) Ledger.Book(player.Account, "savings:" + Guid.NewGuid(), [(Unit.Coins, more), (Unit.Savings, -more)]);
        Game.Feature<PlayerList>().TellBalances(player);
        Tell(player);
    }

    static void Tell(Player player) => player.Send(new Msg.LongM(Protocol.S_SAVINGS_BALANCE, player.Balance(Unit.Savings)));
}
