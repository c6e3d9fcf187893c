using Orb.Bingo.Common.DI;
using Orb.Bingo.CurrentUser.Experience.LevelUp;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.CurrentUser.Statistics;
using Orb.Common.Client.content;
using Orb.Driver;
using Orb.Game.Kit;
using Flags = Orb.Bingo.Membership.Membership;

namespace Orb.Game.Tests.Plays;

/// <summary>A player gets on, with the real client and the real server.</summary>
public class LevelPlay
{
    static T Service<T>() => BingoInstaller.Instance.Resolve<T>();

    static void SeeLevel(Play play, int level) =>
        play.Until(() => play.World.Root.All<WindowLevelUpView>().Any(window => window.Node.FindDeep("Level")!.Get<Label>()!.Text == level.ToString()), $"the celebration of level {level}");

    [Fact]
    public async Task Each_level_is_celebrated_once_and_its_gift_paid_once()
    {
        await using var play = await Play.Start();
        SignInPlay.Enter(play, "Lena");
        play.See("5,000");

        // Two levels at once, and a player who leaves before he has taken anything.
        play.Server.Command("experience 1200");
        SeeLevel(play, 2);
        play.Restart();
        SeeLevel(play, 2);
        play.Click("Continue");
        play.See("5,200");
        SeeLevel(play, 3);
        play.Click("Continue");
        play.See("5,450");
        play.See("Something new!");
        play.Click("Close");
        play.SeeNoMore("Something new!");

        play.Restart();
        play.Until(() => Service<ContentPane>().IsLandingScreenVisible && Service<ICurrentUserStatisticsManager>().StatisticsDictionary.GetValueOrDefault(Protocol.STAT_LAST_CLAIMED_LEVEL) == "3", "the lobby and the statistics");
        play.Wait(2);
        play.See("5,450");
        Assert.False(play.Sees("Level up!") || play.Sees("Something new!"));
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task A_new_member_is_one_at_once_and_next_time()
    {
        await using var play = await Play.Start();
        SignInPlay.Enter(play, "Lena");
        play.Server.Command("member 1");
        play.Until(() => Service<ICurrentUserMembershipManager>().CurrentUserMembership.HasFlag(Flags.Vip), "the membership");
        play.Restart();
        play.Until(() => Service<ICurrentUserMembershipManager>().CurrentUserMembership == (Flags.Guest | Flags.Vip), "the membership after a restart");
        Assert.Empty(play.Failures);
    }
}
