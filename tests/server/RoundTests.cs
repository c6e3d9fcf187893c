namespace Orb.Server.Tests;

public class RoundTests
{
    const int ManualRoom = 7047, FreeCardsRoom = 7049, ConsolationRoom = 7051, AutomaticRoom = 7059, NinetyBallRoom = 7074;

    /// <summary>A server with one room, whose rounds are short.</summary>
    static Task<TestServer> Start(int room, bool bots = false, int sale = 1, int ball = 10) => TestServer.Start(o => o with
    {
        Adjust = content =>
        {
            content.Rooms.RemoveAll(r => r.Port != room);
            content.Shorten(sale, ball);
            if (!bots) content.Bots.People.Clear();
        },
    });

    [Theory, InlineData(ManualRoom), InlineData(NinetyBallRoom)]
    public async Task A_player_buys_daubs_and_wins(int room)
    {
        await using var server = await Start(room);
        using var anna = await server.Enter("Anna");
        anna.Send(new CJoin());
        await anna.Expect(BingoProtocol.S_START_SHOPPING);
        anna.Send(new Msg.Int(BingoProtocol.C_BUY_CARD, 3));
        anna.Send(new Msg.Int(BingoProtocol.C_BUY_CARDS, 2));
        await anna.Expect(BingoProtocol.S_STOP_SHOPPING);

        var cards = anna.Seen.Select(TestCard.Of).OfType<TestCard>().ToList();
        Assert.Equal([3, 0, 1], cards.Select(c => c.Id));
        long balance = anna.Seen.OfType<SUpdatePlayerRating>().Last().balance;
        Assert.Equal((5000 - 3 * 25) * 10_000, balance);

        anna.Seen.Clear();
        while (await anna.Expect<Msg>(m => m is SBall or SBingoRoundResult) is SBall ball)
            foreach (var card in cards)
                if (card.Find(ball.ball) is var (row, column)) anna.Send(new CScratch { cardId = card.Id, x = row, y = column });

        // Every prize went to her, and each was announced in the right order.
        var result = anna.Seen.OfType<SBingoRoundResult>().Single();
        int[] prizes = room == ManualRoom ? [1, 2, 4, 8, 64, 128] : [2000, 2001, 2002];
        Assert.Equal(prizes, result.players!.Select(p => (int)p.place).Order());
        Assert.All(result.players!, p => Assert.Equal("Anna", p.name));
        foreach (int prize in prizes)
        {
            int card = anna.Seen.FindIndex(m => m is SLotteryCard c && c.type == prize), winners = anna.Seen.FindIndex(m => m is SWinners w && w.type == prize);
            Assert.InRange(card, 0, winners - 1);
            Assert.Equal([211, 416], anna.Seen.Skip(winners + 1).Take(2).Select(m => m.MessageId));
        }
        Assert.Equal(187, anna.Seen[anna.Seen.IndexOf(result) - 1].MessageId);
        Assert.Equal(3, result.cards);
        var last = await anna.Expect<SUpdatePlayerRating>();
        Assert.Equal(balance + result.players!.Sum(p => p.gainMoney), last.balance);
        Assert.True(last.experience > 0);
        Assert.Equal(1, ((Msg.Int)await anna.Expect(BingoProtocol.S_SHOPPING_WILL_START_IN)).Value);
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
            if (Array.IndexOf(Rows[row], number) is >= 0 and var column) return (row, column);
        return null;
    }
}
