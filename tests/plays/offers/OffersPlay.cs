using Orb.Common.Client;

namespace Orb.Game.Tests.Plays;

/// <summary>What the operator offers, as a player meets it.</summary>
public class OffersPlay
{
    const string PlayedRounds = "2";

    [Fact]
    public async Task Who_has_played_a_little_meets_a_campaign_and_an_offer_once()
    {
        await using var play = await Play.Start();
        play.Enter("Marlene");
        play.See("Join");
        play.Until(() => play.Find("Banners")?.Children.Count(b => b.Active) == 2, "two banners");

        play.Server.Command($"statistic {PlayedRounds} 10");
        play.Restart();
        List<string> seen = [];
        for (var i = 0; i < 2; i++)
        {
            play.Until(() => play.Sees("Let's go!") || play.Sees("Buy now"), "an offer or a campaign");
            seen.Add(play.Sees("Let's go!") ? "campaign" : "offer");
            play.Click("Close");
            play.SeeNoMore(seen[^1] == "offer" ? "Buy now" : "Let's go!");
        }
        Assert.Equal(["campaign", "offer"], seen.Order());

        // Neither comes again on the same day.
        play.Restart();
        play.See("Join");
        play.Until(() => play.Find("Banners")?.Children.Count(b => b.Active) == 2, "the banners");
        play.Wait(3);
        Assert.False(play.Sees("Let's go!") || play.Sees("Buy now"));
        Assert.Empty(play.Failures);
    }
}
