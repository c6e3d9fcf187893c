using System.Text.Json;

namespace Orb.Server;

/// <summary>
/// The rules of one side game. A class that derives from this one is found at the start. It keeps nothing itself:
/// what goes on lies in the visit, and on disk.
/// </summary>
public abstract class SideGame
{
    /// <summary>The stakes that players can choose.</summary>
    public static readonly long[] Bets = [1 * Ledger.Coin, 2 * Ledger.Coin, 5 * Ledger.Coin, 10 * Ledger.Coin, 50 * Ledger.Coin];

    public abstract int Id { get; }

    /// <summary>The setting with the level from which on there is this game.</summary>
    public virtual string? UnlockLevel(int machine) => null;

    /// <summary>The player opens the game: he gets its settings, and what he has left unfinished.</summary>
    public abstract void Open(Visit visit);

    public abstract void Answer(Visit visit, Msg msg);

    /// <summary>The player has gone, or opens a game again. What he could have taken is his; what he can go on with may stay.</summary>
    public virtual void Settle(Visit visit) { }

    /// <summary>What follows when a player asked for something that he can't have.</summary>
    public virtual void Refused(Visit visit) => Open(visit);

    protected static bool IsBet(long stake) => Array.IndexOf(Bets, stake) >= 0;
}

/// <summary>One player at one side game.</summary>
public sealed class Visit(SideGames games, Account account, SideGame game, Player? player, int machine)
{
    public SideGame Game => game;

    /// <summary>The slot machine.</summary>
    public int Machine => machine;
    public Player? Player => player;
    public Luck Luck => games.Luck;

    public void Send(Msg msg) => player?.Send(new SCasinoGameMsg { msg = msg });

    /// <summary>What the game has written down; it survives the end of the server.</summary>
    public T? Load<T>() where T : class => games.Load(account, game.Id) is { } text ? JsonSerializer.Deserialize<T>(text) : null;

    /// <summary>
    /// Takes a stake, and writes down what comes of it in the same step: the state of the game, and a win that waits for <see cref="Pay"/>.
    /// A player who can't pay is told, gets the settings again, and false is the answer.
    /// </summary>
    /// <param name="quiet">The player's balance is told later, by <see cref="Pay"/>.</param>
    public bool Book(long stake, long win, object? state, bool quiet = false)
    {
        if (games.Book(account, game.Id, stake, win, state))
        {
            if (stake > 0 && !quiet) Tell();
            return true;
        }
        Refuse();
        return false;
    }

    public void Keep(object? state, long win = 0) => Book(0, win, state);

    /// <summary>The player asked for what he can't have.</summary>
    public void Refuse()
    {
        Send(new Msg(CasinoProtocol.S_OPEN_WALLET));
        game.Refused(this);
    }

    /// <summary>Hands out the wins that wait.</summary>
    /// <param name="always">Tells the balance even if there were none.</param>
    public void Pay(bool always = false)
    {
        if (games.Pay(account) || always) Tell();
    }
    public void PayLater(double seconds) => games.After(seconds, () => Pay());

    void Tell()
    {
        if (player is { Connection.Player: not null }) games.Tell(player);
    }
}
