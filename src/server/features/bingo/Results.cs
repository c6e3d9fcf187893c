namespace Orb.Server;

/// <summary>The end of a round: experience, statistics, and who won what.</summary>
public sealed class Results(Game game) : Feature(game)
{
    /// <summary>Experience for a round, for each prize and for a full card.</summary>
    const int ForPlaying = 10, ForPrize = 20, ForFullCard = 60;

    /// <summary>Seconds in which the server's own players decide about the next round; one in so many leaves.</summary>
    const int Thinking = 5, Leaving = 8;

    static readonly Dictionary<Prize, int> statistics = new()
    {
        [Prize.Row] = Protocol.STAT_BINGO_NUMBER_OF_HLINE, [Prize.Column] = Protocol.STAT_BINGO_NUMBER_OF_VLINE,
        [Prize.DiagonalDown] = Protocol.STAT_BINGO_NUMBER_OF_DLINE, [Prize.DiagonalUp] = Protocol.STAT_BINGO_NUMBER_OF_DLINE,
        [Prize.Pattern] = Protocol.STAT_BINGO_NUMBER_OF_PATTERN, [Prize.Bingo] = Protocol.STAT_BINGO_NUMBER_OF_BINGO,
        [Prize.Consolation] = Protocol.STAT_BINGO_NUMBER_OF_EXTRA_BINGO, [Prize.Line1] = Protocol.STAT_BINGO_90_BALL_1_LINE,
        [Prize.Line2] = Protocol.STAT_BINGO_90_BALL_2_LINES, [Prize.Line3] = Protocol.STAT_BINGO_90_BALL_3_LINES,
    };

    /// <summary>Full cards count by how many the winner had: up to this many.</summary>
    static readonly (int Cards, int Statistic)[] byCards =
    [
        (1, Protocol.STAT_BINGO_WON_BINGO_WITH_1_CARD), (3, Protocol.STAT_BINGO_WON_BINGO_WITH_3_CARD),
        (6, Protocol.STAT_BINGO_WON_BINGO_WITH_6_CARD), (10, Protocol.STAT_BINGO_WON_BINGO_WITH_10_CARD),
        (int.MaxValue, Protocol.STAT_BINGO_WON_BINGO_WITH_15_CARD),
    ];

    public void Tell(Round round, int nextRoundIn)
    {
        var room = round.Room;
        int seconds = round.Drawn * room.Rules.BallTime / 1000;
        var personal = round.Hands.Values.ToDictionary(h => h.Account.Id, h => Book(round, h, seconds));
        Game.Feature<KeptRounds>().Forget(round);

        var players = Winners(round);
        List<SBingoRoundResult.EntryExtras> extras =
        [
            .. players.DistinctBy(p => p.name).Select(p => new SBingoRoundResult.EntryExtras
                { name = p.name, statusMsg = p.statusMsg ?? "" })
        ];
        foreach (var player in room.Players.Where(p => p.Joined))
        {
            var hand = round.Hands.GetValueOrDefault(player.Id);
            player.Send(personal.GetValueOrDefault(player.Id) ?? new SPersonalRoundResultMsg { place = -1, statChanges = [], drop = [] });
            player.Send(new SBingoRoundResult
            {
                roundId = round.Id, money = true, players = players, pot = room.Prizes.Sum(p => Pots.Of(room, p)), roundTime = seconds,
                nextRoundDelay = nextRoundIn,
                balls = (sbyte)round.Drawn, totalPlayers = (short)(round.Hands.Count + round.Bots.Count),
                cards = (short)(hand?.Cards.Count ?? 0),
                scratched = hand?.Cards.Values.Sum(c => System.Numerics.BitOperations.PopCount((uint)c.Daubed)) ?? 0, playerExtras = extras,
            });
        }
        Vote(round);
        foreach (var hand in round.Hands.Values)
        {
            Game.Feature<Missions>().Count(hand.Account, MissionCount.Round, price: room.Rules.Price);
            if (Game.Players.GetValueOrDefault(hand.Account.Id) is { } player) Game.Feature<PlayerList>().TellBalances(player);
            Game.Feature<Achievements>().Check(hand.Account);
        }
    }

    /// <summary>Those who have played tell whether they stay for the next round.</summary>
    void Vote(Round round)
    {
        foreach (var (bot, _, _) in round.Bots)
            Game.Thread.After(TimeSpan.FromSeconds(1 + Random.Shared.NextDouble() * Thinking), () =>
            {
                var vote = new SNextRound { name = bot.Name, want = Random.Shared.Next(Leaving) > 0 };
                foreach (var player in round.Room.Players.Where(p => p.Joined)) player.Send(vote);
            });
    }

    static bool HasFullCard(List<Prize> won) => won.Any(p => p is Prize.Bingo or Prize.Line3);

    /// <summary>What a round with these prizes brings.</summary>
    internal static int Experience(List<Prize> won) => ForPlaying + won.Count * ForPrize + (HasFullCard(won) ? ForFullCard : 0);

    SPersonalRoundResultMsg Book(Round round, Hand hand, int seconds)
    {
        var account = hand.Account;
        var won = round.Wins.Where(w => w.Winners.Any(x => x.Id == account.Id)).Select(w => w.Prize).ToList();
        var changes = new Dictionary<int, int>
        {
            [Protocol.STAT_PLAYED_ROUNDS] = 1, [Protocol.STAT_PLAYED_TIME] = seconds,
            [won.Count > 0 ? Protocol.STAT_WON_ROUNDS : Protocol.STAT_LOST_ROUNDS] = 1
        };
        foreach (var prize in won) changes[statistics[prize]] = changes.GetValueOrDefault(statistics[prize]) + 1;
        if (round.Wins.Any(w => w.Prize == Prize.Bingo && w.Winners.Count > 1) && won.Contains(Prize.Bingo))
            changes[Protocol.STAT_BINGO_NUMBER_OF_SHARED_BINGO] = 1;
        if (won.Contains(Prize.Bingo))
        {
            changes[byCards.First(b => hand.Cards.Count <= b.Cards).Statistic] = 1;
            if (round.Super) changes[Protocol.STAT_BINGO_NUMBER_OF_SUPER_BINGO] = 1;
        }
        foreach (var (statistic, count) in LuckyBalls.Count(round.Balls.AsSpan(0, round.Drawn), hand.Cards.Values))
            changes[statistic] = count;
        int streak = (int)Ledger.Statistic(account, Protocol.STAT_STREAKS),
            longest = (int)Ledger.Statistic(account, Protocol.STAT_MAX_STREAKS);
        changes[Protocol.STAT_STREAKS] = won.Count > 0 ? 1 : -streak;
        changes[Protocol.STAT_MAX_STREAKS] = won.Count > 0 && streak == longest ? 1 : 0;
        int players = round.Hands.Count + round.Bots.Count;
        int most = (int)Ledger.Statistic(account, Protocol.STAT_BINGO_MAX_PLAYERS_IN_GAME);
        if (players > most) changes[Protocol.STAT_BINGO_MAX_PLAYERS_IN_GAME] = players - most;
        bool full = HasFullCard(won);
        int experience = Experience(won);
        long power = 0;
        Ledger.Book(account, "round:" + round.Id, [(Unit.Experience, experience)], () =>
        {
            foreach (var (id, by) in changes) Ledger.SetStatistic(account, id, Ledger.Statistic(account, id) + by);
            Game.Feature<PlayedGames>().Add(round, hand);
            power = Game.Feature<BoardGame>().Earn(account, hand.Cards.Count, round.Room.Rules.Price);
        });
        Game.Feature<BoardGame>().TellPower(account, power);
        return new SPersonalRoundResultMsg
        {
            gainExp = experience, bonuses = full ? Protocol.EXP_BONUS_BINGO_FULL_CARD : 0, place = won.Count > 0 ? (int)won.Min() : -1,
            statChanges = changes.Append(new(Protocol.STAT_EXPERIENCE, experience)).Where(c => c.Value != 0).ToDictionary(), drop = [],
        };
    }

    /// <summary>One entry for each prize and winner.</summary>
    List<SRoundResult.Entry> Winners(Round round) =>
    [
        .. round.Wins.SelectMany(win => win.Winners.Select(winner =>
        {
            var about = ((Occupant?)Game.Players.GetValueOrDefault(winner.Id) ?? Game.Feature<Bots>().Find(winner.Id))?.Describe();
            return new SRoundResult.Entry
            {
                place = (short)win.Prize, name = winner.Name, gainMoney = winner.Coins, left = !round.Room.Occupants.ContainsKey(winner.Id),
                clanId = about?.clanId ?? -1, clanName = about?.clanName, clanAvatarId = about?.clanAvatarId ?? -1, exp = about?.exp ?? 0,
                levelProgressionSegment = Levels.Segment, vip = about?.vip ?? false, svip = about?.svip ?? false,
                admin = about?.admin ?? false,
                icon = about?.icon, statusMsg = about?.personalStatusMsg, activeGameItems = about?.activeGameItems ?? [],
            };
        }))
    ];
}
