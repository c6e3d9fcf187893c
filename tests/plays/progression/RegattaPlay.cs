using Orb.Bingo.Game;
using Orb.Common.Client.content;
using Orb.Common.GlobalEvent;

namespace Orb.Game.Tests.Plays;

/// <summary>The event that the whole pier takes part in, from the first island to the next rank.</summary>
public class RegattaPlay
{
    /// <summary>Opens a window and closes it again.</summary>
    static void Look(Play play, string way, string window)
    {
        play.Click(way);
        play.See(window);
        play.Wait(.5);
        play.Press(Key.Escape);
        play.SeeNoMore(window);
    }

    static IGlobalEventManager Event => Service<IGlobalEventManager>();

    [Fact]
    public async Task A_road_is_sailed_to_its_end_and_another_one_follows()
    {
        await using var play = await Play.Start(adjust: o => o with { Adjust = content => content.Levels.Regatta = 1 });
        play.Enter("Marlene");
        play.SeeLobby();
        play.Until(() => play.Sees("Regatta Week"), "the event");

        play.Server.Command("sail 235");
        play.See("You have reached an island. Its reward is waiting.");
        play.Wait(1);
        Save(play, "toast");
        play.Click("event");
        play.See("Page 1 / 3");
        play.See("65 to go");
        play.Wait(1);
        Save(play, "road");
        play.Click("Claim");
        play.See("It's yours!");
        play.Wait(1);
        Save(play, "claimed");
        play.Click("Wonderful");
        play.SeeNoMore("It's yours!");
        play.See("5,200");
        Assert.Equal(1, Event.ReadyToClaimedMissionsCount);

        // What isn't reached tells what waits there, and every sign its own.
        Look(play, "600", "The prize");
        Look(play, "Rank", "Your rank");
        Look(play, "Help", "How to get points");

        // Another day nothing is lost, and all the rest of the road is sailed.
        play.Restart();
        play.Until(() => Event.AllProgressValue == 235, "yesterday's points");
        play.Server.Command("sail 5000");
        play.Until(() => Event.ReadyToClaimedMissionsCount == 23, "all islands");
        play.Click("event");
        play.See("Claimed");
        while (Event.CurrentMission!.GetSubmissions().Find(m => m.CanClaimReward()) is { } next)
        {
            Event.ClaimReward(next.GetReward()!.id);
            play.See("It's yours!");
            play.Wait(.5);
            play.Press(Key.Escape);
            play.SeeNoMore("It's yours!");
        }
        play.See("The road is yours!");
        play.Wait(1);
        Save(play, "finished");
        play.Click("Continue");
        play.See("A new rank");
        play.Wait(1);
        Save(play, "rank");
        play.Click("Let's go!");
        play.See("2 / 3");
        play.See("Page 1 / 3");
        play.Wait(1);
        Save(play, "road2");
        Assert.Equal((0, 24), (Event.AllProgressValue, Event.MissionsCount));

        // A bubble brings points; then the event ends before the player's eyes, and the next one begins.
        play.Server.Command("bubble");
        play.Wait(2);
        Save(play, "bubble");
        play.Click("Bubble");
        play.Until(() => Event.AllProgressValue == 20, "the bubble's points");
        play.Server.Command("regatta 2");
        play.Until(() => Event.AllProgressValue == 0 && Event.Enabled, "the next regatta");
        // Over a slow line its road may come before the old one has closed.
        play.Until(() => Service<ContentPane>().IsLandingScreenVisible || play.Sees("100 to go"), "the lobby, or the new road");
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task An_island_reached_in_a_round_is_told_after_it()
    {
        await using var play = await Play.Start(adjust: o => o with
        {
            Adjust = content =>
            {
                content.Levels.Regatta = 1;
                // The round brings no new level, which would be celebrated first.
                for (var i = 1; i < content.Levels.Levels.Count; i++)
                    content.Levels.Levels[i] = content.Levels.Levels[i] with { Points = 1000 + i };
                content.Bots.People.Clear();
                content.Shorten(sale: 60, ball: 100, result: 20);
            }
        });
        play.Enter("Marlene");
        play.SeeLobby();
        play.Server.Command("sail 95");
        play.SitDown("Sandcastle");
        play.Click("Buy2");
        play.Until(() => Service<IGameManager>().BoughtCardsCount.Value == 2, "two cards");
        play.Server.Command("next");
        play.Until(() => Service<IGameManager>().Playing, "the balls");

        var screen = Service<ScreenGameBase>();
        play.PlayOn(() =>
        {
            Assert.False(play.Sees("Goal reached!"));
            return screen.IsResultScreenVisible;
        }, "the results");
        // They show a bingo of her own, which nothing covers.
        play.Wait(2);
        Assert.False(play.Sees("Goal reached!"));
        play.Click("Leave");
        play.See("Goal reached!");
        play.Wait(1);
        Save(play, "gained");
        play.Click("To the island");
        play.Click("Claim");
        play.See("It's yours!");
        play.Wait(.5);
        play.Press(Key.Escape);
        play.SeeNoMore("It's yours!");

        // Back to where he came from.
        play.Wait(.5);
        play.Press(Key.Escape);
        play.SeeLobby();
        Assert.Empty(play.Failures);
    }
}
