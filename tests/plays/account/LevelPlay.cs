using Orb.Bingo.Casino;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Experience.LevelUp;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.CurrentUser.Statistics;
using Orb.Bingo.Room;
using Orb.Common.Client.content;
using Orb.Server;

namespace Orb.Game.Tests.Plays;

/// <summary>A player gets on, with the real client and the real server.</summary>
public class LevelPlay
{
    static void SeeLevel(Play play, int level) =>
        play.Until(
            () => play.World.Root.All<WindowLevelUpView>()
                .Any(window => window.Node.FindDeep("Level")!.Get<Label>()!.Text == level.ToString()), $"the celebration of level {level}");

    [Fact]
    public async Task Each_level_is_celebrated_once_and_its_gift_paid_once()
    {
        await using var play = await Play.Start(adjust: o
            => o with { Adjust = content => content.Parameters["TEAMS_ENABLE_WELCOME_WINDOW"] = "false" });
        play.Enter("Lena");
        play.See("5,000");

        // Two levels at once, and a player who leaves before he has taken anything.
        play.Server.Command("experience 300");
        SeeLevel(play, 2);
        play.Restart();
        SeeLevel(play, 2);
        play.Click("Continue");
        play.See("5,300");
        play.See("Clans are open to you now. Find your crew!");
        play.Click("Close");
        SeeLevel(play, 3);
        play.Click("Continue");
        play.See("5,600");
        play.See("Automatic rooms are open to you now: there your cards daub themselves.");
        play.Click("Close");
        play.SeeNoMore("Something new!");

        play.Restart();
        play.Until(
            () => Service<ContentPane>().IsLandingScreenVisible && Service<ICurrentUserStatisticsManager>().StatisticsDictionary
                .GetValueOrDefault(Protocol.STAT_LAST_CLAIMED_LEVEL) == "3", "the lobby and the statistics");
        play.Wait(2);
        play.See("5,600");
        Assert.False(play.Sees("Level up!") || play.Sees("Something new!"));
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task A_new_level_waits_until_the_player_has_left_the_side_games()
    {
        await using var play = await Play.Start();
        play.Enter("Lena");
        play.Click("Casino");
        play.Click("Hi-lo");
        play.Until(() => Service<ICasinoManager>().GameStarted, "the game");
        play.Server.Command("experience 100");
        play.Until(() => Service<ICurrentUserExperienceManager>().GetLevelExperienceData().Level == 2, "level 2");

        // From one game to the next the way leads past the lobby.
        play.Click("Games");
        play.Click("Money wheel");
        play.See("Place your bets");
        play.Wait(1.5);
        Assert.False(play.Sees("Level up!"));
        play.Click("Leave");
        SeeLevel(play, 2);
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task In_a_room_a_new_level_leads_to_the_best_one_that_it_opens()
    {
        await using var play = await Play.Start();
        play.Enter("Lena");
        play.Server.Command("param ENABLE_ROOM_UNLOCK_DIALOG true");
        // Between two rounds he would celebrate at once.
        play.SitDown("Sandcastle");
        play.Server.Command("statistic 103 4");
        play.Server.Command("experience 1200");
        play.Until(() => Service<ICurrentUserExperienceManager>().GetLevelExperienceData().Level == 5, "level 5");
        Assert.False(play.Sees("Level up!"));

        Service<ICurrentUserExperienceWindowManager>().ForceShowLevelUpDialog();
        SeeLevel(play, 5);
        play.Click("Continue");
        play.See("A new room!");
        play.Click("Play now!");
        play.Until(() => Service<IBingoRoomManager>().GetCurrentRoom().JoinPrice == 250 * Ledger.Coin, "the room for 250");
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task Members_are_celebrated_as_often_as_they_rise()
    {
        await using var play = await Play.Start();
        play.Enter("Lena");

        // Somebody else's membership is none of ours.
        await play.Server.Run(game =>
        {
            game.SendToAll(new SUpdatePlayerVIPStatus { uid = 1, vip = true, svip = true });
            return true;
        });
        play.Server.Command("coins 5");
        play.See("5,005");
        Assert.Equal(Flags.Guest, Membership);

        foreach (var level in new[] { 1, 2 })
        {
            play.Server.Command($"member {level}");
            play.See("Welcome to the sunny side!");
            play.Click("Wonderful");
            play.SeeNoMore("Welcome to the sunny side!");
        }
        Assert.Equal(Flags.Guest | Flags.Vip | Flags.SVip, Membership);
        play.Restart();
        play.Until(() => Membership == (Flags.Guest | Flags.Vip | Flags.SVip) && Service<ContentPane>().IsLandingScreenVisible,
            "the membership after a restart");
        play.Wait(2);
        Assert.False(play.Sees("Welcome to the sunny side!"));

        // Many days later it is about to end, and then it is over.
        await play.Server.Run(game =>
        {
            var (me, until) = (game.Players.Values.Single().Account, DateTimeOffset.UtcNow.AddHours(12).ToUnixTimeSeconds());
            game.Accounts.SetMembership(me, 2, until);
            game.Accounts.SetSetting(me, "USER_CFG_LAST_MEMBERSHIP_UPGRADE_TS", "1");
            game.Accounts.SetSetting(me, "USER_CFG_LAST_MEMBERSHIP_EXPIRATION_TS", until.ToString());
            return true;
        });
        play.Restart();
        play.See("You are a super VIP for another");
        play.Click("Later");
        play.Server.Command("member 0");
        play.Restart();
        play.Until(() => Membership == (Flags.Guest | Flags.Normal), "the end of the membership");
        Assert.Empty(play.Failures);
    }

    static Flags Membership => Service<ICurrentUserMembershipManager>().CurrentUserMembership;
}
