using Orb.Bingo.CurrentUser.Coins;

namespace Orb.Game.Tests.Plays;

/// <summary>The daily gifts, as whoever comes back finds them.</summary>
public class CalendarPlay
{
    const string Name = "Marlene", Address = "/users/{id:int}/claim-calendar";

    static long Coins => Service<ICurrentUserCoinsManager>().GetCoins() / 10_000;

    static Button Claim(Play play) => play.See("Claim").Get<Button>()!;

    static void Save(Play play, string name, double after = .6) => Services.Save(play, name, after);

    [Fact]
    public async Task A_gift_waits_each_day()
    {
        await using var play = await Play.Start(adjust: o => o with
        {
            Quiet = false,
            Adjust = content => content.Parameters["USER_CFG_RETENTION_CALENDAR_WELCOME_DIALOG_WAS_SHOWN"] = "false",
        });
        play.Enter(Name);
        play.Click("Thank you");

        // Where the operator wants it so, there is an explanation the first time, and nothing is claimed behind it.
        play.See("A gift a day");
        play.Wait(8);
        Save(play, "welcome");
        var before = Coins;
        play.Click("Continue");
        play.See("Day 1");
        Save(play, "calendar");

        // A claim that gets lost can be repeated.
        play.Server.Command($"web-trouble {Address} before");
        play.Server.Command("lag 1000"); // long enough to be seen
        play.Click("Claim");
        play.Until(() => !Claim(play).Interactable, "the claim");
        play.Server.Command("lag 0");
        play.Until(() => Claim(play).Interactable, "its failure");
        play.Server.Command($"web-trouble {Address} none");
        play.Click("Claim");
        play.See("Press your gift to take it");
        Save(play, "reward", 1);
        Assert.Equal(before + 100, Coins);
        play.Click("Claim");
        play.SeeNoMore("Daily gifts");
        play.SeeLobby();

        // Whoever has the game open gets the next one when its day begins, and by waiting alone.
        play.Server.Command("midnight");
        play.See("Day 2");
        play.See("Press your gift to take it");
        Assert.Equal(before + 225, Coins);
        Save(play, "waited", 1);
        play.Click("Stage");
        play.SeeNoMore("Daily gifts");
        play.SeeLobby();

        // The last door of a week, and the next week behind it.
        play.Server.Command($"calendar {Name} 13");
        play.See("Week 2");
        play.Wait(10);
        Save(play, "week");
        play.Click("Claim");
        play.See("Day 15");
        Save(play, "next-week", .1);
        play.See("Press your gift to take it");
        Save(play, "cards", 1);
        play.Click("Stage");
        play.SeeNoMore("Daily gifts");

        // Whoever closes the calendar has his gift all the same.
        play.Server.Command("midnight");
        play.See("Day 15");
        play.Click("Close");
        play.SeeNoMore("Daily gifts");
        play.Until(() => Coins == before + 525, "the gift");

        // Days go by without a claim.
        play.Server.Command("midnight");
        play.Server.Command("midnight");
        play.See("We missed you!");
        Save(play, "missed");
        play.Click("Continue");
        play.See("Day 1");
        play.Click("Info");
        Save(play, "info");
        play.Click("Close");
        play.SeeNoMore("Daily gifts");
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task Won_spins_open_the_wheel()
    {
        await using var play = await Play.Start();
        play.Enter(Name);
        play.SeeLobby();
        play.Server.Command($"calendar {Name} 20");
        play.See("Golden spin");
        Save(play, "spin-waits");
        play.Click("Claim");
        play.See("Press your gift to take it");
        Assert.Null(play.Find("Spin"));
        Save(play, "spin", 1);
        play.Click("Stage");
        play.SeeNoMore("Daily gifts");
        play.See("Spin");
        Save(play, "wheel", 2);
        Assert.Empty(play.Failures);
    }
}
