using com.orbalt.slots.nio.cmd;

namespace Orb.Server.Tests;

public class SlotsTests
{
    const long Coin = 10_000;
    const int Slots = 6;

    /// <summary>Played as a player would who never stops, bonus games and free spins included.</summary>
    [Theory, InlineData(3), InlineData(13), InlineData(14)]
    public void Machines_pay_back_less_than_they_take(int id)
    {
        var (machine, luck, play) = (SlotMachine.Of(id), new Luck(), new SlotPlay());
        int lines = machine.Lines > 0 ? machine.Lines : 27;
        long paid = 0, won = 0;
        for (int i = 0; i < 300_000; i++)
        {
            if (play.Free == 0) paid += machine.Lines > 0 ? Coin : Coin * lines;
            (play, var spin, int times) = play.Turn(machine, luck, Coin, lines);
            won += spin.Winnings * times;
            if (play.Dice) won += Coin * machine.Prizes[DiceRoll.Prize(DiceRoll.Throw(luck))];
            if (play.Eggs != null) won += Coin * machine.Prizes[luck.Next(3)];
        }
        Assert.InRange((double)won / paid, .8, .99);
    }

    [Theory]
    [InlineData(11111, 0), InlineData(61111, 1), InlineData(65432, 2), InlineData(14326, 3), InlineData(22333, 4), InlineData(24333, 5),
     InlineData(22456, 6), InlineData(65321, 7)]
    public void Dice_bring_their_best_row(int thrown, int row)
    {
        int[] dice = [.. $"{thrown}".Reverse().Select(c => c - '0')];
        Assert.Equal(row, DiceRoll.Prize(dice));
        Assert.Equal(thrown, DiceRoll.Pack(dice));
    }

    [Theory]
    [InlineData("11100", 5, 1000)] // wilds stand for the others
    [InlineData("00081", 3, 100)] // but three of them are worth more than four eights
    [InlineData("88181", 0, 0), InlineData("99999", 0, 0)]
    public void Lines_pay_their_best_symbols(string line, int count, int pay) =>
        Assert.Equal((count, pay), SlotMachine.Dice.Value([.. line.Select(c => c - '0')]) is var (c, p) && p > 0 ? (c, p) : (0, 0));

    static async Task<T> Open<T>(TestClient client, int machine) where T : Msg
    {
        client.Send(new CCasinoStartGame(Slots, machine));
        return await Inner<T>(client);
    }

    static async Task<T> Inner<T>(TestClient client) where T : Msg => (T)(await client.Expect<SCasinoGameMsg>(m => m.msg is T)).msg!;
    static void Say(TestClient client, Msg msg) => client.Send(new CCasinoGameMsg { msg = msg });
    static Task<SSlotsMove> Spin(TestClient client, long bet = Coin)
    {
        Say(client, new Msg.LongM(CasinoProtocol.C_SLOTS_MOVE, bet));
        return Inner<SSlotsMove>(client);
    }

    /// <summary>The stops at which the first reels show a symbol in their upper row, and the others none of the special ones.</summary>
    static string Show(SlotMachine machine, int symbol, int reels) => "luck " + string.Join(' ', machine.Strips.Select((strip, reel) =>
        Enumerable.Range(0, strip.Length).First(stop
            => reel < reels
                ? machine.Symbol(reel, stop, 0) == symbol
                : Enumerable.Range(0, 3).All(row => machine.Symbol(reel, stop, row) < 9))));

    static async Task<long> Coins(TestClient client)
    {
        await client.Ping();
        return client.Seen.OfType<SUpdatePlayerRating>().Last(m => m.uid == client.Uid).balance;
    }

    [Fact]
    public async Task Free_spins_cost_nothing_and_outlive_the_server()
    {
        await using var server = await TestServer.Start();
        var who = await server.CreateGuest("Anna");
        var anna = await server.Enter(who);
        await Open<SSlotsConfig>(anna, 3);
        server.Server.Command(Show(SlotMachine.Dice, SlotMachine.Free, 3));
        var first = await Spin(anna);
        Assert.Equal((true, 10), (first.freeMode, first.freeSpins));
        Assert.Equal([false, false, true, false, false], first.anticipation!);
        Say(anna, new Msg(CasinoProtocol.C_SLOTS_MOVE_FINISHED));
        long coins = await Coins(anna);

        anna.Dispose();
        await server.Restart();
        anna = await server.Enter(who);
        var open = await Open<SSlotsMove>(anna, 3);
        Assert.Equal((null, true, 10), (open.stop, open.freeMode, open.freeSpins));
        for (int left = 9; left >= 0; left--)
        {
            server.Server.Command(Show(SlotMachine.Dice, -1, 0));
            // The stake of the first turn holds, whatever is sent.
            var spin = await Spin(anna, 50 * Coin);
            Assert.Equal((left > 0, left, Coin), (spin.freeMode, spin.freeSpins, spin.bet));
            coins += spin.winnings;
            Say(anna, new Msg(CasinoProtocol.C_SLOTS_MOVE_FINISHED));
        }
        await Spin(anna);
        Assert.Equal(coins - Coin, await Coins(anna));
    }

    [Fact]
    public async Task Dice_are_thrown_for_whoever_leaves_before()
    {
        await using var server = await TestServer.Start();
        var anna = await server.Enter("Anna");
        await Open<SSlotsConfig>(anna, 3);
        server.Server.Command(Show(SlotMachine.Dice, SlotMachine.Bonus, 3));
        var move = await Spin(anna);
        Assert.True(move.bonus);
        long coins = await Coins(anna);
        server.Server.Command("luck 5 5 5 5 5");
        await Open<SSlotsConfig>(anna, 14);
        Assert.Equal(coins + move.winnings + 200 * Coin, await Coins(anna));
    }

    [Fact]
    public async Task Eggs_stay_where_they_were_found()
    {
        await using var server = await TestServer.Start();
        var who = await server.CreateGuest("Anna");
        var anna = await server.Enter(who);
        await Open<SSlotsConfig>(anna, 13);
        // Nothing changes its place: the kinds take turns.
        server.Server.Command(Show(SlotMachine.Word, SlotMachine.Bonus, 3) + " 8 7 6 5 4 3 2 1");
        var move = (SSlotsMove02)await Spin(anna);
        Assert.Equal([5 * Coin, 10 * Coin, 20 * Coin], move.pickerValues!);
        long coins = await Coins(anna) + move.winnings;
        Assert.Equal("2 0", await Pick(anna, 2));
        Assert.Equal("1 0", await Pick(anna, 4));

        anna.Dispose();
        await server.Restart();
        anna = await server.Enter(who);
        var open = await Open<SSlotsRestoreMove02>(anna, 13);
        Assert.Null(open.stop);
        Assert.Equal([0, 1, 1], open.variantCount!);
        Assert.Equal([2, 4], open.picked!.Index().Where(p => p.Item).Select(p => p.Index));
        Say(anna, new Msg.ByteM(CasinoProtocol.C_SLOTS_PICK, 2));
        Assert.Equal("2 0", await Pick(anna, 5));
        Assert.Equal("0 1 2 0 1 2 0 1 2 1", await Pick(anna, 8));
        Say(anna, new Msg(CasinoProtocol.C_SLOTS_MOVE_FINISHED));
        Assert.Equal(coins + 20 * Coin, await Coins(anna));
    }

    static async Task<string> Pick(TestClient client, sbyte drawer)
    {
        Say(client, new Msg.ByteM(CasinoProtocol.C_SLOTS_PICK, drawer));
        var bonus = await Inner<SSlotsBonus>(client);
        Assert.Equal(drawer, bonus.selected);
        return string.Join(' ', bonus.values!);
    }

    [Fact]
    public async Task Only_stakes_of_the_table_are_taken()
    {
        await using var server = await TestServer.Start();
        var anna = await server.Enter("Anna");
        await Open<SSlotsConfig>(anna, 14);
        foreach (var wrong in (Msg[])
            [new CSlotsMoveMini(Coin, 28), new CSlotsMoveMini(-Coin, 5), new CSlotsMoveMini(3 * Coin, 5),
                new Msg.LongM(CasinoProtocol.C_SLOTS_MOVE, Coin)])
        {
            Say(anna, wrong);
            await anna.Expect<SCasinoGameMsg>(m => m.msg!.MessageId == CasinoProtocol.S_SLOTS_WRONG_BET);
        }
        Say(anna, new CSlotsMoveMini(2 * Coin, 5));
        Assert.Equal(10 * Coin, (await Inner<SSlotsMove>(anna)).bet);
    }
}
