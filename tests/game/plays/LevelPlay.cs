using Orb.Bingo.Common.DI;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Common.Client.content;
using Orb.Driver;
using Orb.Server;
using Flags = Orb.Bingo.Membership.Membership;

namespace Orb.Game.Tests.Plays;

/// <summary>A player gets on, with the real client and the real server.</summary>
public class LevelPlay
{
    static T Service<T>() => BingoInstaller.Instance.Resolve<T>();
    static long Coins => Service<ICurrentUserCoinsManager>().GetCoins() / Ledger.Coin;

    [Fact]
    public async Task Each_level_is_celebrated_once_and_its_gift_paid_once()
    {
        await using var play = await Play.Start();
        SignInPlay.Enter(play, "Lena");
        play.Until(() => Coins > 0 && Service<ContentPane>().IsLandingScreenVisible, "coins and the lobby");
        Assert.Equal(1, Service<ICurrentUserExperienceManager>().GetLevelExperienceData().Level);
        var before = Coins;

        // Two levels at once: one window after the other, then what they have opened.
        play.Server.Command("experience 1200");
        play.See("Level up!");
        play.Until(() => play.Sees("2"), "level 2");
        play.Click("Continue");
        play.Until(() => Coins == before + 200, "the gift of level 2");
        play.Until(() => play.Sees("Level up!") && play.Sees("3"), "level 3");
        play.Click("Continue");
        play.Until(() => Coins == before + 450, "the gift of level 3");
        play.See("Something new!");
        play.Click("Close");
        play.SeeNoMore("Something new!");
        play.Wait(3);
        Assert.False(play.Sees("Level up!") || play.Sees("Something new!"));

        // A new member is one at once, and next time.
        play.Server.Command("member 1");
        play.Until(() => Service<ICurrentUserMembershipManager>().CurrentUserMembership.HasFlag(Flags.Vip), "the membership");
        play.Restart();
        play.Until(() => Coins > 0, "coins after the restart");
        play.Wait(3);
        Assert.Equal((before + 450, false), (Coins, play.Sees("Level up!")));
        Assert.Equal(Flags.Guest | Flags.Vip, Service<ICurrentUserMembershipManager>().CurrentUserMembership);
        Assert.Empty(play.Failures);
    }
}
