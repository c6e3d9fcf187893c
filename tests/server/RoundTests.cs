using com.orbalt.common.nio.cmd.data;

namespace Orb.Server.Tests;

public class RoundTests
{
    const int ManualRoom = 7047, FreeCardsRoom = 7049, ConsolationRoom = 7051, AutomaticRoom = 7059, TurboRoom = 7068,
        SinglePrizeRoom = 7071, NinetyBallRoom = 7074;
    const long Coin = 10_000;

    /// <summary>A server with one room. A sale has begun, and its clock stands still.</summary>
    static async Task<(TestServer, TestClient)> Sit(int room, bool bots = false)
    {
        var server = await TestServer.Start(o => o with
        {
            Adjust = content =>
            {
                content.Rooms.RemoveAll(r => r.Port != room);
                content.Shorten(sale: 60, ball: 2500);
                if (room == FreeCardsRoom) content.Rooms[0] = content.Rooms[0] with { FreeCards = [4, 1] };
                if (!bots) content.Bots.People.Clear();
            },
        });
        var anna = await server.Enter("Anna");
        server.Server.Command("experience 300"); // opens automatic rooms
        await Sit(server, anna);
        return (server, anna);
    }

    static async Task Sit(TestServer server, TestClient anna)
    {
        anna.Send(new CJoin());
        await Hurry(server, anna, m => m.MessageId == BingoProtocol.S_START_SHOPPING);
        server.Server.Command("hold");
        anna.Seen.Clear();
    }

    /// <summary>Lets the room do one thing after the other until this has come.</summary>
    static async Task Hurry(TestServer server, TestClient client, Predicate<Msg> until)
    {
        while (!client.Seen.Exists(until))
        {
            server.Server.Command("next");
            await client.Ping();
        }
    }

    static async Task<List<TestCard>> Buy(TestClient client, int count)
    {
        client.Send(new Msg.Int(BingoProtocol.C_BUY_CARDS, count));
        await client.Expect<SPotBalance>();
        return [.. client.Seen.Select(TestCard.Of).OfType<TestCard>()];
    }

    /// <summary>Daubs whatever comes, until the round is over.</summary>
    static async Task<SBingoRoundResult> Play(TestServer server, TestClient client, List<TestCard> cards)
    {
        for (int seen = 0; ;)
        {
            await client.Ping();
            for (; seen < client.Seen.Count; seen++)
            {
                if (client.Seen[seen] is SBingoRoundResult result) return result;
                if (client.Seen[seen] is SBall ball) Daub(client, cards, ball.ball);
            }
            await client.Ping();
            if (!client.Seen.Any(m => m is SBingoRoundResult)) server.Server.Command("next");
        }
    }

    static void Daub(TestClient client, List<TestCard> cards, int number)
    {
        foreach (var card in cards)
            if (card.Find(number) is var (row, column))
                client.Send(new CScratch { cardId = card.Id, x = row, y = column });
    }

    static short[] Ids(IEnumerable<Msg> messages) => [.. messages.Select(m => m.MessageId)];

    [Theory]
    [InlineData(ManualRoom, new[] { 1, 2, 4, 8, 64, 128 })]
    [InlineData(TurboRoom, new[] { 1, 2, 4, 8, 64, 128 })]
    [InlineData(SinglePrizeRoom, new[] { 1 })]
    [InlineData(NinetyBallRoom, new[] { 2000, 2001, 2002 })]
    public async Task A_player_buys_daubs_and_wins(int room, int[] prizes)
    {
        var (server, anna) = await Sit(room);
        await using var _ = server;
        anna.Send(new Msg.Int(BingoProtocol.C_BUY_CARD, 3));
        await anna.Expect<SPotBalance>();
        var cards = await Buy(anna, 2);
        Assert.Equal([3, 0, 1], cards.Select(c => c.Id));
        long price = room is TurboRoom or SinglePrizeRoom ? 50 : 25, balance = anna.Seen.OfType<SUpdatePlayerRating>().Last().balance;
        Assert.Equal((5000 - 3 * price) * Coin, balance);

        var result = await Play(server, anna, cards);

        // Every prize went to her, and each was announced in the right order.
        Assert.Equal(prizes, result.players!.Select(p => (int)p.place).Order());
        Assert.All(result.players!, p => Assert.Equal("Anna", p.name));
        foreach (int prize in prizes)
        {
            int card = anna.Seen.FindIndex(m => m is SLotteryCard c && c.type == prize),
                winners = anna.Seen.FindIndex(m => m is SWinners w && w.type == prize);
            Assert.InRange(card, 0, winners - 1);
            Assert.Equal([Protocol.S_UPDATE_PLAYER_RATING, BingoProtocol.S_WINST], Ids(anna.Seen.Skip(winners + 1).Take(2)));
        }
        Assert.Equal(Protocol.S_PERSONAL_ROUND_RESULT, anna.Seen[anna.Seen.IndexOf(result) - 1].MessageId);
        Assert.Equal((3, true), (result.cards, result.money));
        Assert.Equal(balance + result.players!.Sum(p => p.gainMoney), anna.Seen.OfType<SUpdatePlayerRating>().Last().balance);
        Assert.Contains(anna.Seen, m => m is SAchievUnlocked first && first.aid!.Contains(0));
        anna.Seen.Clear();
        await Hurry(server, anna, m => m.MessageId == BingoProtocol.S_START_SHOPPING);
        // Whatever else goes on at the pier may be told in between.
        short[] announced = [402, 183, (short)(room == NinetyBallRoom ? 459 : 430), 404, 428, 401, 408];
        Assert.Equal(announced, Ids(anna.Seen).Where(announced.Contains));
    }

    [Fact]
    public async Task A_round_counts_what_was_lucky_about_it()
    {
        var (server, anna) = await Sit(ManualRoom);
        await using var _ = server;
        var cards = await Buy(anna, 1);
        server.Server.Command("balls 47 49 51 53 55 2 4 6 8 10");
        await Play(server, anna, cards);
        var changes = anna.Seen.OfType<SPersonalRoundResultMsg>().Single().statChanges!;
        Assert.Equal(1, changes[Protocol.STAT_BINGO_WON_BINGO_WITH_1_CARD]);
        Assert.All([
            Protocol.STAT_BINGO_FIVE_BALLS_IN_A_ROW_RED, Protocol.STAT_BINGO_FIVE_BALLS_IN_A_ROW_BLUE,
            Protocol.STAT_BINGO_FIVE_BALLS_IN_A_ROW_ODD, Protocol.STAT_BINGO_FIVE_BALLS_IN_A_ROW_EVEN
        ], id => Assert.True(changes.GetValueOrDefault(id) > 0));
    }

    [Fact]
    public async Task Only_drawn_numbers_of_own_cards_are_daubed()
    {
        var (server, anna) = await Sit(ManualRoom);
        await using var _ = server;
        var card = (await Buy(anna, 1)).Single();
        int number = card.Rows[1][2], other = card.Rows[3][4];
        server.Server.Command($"balls {number}");
        server.Server.Command("next"); // the sale ends
        server.Server.Command("next"); // a ball
        Assert.Equal(number, (await anna.Expect<SBall>()).ball);
        Assert.Equal((-1, -1, -2), Place(await anna.Expect<SUpdateCard>()));
        anna.Seen.Clear();
        foreach (var (id, x, y) in new[]
            {
                (card.Id, 3, 4), (card.Id + 1, 1, 2), (card.Id, 1, 7), (card.Id, -1, 12), (card.Id, 2, 2), (card.Id, int.MaxValue, 2),
                (card.Id, 1, 2), (card.Id, 1, 2)
            })
            anna.Send(new CScratch { cardId = id, x = x, y = y });
        await anna.Ping();
        Assert.Equal([(1, 2, 3), (-1, -1, -1)], anna.Seen.OfType<SUpdateCard>().Select(Place));
        Assert.Equal(0, card.Rows[2][2]);

        // The sale is over.
        anna.Send(new Msg.Int(BingoProtocol.C_BUY_CARDS, 1));
        await anna.Expect(BingoProtocol.S_BUY_CARD_FAILED);
        Assert.NotEqual(other, number);
    }

    static (int, int, int) Place(SUpdateCard m) => (m.x, m.y, m.rest);

    [Fact]
    public async Task Cards_that_lack_little_shine()
    {
        var (server, anna) = await Sit(AutomaticRoom);
        await using var _ = server;
        await Buy(anna, 1);
        server.Server.Command("next");
        server.Server.Command("win Anna pattern 2");
        await Hurry(server, anna, m => m is SHighlightPattern shining && shining.pattern!.Contains('0'));
        server.Server.Command("win Anna pattern");
        await Hurry(server, anna, m => m is SWinners { type: 2 });
        await Hurry(server, anna, m => m is SHighlightPattern shining && !shining.pattern!.Contains('0'));
        // No number waits to be daubed, but more are needed for the next prize.
        List<int> needed = [.. anna.Seen.OfType<SUpdateCard>().Where(m => m.x < 0).Select(m => m.rest)];
        Assert.NotEmpty(needed);
        Assert.All(needed, rest => Assert.True(rest > 0));
        await Hurry(server, anna, m => m is SBingoRoundResult);
        Assert.Equal(6, anna.Seen.OfType<SBingoRoundResult>().Single().players!.Count);
    }

    [Fact]
    public async Task Vouchers_go_before_coins_and_each_pack_brings_a_free_card()
    {
        var (server, anna) = await Sit(FreeCardsRoom);
        await using var _ = server;
        server.Server.Command("voucher 25 3");
        Assert.Equal([0, 1, 2, 3, 8], (await Buy(anna, 4)).Select(c => c.Id));
        Assert.Equal((5000 - 25) * Coin, anna.Seen.OfType<SUpdatePlayerRating>().Last().balance);
        Assert.Equal(0, anna.Seen.OfType<SUpdateVouchers>().Last().amount);
        Assert.True(anna.Seen.FindIndex(m => m is SUpdateVouchers { amount: 0 }) < anna.Seen.FindIndex(m => m is SSetCard));

        // Far too many, and one place that will be free: the sale gives what is left.
        anna.Seen.Clear();
        anna.Send(new Msg.Int(BingoProtocol.C_BUY_CARD, 9));
        await anna.Expect<SPotBalance>();
        Assert.Equal([4, 5, 6, 7, 9], (await Buy(anna, int.MaxValue)).Select(c => c.Id));
        anna.Send(new Msg.Int(BingoProtocol.C_BUY_CARDS, 1));
        anna.Send(new Msg.Int(BingoProtocol.C_BUY_CARDS, -1));
        await anna.Ping();
        Assert.Equal(5, anna.Seen.OfType<SSetCard>().Count());

        // Too few players: everything comes back.
        server.Server.Command("alone");
        server.Server.Command("next");
        await anna.Expect(BingoProtocol.S_WAIT_FOR_PLAYERS);
        await anna.Ping();
        Assert.Equal(5000 * Coin, await server.Server.Run(game => game.Players.Values.Single().Balance(Unit.Coins)));
        Assert.Equal(3, anna.Seen.OfType<SUpdateVouchers>().Last(m => m.type == VoucherType.stake_all).amount);
    }

    [Fact]
    public async Task Cards_are_bought_again_by_themselves_until_the_coins_are_gone()
    {
        var (server, anna) = await Sit(ManualRoom);
        await using var _ = server;
        await Buy(anna, 5);
        anna.Send(new Msg.Bool(BingoProtocol.C_AUTOBUY, true));
        await anna.Ping();
        long coins = await server.Server.Run(game => game.Players.Values.Single().Balance(Unit.Coins) / Coin);
        server.Server.Command($"coins -{coins - 120}");
        await Hurry(server, anna, m => m is Msg.Int { MessageId: BingoProtocol.S_AUTOBOUGHT, Value: 4 });
        server.Server.Command($"coins -{await server.Server.Run(game => game.Players.Values.Single().Balance(Unit.Coins) / Coin)}");
        anna.Send(new Msg.Int(BingoProtocol.C_BUY_CARDS, 4));
        Assert.Equal(4, ((Msg.Int)await anna.Expect(BingoProtocol.S_NOT_ENOUGH_PLAYMONEY)).Value);
        await Hurry(server, anna, m => m.MessageId == BingoProtocol.S_RESET_AUTOBUY);
    }

    [Theory, InlineData(false), InlineData(true)]
    public async Task Nobody_buys_on_by_himself_who_has_daubed_nothing_for_two_rounds(bool here)
    {
        var (server, anna) = await Sit(ManualRoom);
        await using var _ = server;
        var cards = await Buy(anna, 1);
        anna.Send(new Msg.Bool(BingoProtocol.C_AUTOBUY, true));
        if (here) await Play(server, anna, cards);
        for (int round = 0; round < 2; round++)
        {
            await Hurry(server, anna, m => m.MessageId is BingoProtocol.S_AUTOBOUGHT or BingoProtocol.S_RESET_AUTOBUY);
            Assert.Equal(round == 0 || here, anna.Seen.RemoveAll(m => m.MessageId == BingoProtocol.S_AUTOBOUGHT) > 0);
        }
    }

    [Fact]
    public async Task A_consolation_follows_the_full_card()
    {
        var (server, anna) = await Sit(ConsolationRoom, bots: true);
        await using var _ = server;
        var cards = await Buy(anna, 1);
        var result = await Play(server, anna, cards);
        Assert.Contains(result.players!, p => p.place == 32);
        int bingo = anna.Seen.FindIndex(m => m is SWinners { type: 1 }),
            announced = anna.Seen.FindIndex(m => m is SExtraBingoRound { delay: 1, balance: > 0 });
        int begun = anna.Seen.FindIndex(m => m.MessageId == BingoProtocol.S_EXTRA_BINGO_ROUND_2),
            consolation = anna.Seen.FindIndex(m => m is SWinners { type: 32 });
        Assert.True(0 < bingo && bingo < announced && announced < begun && begun < consolation);
        Assert.DoesNotContain(anna.Seen[bingo..begun], m => m is SBall);
        Assert.Contains(anna.Seen[begun..consolation], m => m is SBall);
    }

    [Fact]
    public async Task Whoever_leaves_an_automatic_room_is_paid_all_the_same()
    {
        var (server, anna) = await Sit(AutomaticRoom);
        await using var _ = server;
        await Buy(anna, 1);
        anna.Send(new Msg(Protocol.C_LEAVE_GAME));
        await anna.Ping();
        await Hurry(server, anna, m => m is SUpdatePlayerRating { balance: > 5000 * Coin });
        Assert.DoesNotContain(anna.Seen, m => m is SBall or SWinners);
    }

    [Fact]
    public async Task Savings_are_kept_apart()
    {
        await using var server = await TestServer.Start();
        using var anna = await server.Enter("Anna");
        Assert.Contains(anna.Seen, m => m is Msg.LongM { MessageId: Protocol.S_SAVINGS_BALANCE, Value: 0 });
        foreach (var (wanted, inPlay) in new[] { (1000 * Coin, 1000 * Coin), (-5, 0), (long.MaxValue, 5000 * Coin) })
        {
            anna.Send(new Msg.LongM(Protocol.C_SET_PLAY_BALANCE, wanted));
            Assert.Equal(inPlay, (await anna.Expect<SUpdatePlayerRating>()).balance);
            Assert.Equal(5000 * Coin - inPlay, ((Msg.LongM)await anna.Expect(Protocol.S_SAVINGS_BALANCE)).Value);
        }
    }
}

/// <summary>A player's card, as a client knows it.</summary>
sealed record TestCard(int Id, int[][] Rows)
{
    public static TestCard? Of(Msg msg) => msg switch
    {
        SSetCard m => new(m.id, [.. m.data!.Select(r => r!)]),
        SNinetyBallSetCard m => new(m.cardId, [.. m.data!.Select(n => (int)n).Chunk(9)]),
        _ => null,
    };

    public (int Row, int Column)? Find(int number)
    {
        for (int row = 0; row < Rows.Length; row++)
            if (Array.IndexOf(Rows[row], number) is >= 0 and var column)
                return (row, column);
        return null;
    }
}
