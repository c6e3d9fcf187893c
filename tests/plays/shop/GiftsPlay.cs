using Orb.Bingo.CurrentUser.Coins;
using Orb.Common.Client;
using Orb.Common.Client.nio.ingamecom;
using Orb.Common.Gift;
using Orb.Common.Gift.OutOfCoins;

namespace Orb.Game.Tests.Plays;

/// <summary>Coins for nothing, as the server gives them and the player sees them.</summary>
public class GiftsPlay
{
    const string Name = "Annabel";

    static long Coins => Service<ICurrentUserCoinsManager>().GetCoins() / 10_000;

    static void Save(Play play, string name) => Services.Save(play, name, 1.5);

    static Task<Play> Start() => Play.Start(adjust: o => o with
    {
        Quiet = false,
        Adjust = content =>
        {
            content.Shorten(sale: 10, ball: 300, result: 3);
            content.Parameters["ENABLE_INTRO_VIDEO"] = "false"; // a film is another story
            content.Calendar.Days.Clear();
        },
    });

    [Fact]
    public async Task A_new_player_finds_his_welcome_gift_once()
    {
        await using var play = await Start();
        play.Enter(Name);
        play.See("Welcome aboard!");
        play.See("5,000");
        Save(play, "welcome");
        play.Click("Thank you");
        play.SeeNoMore("Welcome aboard!");
        play.SeeLobby();
        Save(play, "lobby-guest");
        Assert.Equal(0, Service<IGiftManager>().OpenedGiftCounter);
        play.Restart();
        play.SeeLobby();
        play.Wait(3);
        Assert.False(play.Sees("Welcome aboard!"));
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task A_player_collects_the_hourly_gift_when_its_time_has_come()
    {
        await using var play = await Play.Start();
        play.Enter(Name);
        // Guests have none; the button in its place leads to an account.
        play.Click("Free gifts");
        play.SignUpWithEmail("annabel@pier.example");
        play.Click("Play now");
        play.SeeCountdown(minutes: 5);
        Save(play, "gift-timer");
        var before = Coins;
        play.Server.Command($"gift-in {Name} 2");
        play.See("Your gift is here");
        Save(play, "gift-toast");
        play.Click("Collect");
        play.See("FREE GIFT");
        Save(play, "gift-hourly");
        play.Until(() => Coins == before + 300, "the coins");
        play.Click("Claim!");
        Services.Save(play, "gift-coins", .55);
        play.SeeNoMore("FREE GIFT");
        play.SeeCountdown(minutes: 60);

        // Whoever asks too early gets the time alone.
        var sender = Service<IMessageNotifySender>();
        sender.Send(sender.GetMessage<ClaimGiftNotify>());
        play.Wait(2);
        Assert.Equal((before + 300, 0), (Coins, Service<IGiftManager>().OpenedGiftCounter));

        // A gift that has become due meanwhile waits at the next start.
        play.Server.Command($"gift-in {Name} 0");
        play.Restart();
        play.SeeLobby();
        play.See("Your gift is here");
        play.Wait(12);
        Assert.Equal((false, true),
            (play.Sees("Your gift is here"), play.Sees("Collect"))); // the notice has gone, the header's button stays
        Assert.Equal(before + 300, Coins);

        play.Server.Command($"gift-refused {Name} timed");
        play.See("A gift has just been collected from your connection. The next one arrives in 12 min.");
        Save(play, "gift-refused");
        play.Click("OK");
        play.Server.Command($"toast {Name} Ahoy | The ferry is late today.");
        play.See("The ferry is late today.");
        Save(play, "toast");
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task What_comes_during_a_round_waits_for_its_end()
    {
        await using var play = await Start();
        play.Enter(Name);
        play.Click("Thank you");
        play.JoinFor("25");
        play.AwaitSale();
        play.Until(() => Env.GetClient().StateId == Protocol.STATE_GAME_ROUND_START, "the sale");
        Save(play, "sale");
        play.Server.Command("next");
        play.Until(() => Env.GetClient().StateId == Protocol.STATE_GAME_YOU_MOVE, "the round");
        play.Server.Command($"gift {Name} 700");
        play.Server.Command($"gift-refused {Name} other");
        play.Wait(4);
        Assert.False(play.Sees("Surprise!"));
        play.Until(() => play.Server.Command("next").Contains("Waiting"), "the end of the round");
        // The answers come over the web, in any order.
        Dictionary<string, string> windows = new() { ["Surprise!"] = "Thank you", ["Not this time"] = "OK" };
        while (windows.Count > 0)
        {
            play.Until(() => windows.Keys.Any(play.Sees), string.Join(" or ", windows.Keys));
            var title = windows.Keys.First(play.Sees);
            Save(play, title == "Surprise!" ? "gift-after-round" : "gift-not-given");
            play.Click(windows[title]);
            play.SeeNoMore(title);
            windows.Remove(title);
        }

        // The server may have the last gifts asked for again. Here they have all been given.
        var calls = 0;
        Service<IMessageSubscriber>().Subscribe<SIngameComCallSync>(_ => calls++);
        play.Server.Command("web {\"action\":\"reloadGifts\"}");
        play.Until(() => calls == 1, "the call");
        play.Wait(2);
        Assert.False(play.Sees("Surprise!"));
        Assert.Empty(play.Failures);
    }

    [Theory, InlineData(false), InlineData(true)]
    public async Task Whoever_has_no_coins_left_is_helped(bool seated)
    {
        await using var play = await Start();
        play.Enter(Name);
        play.Click("Thank you");
        play.SeeLobby();
        play.Server.Command($"coins {Name} -4990");
        if (seated)
        {
            // Free cards for other rooms are no help here.
            play.Server.Command($"voucher {Name} 100 2");
            play.SitDown("Sandcastle");
            // The room's clock stands still in the pause, too.
            play.Until(() => play.Server.Command("next").Contains("Waiting"), "the end of a round");
        }
        else
        {
            // It is there before he is.
            play.Server.Command($"garble {Protocol.S_LOADED}");
            play.Restart();
            play.Until(() => Service<IOutOfCoinsGiftManager>().OutOfCoinsGift != null, "the help");
            play.Server.Command("drop");
        }
        play.See("A little help");
        Save(play, "gift-help");
        play.Until(() => Coins == 1010, "the coins");
        play.Click("Thank you");
        play.Server.Command($"coins {Name} -1000");
        play.Restart();
        play.SeeLobby();
        play.Wait(3);
        Assert.False(play.Sees("A little help")); // not every time
        Assert.Equal(10, Coins);
    }
}
