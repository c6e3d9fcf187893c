namespace Orb.Server.Tests;

public class FullDiskTests
{
    [Fact]
    public async Task While_nothing_can_be_written_everybody_is_answered_and_rooms_go_on_afterwards()
    {
        await using var server = await TestServer.Start(o => o with { Adjust = c => c.Shorten(sale: 2, ball: 50, result: 1) });
        Task Full(bool full) => server.Server.Run(g => g.Db.Run("PRAGMA query_only = " + (full ? 1 : 0)));
        using var anna = await server.Enter("Anna");
        using var ben = await server.Connect();
        anna.Send(new CJoin());
        await anna.Expect<SJoinSuccessful>();
        await anna.Expect<Msg.Int>(m => m.MessageId == BingoProtocol.S_START_SHOPPING);
        anna.Send(new Msg.Int(BingoProtocol.C_BUY_CARDS, 1));
        await anna.Expect<SSetCard>();
        anna.Seen.Clear();

        await Full(true);
        anna.Send(new Msg.Int(BingoProtocol.C_BUY_CARDS, 1));
        await anna.Expect<Msg>(m => m.MessageId == BingoProtocol.S_BUY_CARD_FAILED);
        anna.Send(new CGuestRegister { newName = "Anna", email = "anna@example.org", password = "secret" });
        Assert.True((await anna.Expect<SGuestRegisterResult>()).retry);
        ben.Send(new CIngameLogin { login = "Nobody", password = "secret" });
        Assert.False((await ben.Expect<SIngameLoginResult>()).success);
        await Task.Delay(2500);
        Assert.Empty(anna.Seen.OfType<SBall>());

        await Full(false);
        await anna.Expect<SBingoRoundResult>();
        var balls = anna.Seen.OfType<SBall>().ToList();
        Assert.Equal(Enumerable.Range(1, balls.Count), balls.Select(b => (int)b.total));
        Assert.Equal(balls.Count, balls.Select(b => b.ball).Distinct().Count());
        await anna.Expect<Msg.Int>(m => m.MessageId == BingoProtocol.S_START_SHOPPING);
    }
}
