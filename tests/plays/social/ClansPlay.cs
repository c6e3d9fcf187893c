using Orb.Common.Clan;
using Orb.Server;

namespace Orb.Game.Tests.Plays;

/// <summary>From the search for a clan to the end of one's own.</summary>
public class ClansPlay
{
    static IClansManager Clans => Service<IClansManager>();

    static ServerOptions ForBeginners(ServerOptions o) => o with
    {
        Adjust = content => content.Parameters["CLAN_JOIN_MIN_LEVEL"] = content.Parameters["CLAN_CREATE_MIN_LEVEL"] = "1",
    };

    [Fact]
    public async Task A_player_applies_takes_it_back_and_is_let_in_elsewhere()
    {
        await using var play = await Play.Start(adjust: ForBeginners);
        play.Enter("Lena");
        play.Click("clan");
        play.See("Find your crew");
        play.See("Salty Aces");
        play.Wait(1);
        Save(play, "clans-join");

        play.Click("Name of a clan");
        play.Type("anchors");
        play.SeeNoMore("Salty Aces");
        play.Server.Command("application waits");
        play.Click("Apply");
        play.Click("Confirm");
        play.See("Old Anchors has received your application. The leader will decide.");
        play.Click("Confirm");
        play.See("Applied");
        play.See("Salty Aces"); // the whole list comes back
        play.Wait(.5);
        Save(play, "clans-applied");
        play.Click("Take back");
        play.SeeNoMore("Applied");

        // Whoever waits at one door can't wait at another.
        Apply("Old Anchors", "waits");
        play.Click("Confirm");
        Apply("Lucky Gulls", "yes");
        play.See("You have applied to Old Anchors. Withdraw that and continue?");
        play.Click("Confirm");
        play.See("Lucky Gulls has received your application. The leader will decide.");
        play.Click("Confirm");
        play.See("Missions");
        play.Wait(1.5);
        Save(play, "clans-member");
        // Nothing in the lobby leads to its chat.
        Assert.False(play.Sees("Chat"));
        play.Restart();
        play.SeeLobby();
        play.Until(() => Clans.MyClan?.Name == "Lucky Gulls", "the same clan");
        play.Click("clan");
        play.Click("Leave");
        play.Click("Cancel");
        play.Click("Leave");
        play.See("Do you want to leave Lucky Gulls?");
        play.Click("Leave");
        play.See("You have left Lucky Gulls.");
        play.Click("Confirm");
        play.See("Find your crew");
        Assert.Null(Clans.MyClan);
        Assert.Empty(play.Failures);

        void Apply(string clan, string answer)
        {
            play.Server.Command("application " + answer);
            play.Click("Name of a clan");
            play.Type(clan);
            play.SeeNoMore("Salty Aces");
            play.Click("Apply");
            play.Click("Confirm");
        }
    }

    [Fact]
    public async Task A_leader_builds_his_clan_and_hands_it_over()
    {
        await using var play = await Play.Start(adjust: ForBeginners);
        play.Enter("Lena");
        play.Click("clan");
        play.Click("Create clan");
        play.Click("Sea Dogs");
        play.Type("Old Anchors");
        play.Click(play.All("Create clan").Last());
        play.See("Another clan has this name.");
        play.Wait(1);
        Save(play, "clans-create-error");
        play.Press(Key.A, KeyModifiers.Control);
        play.Type("<b>Cats</b>");
        // Nothing is founded yet: there is more to say.
        play.Press(Key.Enter);
        Assert.Equal("Description", Selection.Current?.Name);
        play.Click("Choose");
        play.Wait(1);
        Save(play, "clans-badges");
        play.Click("Badge 5");
        play.Click("Confirm");
        play.SeeNoMore("Choose a badge");
        play.Click("Toggle");
        play.Wait(.5);
        Save(play, "clans-create");
        play.Click(play.All("Create clan").Last());
        play.Until(() => Clans.MyClan?.Name == "<b>Cats</b>", "the clan");
        play.See("Leader");
        play.Wait(1);
        Save(play, "clans-founded");

        foreach (var bot in new[] { "Zoe_S", "Captain_Bo", "Hugo_M", "BenStar", "Uma_L", "Yara5" })
            play.Server.Command($"clan {bot} join <b>Cats</b>");
        play.See("Pending applications (6)");
        play.Wait(1);
        Save(play, "clans-applicants");
        while (Clans.MyClan!.ApplicantsAmount > 1)
        {
            var left = Clans.MyClan.ApplicantsAmount;
            play.Click("Accept");
            play.Until(() => Clans.MyClan.ApplicantsAmount < left, "the next one");
        }
        play.Click("Decline");
        play.SeeNoMore("Accept");
        play.Wait(1);
        Save(play, "clans-members");
        play.Click("Kick");
        play.Click("Confirm");
        play.Until(() => Clans.MyClan.MemberList.Count == 5, "his end");

        play.Server.Command("row 590");
        play.Click("Missions");
        play.See("x500");
        play.Wait(2);
        Save(play, "clans-mission");
        play.Click("Multipliers");
        play.Wait(1);
        Save(play, "clans-multipliers");
        play.Click("OK");
        play.Server.Command("race 0");
        play.Until(() => Clans.CurrentMission?.IsFinishedOrCompleted == true, "the end of the race");
        play.Wait(1);
        Save(play, "clans-reward");
        play.Click("Collect");
        play.Until(() => Clans.CurrentMission?.IsFinishedOrCompleted == false, "the next race");
        play.See("5,250");

        play.Click("Settings");
        play.Wait(1);
        Save(play, "clans-settings");
        play.Click("Toggle");
        play.Click("Description");
        play.Type("Meow!");
        play.Click("Save");
        play.See("Meow!");
        play.Until(() => Clans.MyClan.Privacy == com.orbalt.common.nio.cmd.data.Clan.Type.open, "the open door");
        play.Server.Command("clan MilaReef join <b>Cats</b>");
        play.Until(() => Clans.MyClan.MemberList.Count == 6, "the new one");

        play.Click("Leave");
        play.Click("Yes");
        play.See("Make leader");
        play.Wait(1);
        Save(play, "clans-successor");
        play.Click("Make leader");
        play.Wait(1);
        Save(play, "clans-rank");
        play.Click("Confirm");
        play.Click("Continue");
        play.Until(() => play.Texts().Any(t => t.StartsWith("You have left", StringComparison.Ordinal)), "the farewell");
        play.Wait(.5);
        Save(play, "clans-left");
        play.Click("Confirm");
        play.See("Find your crew");
        play.Restart();
        play.SeeLobby();
        Assert.Null(Clans.MyClan);
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task Clans_open_with_a_level_and_are_met_in_the_room()
    {
        await using var play = await Play.Start();
        play.Enter("Lena");
        play.Click("clan");
        play.See("Locked");
        play.Wait(1);
        Save(play, "clans-locked");
        play.Press(Key.Escape);
        play.Server.Command("experience 100");
        play.Click("Continue");
        play.See("Clans are open to you now. Find your crew!");
        play.Wait(1);
        Save(play, "clans-unlocked");
        play.Click("Show me");
        play.See("Find your crew");
        play.Wait(3);
        Save(play, "clans-unlocked");

        play.Server.Command("clan Lena join Salty Aces");
        play.Until(() => Clans.MyClan?.Name == "Salty Aces", "the clan");
        play.See("Missions");
        play.Press(Key.Escape);
        play.JoinFor("25");
        play.See("Say something nice");
        play.Wait(3);
        Save(play, "clans-room");
        play.Until(() => Service<Orb.Common.Chat.IChatManager>().GetChannelList().Contains($"#orb.clan.{Clans.MyClan!.Id}"),
            "the clan's own channel");
        play.Click("menu");
        play.Click("clan");
        play.Click("Chat");
        play.See("Your clan talks beside the cards: open the other channels there and choose your clan.");
        Save(play, "clans-to-chat");
        play.Click("To the chat");
        play.Server.Command("clan Zoe_S join Salty Aces");
        play.See("Zoe_S has joined the clan. Ahoy!");
        Save(play, "clans-channel");
        play.Server.Command("clan Lena kick");
        play.Until(() => play.Texts().Any(t => t.EndsWith("has removed you from the clan.", StringComparison.Ordinal)), "the notice");
        play.Wait(1);
        Save(play, "clans-kicked");
        Assert.Null(Clans.MyClan);
        Assert.Empty(play.Failures);
    }
}
