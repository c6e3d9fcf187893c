namespace Orb.Server.Tests;

public class BetTests
{
    const int Room = 7047;
    const long Coin = 10_000;

    static CBingoBetMakeBet Bet(sbyte number, long stake = 25 * Coin, sbyte type = 1)
        => new() { type = type, stake = stake, value = number };

    static async Task<TestClient> Join(TestServer server, (string, string) who)
    {
        var client = await server.Enter(who);
        client.Send(new CJoin());
        await client.Expect<SRoundConfig>();
        return client;
    }

    static long Balance(TestClient client) => client.Seen.OfType<SUpdatePlayerRating>().Last().balance / Coin;

    [Theory, InlineData(7, 4950 + 1625), InlineData(8, 4950)]
    public async Task The_first_ball_pays_whoever_has_named_it_once_also_after_a_restart(int ball, long balance)
    {
        await using var server = await TestServer.Start(o => o with
        {
            Adjust = content =>
            {
                content.Rooms.RemoveAll(r => r.Port != Room);
                content.Shorten(sale: 60, ball: 2500);
                content.Bots.People.Clear();
            },
        });
        var who = await server.CreateGuest("Anna");
        var anna = await Join(server, who);
        Assert.Equal(1625 * Coin, anna.Seen.OfType<SRoundConfig>().Last().bingoBetConfig!.bets![0]!.winnings![0]);
        server.AwaitSale();
        server.Server.Command("hold");

        anna.Send(Bet(7));
        await anna.Expect(BingoProtocol.S_BINGO_BET_NEED_TO_BUY_CARD);
        anna.Send(new Msg.Int(BingoProtocol.C_BUY_CARDS, 1));
        await anna.Expect<SPotBalance>();
        foreach (var (bet, answer) in new[]
            {
                (Bet(7, stake: 24 * Coin), BingoProtocol.S_BINGO_BET_WRONG_BET), (Bet(76), BingoProtocol.S_BINGO_BET_WRONG_BET),
                (Bet(7, type: 2), BingoProtocol.S_BINGO_BET_UNKNOWN_BET_TYPE),
                (Bet(7), BingoProtocol.S_BINGO_BET_BET_ACCEPTED), (Bet(8), BingoProtocol.S_BINGO_BET_ALREADY_BETTED),
            })
        {
            anna.Send(bet);
            await anna.Expect(answer);
        }
        Assert.Equal(4950, Balance(anna));

        await server.Restart();
        anna = await Join(server, who);
        Assert.Equal(7, (await anna.Expect<SBingoBetBetAccepted>()).value);
        server.Server.Command($"balls {ball}");
        while (!anna.Seen.OfType<SBingoBetWinners>().Any())
        {
            server.Server.Command("next");
            await anna.Ping();
        }
        Assert.Equal(ball == 7 ? ["Anna"] : [], anna.Seen.OfType<SBingoBetWinners>().Single().winners!.Select(w => w.name));
        anna.Send(new Msg(Protocol.C_REQ_BANK_BALANCE));
        await anna.Expect<SUpdatePlayerRating>();
        await anna.Ping();
        Assert.Equal(balance, Balance(anna));

        await server.Restart();
        anna = await Join(server, who);
        server.Server.Command("next");
        await anna.Expect<SBall>();
        await anna.Ping();
        Assert.Empty(anna.Seen.OfType<SBingoBetWinners>());
    }

    [Theory, InlineData("accounts", 0), InlineData("bingo_cards", 4950 + 1625)]
    public async Task A_bet_is_paid_after_damage_unless_its_account_is_lost_and_holds_no_room_up(string lost, long balance)
    {
        await using var server = await TestServer.Start(o => o with { Adjust = content => content.Rooms.RemoveAll(r => r.Port != Room) });
        using (var anna = await Join(server, await server.CreateGuest("Anna")))
        {
            server.AwaitSale();
            server.Server.Command("hold");
            anna.Send(new Msg.Int(BingoProtocol.C_BUY_CARDS, 1));
            anna.Send(Bet(7));
            await anna.Expect<SBingoBetBetAccepted>();
            server.Server.Command("balls 7");
        }
        await server.Server.Run(g =>
        {
            g.Db.Script("PRAGMA foreign_keys = OFF; DELETE FROM " + lost);
            return true;
        });
        await server.Restart();
        using var berta = await Join(server, await server.CreateGuest("Berta"));
        server.AwaitSale();
        Assert.Equal(balance * Coin,
            await server.Server.Run(g => g.Accounts.Find("Anna") is { } anna ? g.Ledger.Balance(anna, Unit.Coins) : 0));
    }

    [Fact]
    public async Task A_round_that_is_called_off_gives_the_stake_back()
    {
        await using var server = await TestServer.Start(o => o with
        {
            Adjust = content =>
            {
                content.Rooms.RemoveAll(r => r.Port != Room);
                content.Bots.People.Clear();
            }
        });
        using var anna = await Join(server, await server.CreateGuest("Anna"));
        server.AwaitSale();
        server.Server.Command("hold");
        anna.Send(new Msg.Int(BingoProtocol.C_BUY_CARDS, 1));
        anna.Send(Bet(7));
        await anna.Expect<SBingoBetBetAccepted>();
        server.Server.Command("alone");
        server.Server.Command("hold off");
        await anna.Expect(BingoProtocol.S_WAIT_FOR_PLAYERS);
        await anna.Ping();
        Assert.Equal(5000, Balance(anna));
    }
}
