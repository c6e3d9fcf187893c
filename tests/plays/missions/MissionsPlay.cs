using Orb.Server;

namespace Orb.Game.Tests.Plays;

/// <summary>The missions of the day and the race of the teams, as a player meets them.</summary>
public class MissionsPlay
{
    static void Save(Play play, string name) { if (Environment.GetEnvironmentVariable("PICTURES") is { } folder) play.Save(Path.Combine(folder, name + ".png")); }

    [Fact]
    public async Task Missions_grow_while_playing_and_pay_once()
    {
        await using var play = await Play.Start();
        play.Enter("Marlene");
        play.SeeLobby();
        play.Server.Command("missions 1008 1002 1001");
        play.Wait(2);
        Save(play, "lobby");
        play.Click("missions");
        play.See("Three missions a day");
        play.Wait(3);
        Save(play, "welcome");
        play.Click("Continue");
        play.Click("missions");
        play.See("Daily missions");
        play.Wait(3);
        Save(play, "daily");
        play.Server.Command("did daub 40");
        play.Server.Command("did bet 20");
        play.Wait(1);
        Save(play, "daily-growing");
        play.Wait(3);
        Save(play, "daily-done");
        play.Click("Collect");
        play.See("Well done!");
        play.Wait(2);
        Save(play, "reward");
        play.Click("Use");
        play.Wait(2);
        Save(play, "daily-collected");
        play.Click("GiveUp");
        play.Wait(1);
        Save(play, "give-up");
        play.Click("Swap it");
        play.Wait(2);
        Save(play, "daily-swapped");
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task A_team_is_joined_and_its_rewards_are_shared()
    {
        await using var play = await Play.Start(adjust: o => o with { Adjust = content => content.Parameters["TEAMS_UNLOCK_LEVEL"] = "1" });
        play.Enter("Marlene");
        play.See("Who sails with you?");
        play.Wait(2);
        Save(play, "team-welcome");
        play.Click("Choose a team");
        play.See("Choose your team");
        play.Wait(1);
        play.Click("Helms");
        play.Wait(1);
        Save(play, "team-choice");
        play.Click("Join");
        play.Wait(1);
        Save(play, "team-joined");
        play.See("Team race");
        play.Wait(2);
        Save(play, "team");
        play.Server.Command("points 2 700");
        play.Server.Command("did daub 70");
        play.Wait(5);
        Save(play, "team-race");
        play.Click("Info");
        play.Wait(1);
        Save(play, "team-info");
        play.Click("OK");
        play.Click("Claim");
        play.Wait(1);
        Save(play, "team-claim");
        play.Click("Button");
        play.Wait(2);
        Save(play, "team-reward");
        play.Click("Continue");
        play.Wait(2);
        Save(play, "team-claimed");
        Assert.Empty(play.Failures);
    }
}
