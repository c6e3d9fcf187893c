using com.orbalt.slots.nio.cmd;
using Orb.Bingo.Casino;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Common.Chat.Command;
using Orb.Server;
using SlotsGame = Orb.Bingo.Casino.Slots.Slots;

namespace Orb.Game.Tests.Plays;

/// <summary>
/// The slot machines, played by pointer. The server's luck is brought about, and the balance on the screen must be the server's.
/// </summary>
public class SlotsPlay
{
    static long Coins => Service<ICurrentUserCoinsManager>().GetCoins() / 10_000;
    static SlotsGame Game => (SlotsGame)Service<ICasinoManager>().CurrentGame!;
    static bool Rests => Game.SlotMachine is { CurrentMove: null };

    static async Task<Play> Open(string machine)
    {
        var play = await Play.Start();
        play.Enter("Marlene");
        Open(play, machine);
        return play;
    }

    static void Open(Play play, string machine)
    {
        play.SeeLobby();
        play.Click("Casino");
        play.Click(machine);
        play.Until(() => play.Sees("Confirm") || play.Sees("Spin"), "the machine");
        if (play.Sees("Confirm")) play.Click("Confirm");
        play.Until(() => Service<ICasinoManager>().CurrentGame is SlotsGame { SlotMachine: not null }, "the machine");
        play.Wait(1);
    }

    /// <summary>The stops at which a symbol stands in the upper row of the first reels, and nothing special on the others.</summary>
    static string Show(SlotMachine machine, int symbol, int reels) => "luck " + string.Join(' ', machine.Strips.Select((strip, reel) =>
        Enumerable.Range(0, strip.Length).First(stop
            => reel < reels
                ? machine.Symbol(reel, stop, 0) == symbol
                : Enumerable.Range(0, 3).All(row => machine.Symbol(reel, stop, row) < 9))));

    static bool HearsLobby(Play play) => play.World.Sounds.Voices.Any(v => v.Gain > 0 && v.Clip.Name.EndsWith("ui/ambience"));

    static void SeeBalance(Play play, long coins)
        => play.Until(() => Coins == coins && play.Find("Balance")?.GetInChildren<Label>()?.Text == coins.ToString("#,##0"),
            $"{coins} coins, not {Coins}");

    [Fact]
    public async Task The_dice_machine_spins_wins_rolls_its_dice_and_gives_free_spins()
    {
        await using var play = await Open("Dice slots");
        Save(play, "dice-0");
        play.Server.Command(Show(SlotMachine.Dice, 1, 5));
        var before = Coins;
        play.Click("Spin");
        play.Until(() => Game.SlotMachine!.CurrentMove != null, "the move");
        play.Wait(.6);
        Save(play, "dice-1");
        play.Wait(2.7);
        Save(play, "dice-2");
        play.Until(() => Rests, "the end of the move");
        Save(play, "dice-3");
        SeeBalance(play, before + 49); // 50.4 for the bet of one

        play.Server.Command(Show(SlotMachine.Dice, SlotMachine.Bonus, 3));
        play.Click("Spin");
        play.Server.Command("luck 4 4 4 1 1");
        play.Until(() => play.Sees("Five of a kind"), "the dice");
        play.Wait(3);
        Save(play, "dice-4");
        play.Until(() => Rests, "the end of the bonus");

        play.Server.Command(Show(SlotMachine.Dice, SlotMachine.Free, 3));
        play.Click("Spin");
        play.Until(() => play.Sees("Free spins!"), "free spins");
        play.Wait(2);
        Save(play, "dice-5");
        play.Until(() => Rests && Game.SlotMachine!.FreeMode, "free mode");
        play.Server.Command(Show(SlotMachine.Dice, -1, 0));
        play.Click("Spin");
        play.See("Free spins left: 9");
        play.Wait(2);
        Save(play, "dice-6");
        play.Until(() => Rests, "the free spin");
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task A_reel_that_stops_late_takes_no_symbols_from_the_others()
    {
        await using var play = await Open("Dice slots");
        // The symbols of one spin serve the next one, in which the third reel keeps the player waiting.
        play.Server.Command("luck 12 25 18 8 23");
        Spin();
        play.Server.Command(Show(SlotMachine.Dice, SlotMachine.Bonus, 3));
        Spin();
        play.Server.Command(Show(SlotMachine.Dice, -1, 0));
        Spin();
        Assert.Equal(15, Enumerable.Range(0, 11).Sum(id => play.All($"symbols_duzivizovuver_{id:00}").Count()));
        Assert.Empty(play.Failures);

        void Spin()
        {
            play.Click("Spin");
            play.Until(() => Game.SlotMachine!.CurrentMove != null, "the move");
            play.Until(() => Rests, "its end");
        }
    }

    [Fact]
    public async Task The_staff_chooses_where_the_reels_stop()
    {
        await using var play = await Play.Start();
        play.Enter("Marlene");
        Assert.Equal(["You are not allowed to use this command"], Command("/setstops 1"));
        play.Server.Command("staff Marlene admin");
        play.Restart();
        Open(play, "Dice slots");
        Assert.Contains("You must specify 5 stops separated by space!", Command("/setstops 1 2"));
        var stops = Show(SlotMachine.Dice, 1, 5).Replace("luck ", "");
        var before = Coins;
        Assert.Equal(["setStops was processed"], Command("/setstops " + stops.Replace(" ", ", ")));
        play.Click("Spin");
        play.Until(() => Game.SlotMachine!.CurrentMove != null, "the move");
        play.Until(() => Rests, "its end");
        SeeBalance(play, before + 49);

        static List<string> Command(string line)
        {
            var answers = new List<string>();
            Service<ChatCommandManager>().Validate(line, answers);
            return answers;
        }
    }

    [Fact]
    public async Task A_mega_win_is_celebrated_until_the_player_taps()
    {
        await using var play = await Open("Dice slots");
        play.Click("MaxBet");
        play.Server.Command(Show(SlotMachine.Dice, 1, 5));
        play.Click("Spin");
        play.Until(() => play.Sees("Big win!"), "the celebration");
        play.Wait(3);
        Save(play, "mega-0");
        play.Click("Skip");
        play.See("Mega win!");
        play.Wait(.4);
        Save(play, "mega-1");
        play.See("2,520");
        play.Until(() => Rests, "the end of the move");
        SeeBalance(play, 5000 - 50 + 2520);

        // A win is the player's at once when he leaves before the end, and its music stays behind.
        play.Server.Command(Show(SlotMachine.Dice, 1, 5));
        play.Click("Spin");
        play.Until(() => play.Sees("Big win!"), "the celebration");
        play.Wait(1);
        Assert.False(HearsLobby(play));
        play.Click("Leave");
        play.Until(() => Coins == 5000 - 100 + 5040, "the coins");
        play.Wait(2);
        Assert.DoesNotContain(play.World.Sounds.Voices, v => v.Gain > 0 && v.Clip.Name.Contains("slot"));
        Assert.True(HearsLobby(play));
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task Free_spins_end_with_the_sum_of_all_their_wins()
    {
        await using var play = await Open("Dice slots");
        play.Click("MaxBet");
        play.Server.Command(Show(SlotMachine.Dice, SlotMachine.Free, 3));
        play.Click("Spin");
        play.Until(() => Rests && Game.SlotMachine!.FreeMode, "free mode");
        for (var spin = 0; Game.SlotMachine!.FreeMode; spin++)
        {
            // Two wins of 225 coins, neither large enough to be celebrated by itself.
            play.Server.Command(Show(SlotMachine.Dice, 6, spin is 2 or 6 ? 4 : 0));
            play.Click("Spin");
            play.Until(() => Game.SlotMachine!.CurrentMove != null, "the move");
            play.Until(() => Rests || play.Sees("Big win!"), "its end");
        }
        play.See("450");
        Save(play, "free-sum");
        play.Until(() => Rests, "the end of the celebration");
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task The_mini_machine_plays_as_many_lines_as_are_paid()
    {
        await using var play = await Open("Mini slots");
        play.Click("MoreLines");
        play.Click("MoreLines");
        play.Wait(.5);
        Save(play, "mini-0");
        play.Server.Command(Show(SlotMachine.Mini, 4, 3));
        play.Click("Spin");
        play.Until(() => Game.SlotMachine!.CurrentMove != null, "the move");
        play.Wait(3);
        Save(play, "mini-1");
        play.Until(() => Rests, "the end of the move");
        SeeBalance(play, 5000 - 3 + 75);
        play.Click("Help");
        play.Wait(1);
        Save(play, "mini-2");
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task The_word_machine_hides_eggs_and_remembers_them()
    {
        await using var play = await Open("Word slots");
        Save(play, "word-0");
        play.Server.Command(Show(SlotMachine.Word, SlotMachine.Bonus, 3) + " 8 7 6 5 4 3 2 1");
        play.Click("Spin");
        play.Until(() => play.Sees("Drawer0"), "the drawers");
        play.Wait(1);
        play.Click("Drawer2");
        play.Click("Drawer4");
        play.Wait(1);
        Save(play, "word-1");

        // Whoever leaves finds all as it was.
        play.Click("Leave");
        play.See("AllRooms");
        play.Click("Casino");
        play.Click("Word slots");
        play.Until(() => play.Sees("Drawer0"), "the drawers again");
        play.Wait(1);
        var coins = Coins;
        play.Click("Drawer5");
        play.Wait(.5);
        play.Click("Drawer8");
        play.Wait(2);
        Save(play, "word-2");
        play.Until(() => Rests, "the end of the bonus");
        SeeBalance(play, coins + 20);
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task Holding_the_button_spins_until_it_is_stopped()
    {
        await using var play = await Open("Mini slots");
        // A win would be celebrated, and every spin after that be late.
        play.Server.Command("luck " + string.Join(' ', Enumerable.Repeat("0 5 0", 40)));
        var spins = 0;
        SSlotsMove? last = null;
        Hold(play);
        play.Until(() =>
        {
            if (Game.SlotMachine!.CurrentMove is { } move && move != last) (last, spins) = (move, spins + 1);
            return spins == 3;
        }, "three spins");
        play.Click("StopAuto");
        play.Until(() => Rests, "the last one to end");

        // Impatient taps end one move after the other, and never ask for two at once.
        for (var i = 0; i < 12; i++)
        {
            play.Click("Spin");
            play.Wait(.1);
        }
        play.Until(() => Rests && play.Find("Balance")?.GetInChildren<Label>()?.Text == Coins.ToString("#,##0"), "the balance to be right");

        // The server refuses a spin: the coins were spent elsewhere, and the machine hadn't heard of it.
        Hold(play);
        Game.processMessage(new Msg(CasinoProtocol.S_SLOTS_WRONG_BET));
        play.SeeNoMore("StopAuto");
        Assert.Empty(play.Failures);
    }

    static void Hold(Play play)
    {
        play.World.Input.Move(play.See("Spin").WorldBounds.Center);
        play.World.Input.Down();
        play.See("StopAuto");
        play.World.Input.Up();
    }
}
