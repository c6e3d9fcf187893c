namespace Orb.Server.Tests;

/// <summary>Stakes and wins of the side games, whatever a client says and whenever somebody goes.</summary>
public class SideGameTests
{
    static Task<long> Coins(TestServer server)
        => server.Server.Run(game => game.Ledger.Balance(game.Accounts.Find("Anna")!, Unit.Coins) / Ledger.Coin);

    static void Send(TestClient client, Msg msg) => client.Send(new CCasinoGameMsg { msg = msg });
    static async Task<T> Expect<T>(TestClient client) where T : Msg => (T)(await client.Expect<SCasinoGameMsg>(m => m.msg is T)).msg!;

    [Fact]
    public async Task A_stake_that_can_t_be_is_refused_and_costs_nothing()
    {
        await using var server = await TestServer.Start();
        using var client = await server.Enter("Anna");
        long before = await Coins(server);
        (int Game, Msg Move)[] moves =
        [
            (1, new CKenoClubMiniMove { bet = 10_000, pick = [1, 1] }), (1, new CKenoClubMiniMove { bet = 10_000, pick = [0, 81] }),
            (1, new CKenoClubMiniMove { bet = -10_000, pick = [1, 2] }),
            (2, new Msg.LongM(CasinoProtocol.C_VIDEO_POKER_DEAL, 1)), (3, new CMoneyWheelMiniMove { bet = 10_000, pick = [0, 0] }),
            (3, new CMoneyWheelMiniMove { bet = 10_000, pick = [0, 0, 0, 0, 0, 0, 0, 1] }),
            (4, new Msg.LongM(CasinoProtocol.C_HI_LO_START, long.MaxValue)), (5, new Msg.LongM(CasinoProtocol.C_BLACKJACK_DEAL, 0)),
        ];
        foreach (var (game, move) in moves)
        {
            client.Send(new CCasinoStartGame(game, -1));
            await client.Expect<SCasinoGameMsg>();
            Send(client, move);
            await client.Expect<SCasinoGameMsg>(m => m.msg!.MessageId == CasinoProtocol.S_OPEN_WALLET);
            // The settings come again, so that the player can go on.
            await client.Expect<SCasinoGameMsg>();
        }
        Assert.Equal(before, await Coins(server));
    }

    [Fact]
    public async Task Nothing_is_lost_when_the_server_ends_in_a_game()
    {
        await using var server = await TestServer.Start();
        var anna = await server.CreateGuest("Anna");
        using (var client = await server.Enter(anna))
        {
            long before = await Coins(server);
            server.Server.Command("luck 5h 9s");
            client.Send(new CCasinoStartGame(4, -1));
            await Expect<SHiLoMiniConfig>(client);
            Send(client, new Msg.LongM(CasinoProtocol.C_HI_LO_START, 50 * Ledger.Coin));
            await Expect<SHiLoMiniMove>(client);
            Send(client, new Msg.Int(CasinoProtocol.C_HI_LO_GUESS, 3));
            Assert.True((await Expect<SHiLoMiniMove>(client)).winnings > 90 * Ledger.Coin);
            Assert.Equal(before - 50, await Coins(server));
            await server.Restart();
            using var again = await server.Enter(anna);
            // Half of the cards are black: 0.95 × 51 / 26.
            Assert.Equal(before - 50 + 93, await Coins(server));

            server.Server.Command("luck Th 6c 7s Kd");
            again.Send(new CCasinoStartGame(5, -1));
            await Expect<SBlackjackMiniConfig>(again);
            Send(again, new Msg.LongM(CasinoProtocol.C_BLACKJACK_DEAL, 10 * Ledger.Coin));
            await Expect<SBlackjackMiniDeal>(again);
        }
        await server.Restart();
        using var last = await server.Enter(anna);
        last.Send(new CCasinoStartGame(5, -1));
        var hand = await Expect<SBlackjackMiniRestore>(last);
        Assert.Equal(("17", 2), (hand.leftHandValue.ToString(), hand.leftHand!.Count));
    }
}
