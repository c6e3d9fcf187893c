using Orb.Bingo.CurrentUser.Coins;
using Orb.Common.Gift.Hourly;
using Orb.Common.WheelOfFortune;
using Orb.Server;

namespace Orb.Game.Tests.Plays;

/// <summary>Wheels as an operator may set them up, as a gift, and where something goes wrong.</summary>
public class WheelTroublePlay
{
    const string Name = WheelPlay.Name;
    const int Best = 0, Plain = 3;

    static long Coins => Service<ICurrentUserCoinsManager>().GetCoins() / Ledger.Coin;
    static IWheelOfFortuneManager Wheels => Service<IWheelOfFortuneManager>();

    static async Task<Play> Enter(params (string Name, string Value)[] parameters)
    {
        var play = await Play.Start(adjust: o => o with
        {
            Adjust = content =>
            {
                foreach (var (name, value) in parameters) content.Parameters[name] = value;
            },
        });
        play.Enter(Name);
        return play;
    }

    /// <summary>Without a spin it would open the shop.</summary>
    static void OpenWheel(Play play)
    {
        play.Until(() => Wheels.GetTotalNumberOfSpins() == 1, "the first spin");
        play.Click("Wheel");
    }

    [Fact]
    public async Task Spins_come_as_a_gift_and_open_their_own_wheel()
    {
        await using var play = await WheelPlay.Enter();
        var coins = Coins;
        play.Server.Command($"gift-spins {Name} bonus 2");
        play.Until(() => Service<IHourlyGiftManager>().TimerGiftType == HourlyGiftType.WofTimed, "another kind of gift");
        play.Server.Command($"gift-in {Name} 1");
        play.See("Free spins are waiting at the wheel.");
        Save(play, "gift-ready");
        play.Click("Wheel");
        play.See("Gift");
        play.Until(() => Wheels.GetNumberOfSpin(5) == 2, "the gift");
        play.SeeNoMore("Your gift is here");
        play.Wait(1);
        Save(play, "gift-wheel");
        foreach (var left in new[] { 1, 0 })
        {
            WheelPlay.Spin(play, Best);
            play.See("You won");
            play.Wait(1);
            Save(play, "gift-won");
            play.Click("Collect");
            play.SeeNoMore("You won");
            coins += 5000;
            play.Until(() => Coins == coins, $"{coins} coins");
            Assert.Equal(left, Wheels.GetNumberOfSpin(5));
        }
        play.See("Spin shop");
        play.Click("Close");
        play.SeeNoMore("Spin shop");

        // Other spins don't bring the gift's wheel back.
        play.Server.Command($"spins {Name} silver 1");
        play.Until(() => Wheels.GetTotalNumberOfSpins() == 2, "a silver spin");
        play.Wait(3);
        Assert.False(play.Sees("Spin"));
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task The_player_stops_the_wheel_himself_where_the_operator_wants_it_so()
    {
        await using var play = await Enter(("ENABLE_WHEEL_OF_FORTUNE_CLICK_TO_STOP", "true"));
        var coins = Coins;
        OpenWheel(play);
        WheelPlay.Spin(play, Plain);
        play.See("Stop");
        play.Wait(6);
        Assert.False(play.Sees("You won"));
        Save(play, "to-stop");
        play.Click("Stop");
        play.See("You won");
        play.Click("Collect");
        play.Until(() => Coins == coins + 250, "the coins");
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task A_wheel_without_an_answer_runs_out_and_pays_later()
    {
        await using var play = await Enter();
        var coins = Coins;
        OpenWheel(play);
        play.See("Spin");
        play.Server.Command("lag 60000");
        WheelPlay.Spin(play, Plain);
        play.Wait(5);
        var close = play.See("Close");
        Assert.False(close.Get<Selectable>()!.Interactable);
        play.Until(() => close.Get<Selectable>()!.Interactable, "a way out");
        Assert.Equal(coins, Coins);
        play.Server.Command("lag 0");
        play.Until(() => Coins == coins + 250, "what was won all the same");
        play.Click("Close");
        play.Click("Leave");
        play.SeeLobby();
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task Below_its_level_the_wheel_says_when_it_opens()
    {
        await using var play = await Enter(("WHEEL_OF_FORTUNE_UNLOCK_LEVEL", "7"));
        Save(play, "locked");
        play.Click("Wheel");
        play.See("You can use <b>Wheel of Fortune</b> from level <b>7</b>.");
        Save(play, "locked-why");
        play.Click("OK");
        play.SeeLobby();
        Assert.Empty(play.Failures);
    }
}
