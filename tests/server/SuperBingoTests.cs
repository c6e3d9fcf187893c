namespace Orb.Server.Tests;

public class SuperBingoTests
{
    [Fact]
    public async Task Rooms_wait_for_each_other_and_the_first_full_card_wins_the_jackpot_even_after_a_restart()
    {
        await using var server = await TestServer.Start(o => o with
        {
            Adjust = content =>
            {
                content.Shorten(sale: 60, ball: 100_000);
                content.Bots.People.Clear();
            },
        });
        var who = await server.CreateGuest("Anna");
        int room = await server.Server.Run(game => game.Rooms.First(r => r.Data.Name == "Hammock Bay").Port);
        using (var anna = await server.Enter(who, room))
        {
            server.Server.Command("experience 300");
            anna.Send(new CJoin());
            await Hurry(server, anna, m => m.MessageId == BingoProtocol.S_START_SHOPPING);
            anna.Send(new Msg.Int(BingoProtocol.C_BUY_CARDS, 1));
            await anna.Expect<SSetCard>();

            // Her round has to end first. Meanwhile the others wait.
            Assert.Equal("10 rooms, 9 ready.", server.Server.Command("superbingo"));
            Assert.False(((Msg.Bool)await anna.Expect(BingoProtocol.S_NEXT_ROUND_SB)).Value);
            server.Server.Command("win Anna bingo");
            await Hurry(server, anna, m => m.MessageId == BingoProtocol.S_WAIT_FOR_SUPERBINGO_ROUND);
            var waiting = await anna.Expect<SWaitingForRooms>();
            Assert.Equal((10, 10), (waiting.rooms!.Length, waiting.status!.Count(ready => ready)));
            anna.Send(new Msg(Protocol.C_LEAVE_GAME));
            anna.Send(new CJoin());
            Assert.Equal((16, 10_000 * Ledger.Coin),
                (await anna.Expect<SJoinSuccessful>()) is var seat ? (seat.state, seat.balanceSB) : default);

            anna.Seen.Clear();
            await Hurry(server, anna, m => m.MessageId == BingoProtocol.S_START_SHOPPING);
            Assert.True(anna.Seen.OfType<SRoundConfig>().Last().superBingoRound);
            Assert.EndsWith(",True,0,0", anna.Seen.OfType<SBingoRoomRoundTime>().First(m => m.port == room).settings);
            anna.Send(new Msg.Int(BingoProtocol.C_BUY_CARDS, 1));
            await anna.Expect<SSetCard>();
        }
        await server.Restart();
        using (var anna = await server.Enter(who, room))
        {
            anna.Send(new CJoin());
            Assert.True((await anna.Expect<SJoinSuccessful>()).superBingoRound);
            server.Server.Command("win Anna bingo");
            await Hurry(server, anna, m => m is SBingoRoundResult);
            Assert.InRange(anna.Seen.OfType<SBingoRoundResult>().Single().players!.Single(p => p.place == (int)Prize.Bingo).gainMoney,
                10_000 * Ledger.Coin, 11_000 * Ledger.Coin);
            Assert.True(
                await server.Server.Run(game => game.Rooms.Where(r => r.Rules.Price == 25).All(r => r.Jackpot < 3000 * Ledger.Coin)));
        }
    }

    static async Task Hurry(TestServer server, TestClient client, Predicate<Msg> until)
    {
        while (!client.Seen.Exists(until))
        {
            server.Server.Command("next Hammock");
            await client.Ping();
        }
    }
}
