using System.Globalization;

namespace Orb.Server;

/// <summary>Which games a player has played lately, what they have cost and brought.</summary>
public sealed class PlayedGames(Game game) : Feature(game)
{
    const int BankCurrency = 2, KeptDays = 60, MostGames = 50, Pause = 15 * 60;

    /// <summary>Keys of their names.</summary>
    static readonly Dictionary<int, string> sideGames = new()
    {
        [1] = "LB_KENO_CLUB_MINI_TITLE", [2] = "LB_VIDEO_POKER_MINI_TITLE", [3] = "LB_MONEY_WHEEL_MINI_TITLE", [4] = "LB_HI_LOW_MINI_TITLE",
        [5] = "LB_BLACKJACK_MINI_TITLE", [6] = "LB_SLOTS_MINI_TITLE",
    };

    public override string Tables => """
        CREATE TABLE IF NOT EXISTS played_games (
            id INTEGER PRIMARY KEY, account INTEGER NOT NULL REFERENCES accounts (id), game INTEGER NOT NULL, port INTEGER NOT NULL,
            room TEXT NOT NULL, price INTEGER NOT NULL, cards INTEGER NOT NULL, won INTEGER NOT NULL, staked INTEGER NOT NULL, ended INTEGER NOT NULL);
        CREATE INDEX IF NOT EXISTS played_games_of_account ON played_games (account, ended)
        """;

    public override void Register(Answers on) => Game.Feature<Users>().Own(on.Get, "/users/{id:int}/games", Tell);

    /// <summary>Inside the booking of a round.</summary>
    public void Add(Round round, Hand hand)
    {
        var room = round.Room;
        Insert(hand.Account, Protocol.GAME_ID_BINGO, room.Port, room.Data.Name, room.CardPrice, hand.Cards.Count,
            round.Wins.SelectMany(w => w.Winners).Where(w => w.Id == hand.Account.Id).Sum(w => w.Coins),
            hand.Cards.Values.Count(c => c.Payment == Payment.Coins) * room.CardPrice);
    }

    /// <summary>Inside the booking of a stake or a win. What is played in one go counts as one game.</summary>
    public void Add(Account account, int sideGame, long stake, long win)
    {
        int same = Db.Run("""
            UPDATE played_games SET won = won + @2, staked = staked + @3, ended = @4
            WHERE id = (SELECT id FROM played_games WHERE account = @0 ORDER BY id DESC LIMIT 1) AND game = @1 AND ended > @5
            """, account.Id, sideGame, win, stake, Clock.Seconds, Clock.Seconds - Pause);
        if (same == 0) Insert(account, sideGame, 0, "", 0, 0, win, stake);
    }

    void Insert(Account account, int game, int port, string room, long price, int cards, long won, long staked)
    {
        Db.Run("DELETE FROM played_games WHERE account = @0 AND ended < @1", account.Id, Clock.Seconds - KeptDays * 86400L);
        Db.Run("INSERT INTO played_games (account, game, port, room, price, cards, won, staked, ended) VALUES (@0, @1, @2, @3, @4, @5, @6, @7, @8)",
            account.Id, game, port, room, price, cards, won, staked, Clock.Seconds);
    }

    Reply Tell(Account account, WebRequest request)
    {
        int limit = Math.Clamp(Number("limit", 10), 0, MostGames), days = Math.Clamp(Number("maxDays", KeptDays), 0, KeptDays);
        var texts = Content.TextsIn(Game.Feature<Users>().Language(account));
        var games = Number("currencyID", BankCurrency) != BankCurrency ? [] : Db.Rows("""
            SELECT id, game, port, room, price, cards, won, staked, ended FROM played_games
            WHERE account = @0 AND ended >= @1 ORDER BY ended DESC, id DESC LIMIT @2
            """, row =>
        {
            int game = row.GetInt32(1);
            bool bingo = game == Protocol.GAME_ID_BINGO;
            string name = bingo ? "Bingo" : texts.GetValueOrDefault(sideGames.GetValueOrDefault(game, ""), "Casino");
            long ended = row.GetInt64(8);
            return (object)new
            {
                sessionID = row.GetInt64(0),
                game = new { id = game, name },
                room = new { port = row.GetInt32(2), name = bingo ? row.GetString(3) : name, value = row.GetInt64(4) },
                date = new
                {
                    unix = ended,
                    formatted = DateTimeOffset.FromUnixTimeSeconds(ended).ToLocalTime().ToString("dd-MM HH:mm", CultureInfo.InvariantCulture),
                },
                bingoCards = row.GetInt32(5).ToString(), totalWinnings = row.GetInt64(6), playedStake = row.GetInt64(7),
            };
        }, account.Id, Clock.Seconds - days * 86400L, limit);
        return Reply.Json(new { games, pagination = new { previous = "", next = "" } });

        int Number(string name, int otherwise) => int.TryParse(request.Query(name), out int value) ? value : otherwise;
    }
}
