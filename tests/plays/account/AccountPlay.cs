using Orb.Bingo.CurrentUser.ActiveItems;
using Orb.Bingo.CurrentUser.Statistics;
using Orb.Bingo.CurrentUser.Status;
using Orb.Bingo.CurrentUser.StatusMessage;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Loading;
using Orb.Common.Client;
using Orb.Common.Guest;
using Orb.Framework.WindowSystem;

namespace Orb.Game.Tests.Plays;

/// <summary>What belongs to the player, with the real client and the real server.</summary>
public class AccountPlay
{
    const int Lifebuoy = 105;

    [Fact]
    public async Task The_server_keeps_what_the_player_uses_says_and_has_done()
    {
        await using var play = await Play.Start();
        play.Enter("Lena");
        Service<ICurrentUserStatusManager>().SetCurrentUserPersonalStatus(Protocol.STATUS_BUSY);
        Service<ICurrentUserStatusMessageManager>().ChangeStatusMessage("Sun & <sea>");
        play.Server.Command($"item {Lifebuoy}");
        play.Server.Command($"statistic {Protocol.STAT_PLAYED_ROUNDS} 7");
        SeeAll(play);
        play.Restart();
        SeeAll(play);
        Assert.Empty(play.Failures);
    }

    /// <summary>As when he signs in with an identity that has an account already.</summary>
    [Fact]
    public async Task Whoever_goes_on_as_another_player_leaves_nothing_of_the_first_behind()
    {
        await using var play = await Play.Start();
        play.Enter("Lena");
        play.Server.Command("member Lena 2");
        play.Server.Command("staff Lena employee");
        play.Server.Command("coins Lena 700");
        play.Restart();
        play.Until(() => Membership.HasFlag(Flags.SVip | Flags.Employee), "the membership");
        play.Click("Wonderful");
        Env.SetUserValue("USER_CFG_WISH", "mine");

        var credential = await play.Server.Run(game =>
        {
            var (account, credential) = game.Feature<Server.Entrance>().Create("Otto");
            game.Ledger.Book(account, "test", [(Server.Unit.Experience, 300)]);
            game.Ledger.SetStatistic(account, Protocol.STAT_LAST_CLAIMED_LEVEL, 3);
            return credential;
        });
        var sender = Service<IMessageSyncSender>();
        var answer = sender.GetMessage<SSOLoginResultSync>();
        (answer.NameAlreadyRegistered, answer.UserName, answer.EncryptedPassword) = (true, "Otto", credential);
        // The server takes its time, so that the loading window covers the lobby.
        using var covered = new ManualResetEventSlim();
        var slow = play.Server.Run(_ => covered.Wait(TimeSpan.FromMinutes(1)));
        sender.Send(answer);
        play.See("You have been here before");
        play.Click("Yes");
        play.Until(() => Service<IWindowManager>().IsOpened<LoadingWindowController>(), "the loading window");
        play.Wait(.5);
        covered.Set();
        Assert.True(await slow);

        play.See("Welcome back! You are playing as Otto.");
        play.Click("OK");
        play.See("All rooms");
        play.SeeNoMore("From level 2");
        play.Until(() => Service<ICurrentUserCoinsManager>().GetCoins() == 5000 * 10_000, "his coins");
        Assert.Equal((3, Flags.Guest), (Service<ICurrentUserExperienceManager>().GetLevelExperienceData().Level, Membership));
        Assert.False(Env.Exists("USER_CFG_WISH"));
        Assert.Empty(play.Failures);
    }

    static Flags Membership => Service<ICurrentUserMembershipManager>().CurrentUserMembership;

    static void SeeAll(Play play)
    {
        var items = Service<ICurrentUserActiveItemsManager>();
        play.Until(() => items.GetActiveItemByTypeId(items.CommonAvatarFrameTypeId) == Lifebuoy, "the avatar frame");
        play.Until(() => Service<ICurrentUserStatusMessageManager>().GetStatusMessage() == "Sun & <sea>", "the words");
        play.Until(
            () => Service<ICurrentUserStatisticsManager>().StatisticsDictionary.GetValueOrDefault(Protocol.STAT_PLAYED_ROUNDS) == "7",
            "the played rounds");
        play.Until(() => Service<ICurrentUserStatusManager>().GetCurrentUserPersonalStatus() == Protocol.STATUS_BUSY, "the status");
    }
}
