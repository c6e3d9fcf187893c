namespace Orb.Server;

/// <summary>Gives out the prizes of a round: to whoever has one first, and to all who have it then.</summary>
public sealed class Prizes(Game game) : Feature(game)
{
    /// <summary>Coins won since the server began, by account.</summary>
    readonly Dictionary<int, long> winnings = [];

    /// <summary>Somebody may have won. The rooms' own players claim only when it is their turn, or when a player does.</summary>
    public void Award(Round round, bool bots)
    {
        foreach (var prize in round.Open.ToList())
        {
            var players = PlayersWith(round, prize);
            if (players.Count > 0 || bots) Give(round, prize, players, [.. round.BotsWith(prize)]);
        }
        Game.Feature<Rounds>().AfterPrizes(round.Room);
    }

    static List<(Hand Hand, int[] Cards)> PlayersWith(Round round, Prize prize) =>
    [
        .. round.Hands.Values
            .Select(h => (Hand: h,
                Cards: h.Cards
                    .Where(c => c.Value.Missing(prize, round.PatternBits) == 0
                        && !(prize == Prize.Consolation && round.HasWonBingo(h, c.Key))).Select(c => c.Key).ToArray()))
            .Where(w => w.Cards.Length > 0)
    ];

    void Give(Round round, Prize prize, List<(Hand Hand, int[] Cards)> players, List<Bot> botCards)
    {
        int cards = players.Sum(p => p.Cards.Length) + botCards.Count;
        if (cards == 0) return;
        long each = Math.Max(1, Pots.Of(round.Room, prize) / Ledger.Coin / cards) * Ledger.Coin;
        var win = new Win(prize, round.Drawn,
        [
            .. players.Select(p => new Winner(p.Hand.Account.Id, p.Hand.Account.Name, p.Cards, p.Cards.Length, each * p.Cards.Length)),
            .. botCards.GroupBy(b => b).Select(b => new Winner(b.Key.Id, b.Key.Name, [], b.Count(), each * b.Count())),
        ]);
        long jackpot = prize == Prize.Bingo ? Jackpots.AtStake(round) : 0;
        if (round.Hands.Count > 0)
            Db.Transaction(() =>
            {
                foreach (var (hand, _) in players)
                    Ledger.Book(hand.Account, $"prize:{round.Id}:{(int)prize}",
                        [(Unit.Coins, win.Winners.First(w => w.Id == hand.Account.Id).Coins)]);
                Game.Feature<KeptRounds>().Keep(round, win);
                if (jackpot > 0) Game.Feature<Jackpots>().KeepNext(round.Room);
            });
        else if (jackpot > 0) Game.Feature<Jackpots>().KeepNext(round.Room);
        // Not before it is written down: a pot that was emptied in vain would be gone.
        if (jackpot > 0) Game.Feature<Jackpots>().ShowNext(round.Room);
        round.JackpotWon += jackpot;
        round.Wins.Add(win);
        if (jackpot > 0) Game.Feature<SuperBingo>().Won(round.Room, jackpot, win.Winners.Select(w => w.Name));
        foreach (var bot in botCards.Distinct()) bot.Won += win.Winners.First(w => w.Id == bot.Id).Coins;
        Tell(round, win);
        if (prize == Prize.Bingo)
            foreach (var winner in win.Winners)
                Game.Feature<BotFriends>().Won(winner.Id);
        foreach (var (hand, _) in players) Game.Feature<Missions>().CountPrize(hand.Account, prize, round.Room.Rules.Price);
    }

    /// <summary>Adds to what the player has won, and tells him, if he is still there.</summary>
    public void Count(int account, long coins, Room room)
    {
        long sum = winnings[account] = winnings.GetValueOrDefault(account) + coins;
        if (Game.Players.GetValueOrDefault(account) is { } player && player.Room == room)
            player.Send(new Msg.LongM(BingoProtocol.S_WINST, sum));
    }

    /// <summary>Whoever comes back goes on from there.</summary>
    public void TellSum(Player player)
    {
        if (winnings.TryGetValue(player.Id, out long sum)) player.Send(new Msg.LongM(BingoProtocol.S_WINST, sum));
    }

    public SWinners Describe(Round round, Win win) => new()
    {
        type = (short)win.Prize, ball = (sbyte)round.Balls[win.Drawn - 1],
        winners =
        [
            .. win.Winners.Select(w => (Winner: w, Clan: Game.Feature<Crews>().SignOf(w.Id))).Select(w => new SWinners.Winner
            {
                name = w.Winner.Name, winst = w.Winner.Coins, numOfCards = (sbyte)w.Winner.Count, clanId = w.Clan?.Id ?? -1,
                clanName = w.Clan?.Name, clanAvatarId = w.Clan?.Badge ?? -1,
            })
        ],
    };

    void Tell(Round round, Win win)
    {
        var room = round.Room;
        var own = win.Winners.Where(w => w.Cards.Length > 0).ToList();
        foreach (var winner in own)
            if (round.PlayerAtTable(winner.Id) is { } player)
                foreach (int card in winner.Cards)
                    player.Send(new SLotteryCard { id = (sbyte)card, type = (int)win.Prize });
        room.SendToTable(Describe(round, win));
        foreach (var winner in own)
        {
            if (Game.Players.GetValueOrDefault(winner.Id) is { } player) Game.Feature<PlayerList>().TellBalances(player);
            Count(winner.Id, winner.Coins, room);
        }
        foreach (var bot in win.Winners.Select(w => Game.Feature<Bots>().Find(w.Id)))
            if (bot?.Room == room)
                Game.Feature<PlayerList>().TellBalances(bot);
        Game.Feature<Daubing>().TellWhatIsMissing(round, win.Prize);
    }
}
