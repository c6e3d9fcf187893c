using System.Reflection;
using System.Text.Json;

namespace Orb.Server;

/// <summary>The side games: who plays what, and their coins. Stakes and wins are on disk before anybody hears of them.</summary>
public sealed class SideGames : Feature
{
    readonly Dictionary<int, SideGame> games;
    readonly Dictionary<int, Visit> visits = [];

    public SideGames(Game game) : base(game) => games = Assembly.GetExecutingAssembly().GetTypes()
        .Where(t => t.IsSubclassOf(typeof(SideGame)) && !t.IsAbstract).Select(t => (SideGame)Activator.CreateInstance(t)!)
        .ToDictionary(g => g.Id);

    public Luck Luck { get; } = new();

    public override string Tables => """
        CREATE TABLE IF NOT EXISTS side_games (
            account INTEGER NOT NULL REFERENCES accounts (id), game INTEGER NOT NULL, state TEXT, due INTEGER NOT NULL, PRIMARY KEY (account, game)) WITHOUT ROWID
        """;

    public override void Register(Answers on)
    {
        on.Player<CCasinoStartGame>(Protocol.C_CASINO_START_GAME, Open);
        on.Player<CCasinoGameMsg>(Protocol.C_CASINO_GAME_MSG, (player, m) =>
        {
            if (m.msg is { } msg && visits.TryGetValue(player.Id, out var visit)) visit.Game.Answer(visit, msg);
        });
        on.NoRefusal(Protocol.C_CASINO_START_GAME);
        on.NoRefusal(Protocol.C_CASINO_GAME_MSG);
        on.Console("luck", "luck WHAT…: what chance brings next in the side games: cards such as 8h Ts Ac, or numbers from 0", words =>
        {
            if (words.All(w => int.TryParse(w, out _))) Luck.Bring(words.Select(int.Parse));
            else Luck.Bring([.. words.Select(PlayingCard.Parse)]);
            return "So be it.";
        });
    }

    /// <summary>The end of a session, or of the server, may have come before a win was handed out.</summary>
    public override void SignedIn(Player player)
    {
        foreach (int id in Db.Rows("SELECT game FROM side_games WHERE account = @0", r => r.GetInt32(0), player.Id))
            if (games.TryGetValue(id, out var game))
                game.Settle(new Visit(this, player.Account, game, null, 0));
        Pay(player.Account);
    }

    public override void Left(Player player)
    {
        if (visits.Remove(player.Id, out var visit)) visit.Game.Settle(new Visit(this, player.Account, visit.Game, null, visit.Machine));
        Pay(player.Account);
    }

    void Open(Player player, CCasinoStartGame m)
    {
        if (visits.Remove(player.Id, out var last)) last.Game.Settle(last);
        last?.Pay();
        if (!games.TryGetValue(m.gameId, out var game)) return;
        if (game.UnlockLevel(m.subGameId) is { } setting && !Game.Feature<Levels>().Opens(player.Account, setting)) return;
        var visit = visits[player.Id] = new Visit(this, player.Account, game, player, m.subGameId);
        game.Settle(visit);
        visit.Pay();
        game.Open(visit);
    }

    // ---- what is written down

    internal string? Load(Account account, int game)
        => Db.Value<string>("SELECT state FROM side_games WHERE account = @0 AND game = @1", account.Id, game);

    internal bool Book(Account account, int game, long stake, long win, object? state)
    {
        string? text = state == null ? null : JsonSerializer.Serialize(state);
        void Write()
        {
            Db.Run(
                "INSERT INTO side_games VALUES (@0, @1, @2, @3) ON CONFLICT DO UPDATE SET state = excluded.state, due = due + excluded.due",
                account.Id, game, text, win);
            if (stake > 0 || win > 0) Game.Feature<PlayedGames>().Add(account, game, stake, win);
        }
        if (stake == 0)
        {
            Write();
            return true;
        }
        if (Ledger.Book(account, $"side-game:{game}:{Guid.NewGuid():N}", [(Unit.Coins, -stake)], Write) != Booked.Done) return false;
        Game.Feature<Missions>().Count(account, MissionCount.Bet);
        return true;
    }

    internal bool Pay(Account account)
    {
        long due = Db.Value<long>("SELECT COALESCE(SUM(due), 0) FROM side_games WHERE account = @0", account.Id);
        return due > 0 && Ledger.Book(account, $"side-game-win:{Guid.NewGuid():N}", [(Unit.Coins, due)],
            () => Db.Run("UPDATE side_games SET due = 0 WHERE account = @0", account.Id)) == Booked.Done;
    }

    internal void Tell(Player player) => Game.Feature<PlayerList>().TellBalances(player);
    internal void After(double seconds, Action action) => Game.Thread.After(TimeSpan.FromSeconds(seconds), action);
}
