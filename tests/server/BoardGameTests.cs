namespace Orb.Server.Tests;

/// <summary>Power, place and prize of the board game: once each, whatever happens to client and server.</summary>
public class BoardGameTests
{
    static Task<TestServer> Start()
        => TestServer.Start(o => o with { Adjust = content => content.Levels.BoardGame = 1 });
    static SBoardGame Known(TestClient client) => client.Seen.OfType<SBoardGame>().Last();

    static async Task<SBoardGameMove> Throw(TestServer server, TestClient client, int a, int b)
    {
        server.Server.Command($"dice {a} {b}");
        client.Send(new CBoardGameMove());
        return await client.Expect<SBoardGameMove>();
    }

    static string Moves(SBoardGameMove answer)
        => string.Join(' ', answer.moves!.Select(m => $"{m.to}:{m.value}:{m.die1},{m.die2}"))
            + " = " + answer.dicePowerBalance;

    [Fact]
    public async Task Fields_act_within_one_throw_and_power_is_charged_once()
    {
        await using var server = await Start();
        using var client = await server.Enter("Anna");
        Assert.Equal("250 0 31",
            $"{Known(client).dicePowerBalance} {Known(client).mapPosition} {Known(client).map!.lastTileIndex}");
        var power = await Throw(server, client, 1, 2);
        Assert.Equal("3:50:1,2 = 200", Moves(power));
        var on = await Throw(server, client, 2, 2);
        Assert.Equal("7:0:2,2 9:0:0,0 = 100", Moves(on));
        await Throw(server, client, 1, 1);
        var refused = await Throw(server, client, 1, 1);
        Assert.Equal("12  = 0", $"{refused.statusCode} {Moves(refused)}");
    }

    [Fact]
    public async Task A_board_pays_its_prize_once_and_the_next_one_waits_also_after_a_restart()
    {
        await using var server = await Start();
        var anna = await server.CreateGuest("Anna");
        Task<long> Coins()
            => server.Server.Run(game => game.Ledger.Balance(game.Accounts.Find("Anna")!, Unit.Coins) / Ledger.Coin);
        long before = await Coins();
        for (int board = 1; board <= 3; board++)
        {
            using (var client = await server.Enter(anna))
            {
                Assert.Equal($"{board} 0", $"{Known(client).map!.id} {Known(client).mapPosition}");
                server.Server.Command("power Anna 10000");
                SBoardGameMove answer;
                do answer = await Throw(server, client, 6, 6);
                while (answer.moves![^1].to < 31);
                Assert.Equal(board == 3 ? null : board + 1, answer.nextMap?.id);
            }
            await server.Restart();
        }
        Assert.Equal(before + 25_000, await Coins());
        using var last = await server.Enter(anna);
        Assert.Null(Known(last).map);
        Assert.Equal(13, (await Throw(server, last, 1, 1)).statusCode);

        server.Server.Command("board-end");
        Assert.Equal(Known(last).eventId, (await last.Expect<SBoardGameEventFinished>()).eventId);
        Assert.Equal("1 250", $"{(await last.Expect<SBoardGame>()).map!.id} {Known(last).dicePowerBalance}");
    }

    [Fact]
    public async Task The_boards_open_with_a_level_and_only_staff_gives_power()
    {
        await using var server = await TestServer.Start();
        var anna = await server.CreateGuest("Anna");
        using (var client = await server.Enter(anna))
        {
            Assert.Null(Known(client).map);
            Assert.Equal(11, (await Throw(server, client, 1, 1)).statusCode);
            server.Server.Command("experience Anna 5000");
        }
        foreach (var (rights, gives) in new[] { ("none", false), ("admin", true) })
        {
            using (var client = await server.Enter(anna)) server.Server.Command("staff Anna " + rights);
            using var again = await server.Enter(anna);
            Assert.NotNull(Known(again).map);
            again.Send(new CReqCheatCommand { command = "/addDicePower Anna 40" });
            await again.Ping();
            Assert.Equal(gives,
                again.Seen.OfType<SBoardGameDicePowerReceived>().Any(m => m is { balance: 290, received: 40 }));
        }
    }
}
