using com.orbalt.bingo.nio.cmd.data;

namespace Orb.Server;

/// <summary>Bets on the first ball of a round, one for each player who has a card. Who has named it gets many times his stake.</summary>
public sealed class Bets(Game game) : Feature(game)
{
    const sbyte FirstBall = 1;

    public override string Tables => """
        CREATE TABLE IF NOT EXISTS bets (
            round INTEGER NOT NULL REFERENCES bingo_rounds (id) ON DELETE CASCADE, account INTEGER NOT NULL REFERENCES accounts (id), number INTEGER NOT NULL, stake INTEGER NOT NULL,
            PRIMARY KEY (round, account)) WITHOUT ROWID
        """;

    public override void Register(Answers on)
    {
        on.Player<CBingoBetMakeBet>(BingoProtocol.C_BINGO_BET_MAKE_BET, Make);
        on.Refusal(BingoProtocol.C_BINGO_BET_MAKE_BET, (from, _) => from.Send(new Msg(BingoProtocol.S_BINGO_BET_BETTING_CLOSED)));
    }

    bool IsOffered => Content.Parameters["ENABLE_BINGO_BET"] == "true";

    public BingoBetConfig? Offer(Room room) =>
        IsOffered ? new() { bets = [new() { type = FirstBall, bets = [room.CardPrice], winnings = [room.CardPrice * Return(room)] }] } : null;

    int Return(Room room) => Content.Rules.FirstBall[room.Balls];

    void Make(Player player, CBingoBetMakeBet m)
    {
        short answer = Check(player, m);
        if (answer != BingoProtocol.S_BINGO_BET_BET_ACCEPTED)
        {
            player.Send(new Msg(answer));
            return;
        }
        Game.Feature<PlayerList>().TellBalances(player);
        Show(player);
    }

    /// <summary>The number of the answer. An accepted bet is booked.</summary>
    short Check(Player player, CBingoBetMakeBet m)
    {
        var room = player.Room!;
        if (!IsOffered || !Game.Feature<Levels>().Opens(player.Account, "BINGO_BET_UNLOCK_LEVEL")) return BingoProtocol.S_BINGO_BET_BETTING_DISABLED;
        if (!player.Joined || room.Phase != Phase.Buying) return BingoProtocol.S_BINGO_BET_BETTING_CLOSED;
        if (m.type != FirstBall) return BingoProtocol.S_BINGO_BET_UNKNOWN_BET_TYPE;
        if (m.stake != room.CardPrice || m.value < 1 || m.value > room.Balls) return BingoProtocol.S_BINGO_BET_WRONG_BET;
        if (!room.Round.Hands.ContainsKey(player.Id)) return BingoProtocol.S_BINGO_BET_NEED_TO_BUY_CARD;
        return Ledger.Book(player.Account, $"bet:{room.Round.Id}", [(Unit.Coins, -m.stake)],
                () => Db.Run("INSERT INTO bets VALUES (@0, @1, @2, @3)", room.Round.Id, player.Id, m.value, m.stake)) switch
        {
            Booked.Done => BingoProtocol.S_BINGO_BET_BET_ACCEPTED,
            Booked.Before => BingoProtocol.S_BINGO_BET_ALREADY_BETTED,
            _ => BingoProtocol.S_BINGO_BET_NOT_ENOUGH_MONEY,
        };
    }

    sealed record Bet(int Account, int Number, long Stake);

    List<Bet> Of(Round round) => Db.Rows("SELECT account, number, stake FROM bets WHERE round = @0",
        r => new Bet(r.GetInt32(0), r.GetInt32(1), r.GetInt64(2)), round.Id);

    /// <summary>What the player has bet in this round, also when he comes back to it.</summary>
    public void Show(Player player)
    {
        var round = player.Room!.Round;
        if (round.Drawn > 0 || !round.Hands.ContainsKey(player.Id) || Of(round).Find(b => b.Account == player.Id) is not { } bet) return;
        player.Send(new SBingoBetBetAccepted { type = FirstBall, stake = bet.Stake, value = (sbyte)bet.Number });
    }

    /// <summary>The first ball has come. A restarted server may catch up on it with a later one.</summary>
    public void Settle(Round round)
    {
        if (round.BetsSettled) return;
        var bets = Of(round);
        int ball = round.Balls[0];
        var winners = bets.Where(b => b.Number == ball).Select(b => (Account: Accounts.Find(b.Account)!, Coins: b.Stake * Return(round.Room))).ToList();
        if (bets.Count > 0)
            Db.Transaction(() =>
            {
                foreach (var (account, coins) in winners) Ledger.Book(account, $"bet-won:{round.Id}", [(Unit.Coins, coins)]);
                Db.Run("DELETE FROM bets WHERE round = @0", round.Id);
            });
        round.BetsSettled = true;
        // Balances follow when the clients have shown the win, and ask.
        round.Room.SendToTable(new SBingoBetWinners
        {
            type = FirstBall, ball = (sbyte)ball,
            winners =
            [
                .. winners.Select(w => (w.Account.Id, w.Account.Name, w.Coins)).Concat(Guessed(round, ball))
                    .Select(w => (Winner: w, Clan: Game.Feature<Crews>().SignOf(w.Id))).Select(w => new SBingoBetWinners.Winner
                    {
                        name = w.Winner.Name, winnings = w.Winner.Coins, clanId = w.Clan?.Id ?? -1, clanName = w.Clan?.Name,
                        clanAvatarId = w.Clan?.Badge ?? -1,
                    })
            ],
        });
        foreach (var (account, coins) in winners) Game.Feature<Prizes>().Count(account.Id, coins, round.Room);
    }

    /// <summary>The rooms' own players bet as well.</summary>
    IEnumerable<(int Id, string Name, long Coins)> Guessed(Round round, int ball) =>
        round.Bots.Where(b => new Random(unchecked((int)round.Id * 31 + b.Bot.Id)).Next(round.Balls.Length * 2) + 1 == ball)
            .Select(b => (b.Bot.Id, b.Bot.Name, round.Room.CardPrice * Return(round.Room)));

    /// <summary>The round doesn't take place. It belongs to the booking that gives the cards' price back.</summary>
    public void PayBack(long round)
    {
        foreach (var (account, stake) in Db.Rows("SELECT account, stake FROM bets WHERE round = @0", r => (r.GetInt32(0), r.GetInt64(1)),
            round))
            Ledger.Book(Accounts.Find(account)!, $"bet-off:{round}", [(Unit.Coins, stake)]);
        Db.Run("DELETE FROM bets WHERE round = @0", round);
    }
}
