using Orb.Bingo.Game;
using Orb.Framework.Missions.Daily;

namespace Orb.Game.Tests.Plays;

/// <summary>The missions of the day and the race of the teams, as a player meets them.</summary>
public class MissionsPlay
{
    [Fact]
    public async Task Missions_grow_in_a_round_and_pay_once()
    {
        await using var play = await Play.Start(adjust: o => o with
        {
            Adjust = content =>
            {
                content.Bots.People.Clear();
                content.Shorten(sale: 60, ball: 100, result: 20);
            }
        });
        play.Enter("Marlene");
        play.SeeLobby();
        play.Server.Command("missions 1001 1002 1005");

        // What they are is told once.
        play.Click("missions");
        play.See("Three missions a day");
        play.Click("Skip");
        play.Wait(.5);
        Save(play, "welcome");
        play.Click("Continue");
        play.SeeNoMore("Three missions a day");

        play.SitDown("Sandcastle");
        play.Click("Buy2");
        play.Until(() => Service<IGameManager>().BoughtCardsCount.Value == 2, "two cards");
        play.Server.Command("next");
        // It names the balls that come.
        foreach (var _ in play.Server.Command("win Marlene row").Split(' ').Where(w => int.TryParse(w, out _))) play.Server.Command("next");

        // The row is won, and the mission with it: first the win, then the notice.
        var screen = Service<ScreenGameBase>();
        play.PlayOn(() => screen.IsWinAnimationCurrentlyPlaying, "a row");
        play.Until(() => Service<IDailyMissionServiceModel>().UnclaimedRewardCount.CurrentValue == 1, "the mission");
        play.Until(() =>
        {
            Assert.False(screen.IsWinAnimationCurrentlyPlaying && play.Sees("Mission completed!"));
            return play.Sees("Mission completed!");
        }, "the notice");
        play.Wait(1);
        Save(play, "toast");
        play.Click("Show me");
        play.Until(() => play.World.Root.All<Orb.Game.Kit.BarLook>().Exists(b => b.Text == "2 out of 30"), "the two cards");
        play.Wait(2);
        Save(play, "daily");
        play.Click("Collect");
        play.See("Well done!");
        play.Wait(1);
        Save(play, "reward");
        play.Click("Continue");
        play.See("Next mission in");
        Assert.Equal(0, Service<IDailyMissionServiceModel>().UnclaimedRewardCount.CurrentValue);

        // One can be swapped.
        play.Click("GiveUp");
        play.Wait(.5);
        Save(play, "give-up");
        play.Click("Keep it");
        play.Click("GiveUp");
        play.Click("Swap it");
        play.Until(() => !play.Sees("GiveUp"), "another mission");
        play.Wait(.5);
        Save(play, "swapped");

        // The day ends before the player's eyes.
        play.Server.Command("midnight");
        play.Until(() => !play.Sees("Next mission in") && play.All("GiveUp").Count() == 3, "three new missions");
        play.Wait(.5);
        Save(play, "midnight");
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task A_team_is_joined_and_its_rewards_are_shared()
    {
        await using var play = await Play.Start(adjust: o => o with { Adjust = content => content.Parameters["TEAMS_UNLOCK_LEVEL"] = "1" });
        play.Enter("Marlene");
        play.See("Who sails with you?");
        play.Wait(.5);
        Save(play, "team-welcome");
        play.Click("Choose a team");
        play.Click("Helms");
        play.Wait(.5);
        Save(play, "team-choice");
        play.Click("Join");
        play.See("Team race");
        play.Wait(.5);
        play.SeeNoMore("Choose your team");
        play.Server.Command("points 2 700");
        play.Click("Info");
        play.See("Next stop");
        play.Wait(.5);
        Save(play, "team-info");
        play.Click("OK");
        play.Click("Claim");
        play.See("Land ahoy!");
        play.Wait(.5);
        Save(play, "team-claim");
        play.Click("Button");
        play.See("Well done!");
        play.Click("Continue");
        play.See("Standings");
        play.Wait(2);
        Save(play, "team");
        play.Click("Close");
        play.See("5,500");

        // Another day the team is still there, and nothing waits.
        play.Restart();
        play.Click("team");
        play.See("Standings");
        Assert.False(play.Sees("Claim"));
        Assert.Empty(play.Failures);
    }
}
