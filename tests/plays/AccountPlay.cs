using Orb.Bingo.CurrentUser.ActiveItems;
using Orb.Bingo.CurrentUser.Statistics;
using Orb.Bingo.CurrentUser.Status;
using Orb.Bingo.CurrentUser.StatusMessage;
using Orb.Driver;

namespace Orb.Game.Tests.Plays;

/// <summary>What belongs to the player, with the real client and the real server.</summary>
public class AccountPlay
{
    const int Lifebuoy = 105;


    [Fact]
    public async Task The_server_keeps_what_the_player_uses_says_and_has_done()
    {
        await using var play = await Play.Start();
        SignInPlay.Enter(play, "Lena");
        Service<ICurrentUserStatusManager>().SetCurrentUserPersonalStatus(Protocol.STATUS_BUSY);
        Service<ICurrentUserStatusMessageManager>().ChangeStatusMessage("Sun & <sea>");
        play.Server.Command($"item {Lifebuoy}");
        play.Server.Command($"statistic {Protocol.STAT_PLAYED_ROUNDS} 7");
        SeeAll(play);
        play.Restart();
        SeeAll(play);
        Assert.Empty(play.Failures);
    }

    static void SeeAll(Play play)
    {
        var items = Service<ICurrentUserActiveItemsManager>();
        play.Until(() => items.GetActiveItemByTypeId(items.CommonAvatarFrameTypeId) == Lifebuoy, "the avatar frame");
        play.Until(() => Service<ICurrentUserStatusMessageManager>().GetStatusMessage() == "Sun & <sea>", "the words");
        play.Until(() => Service<ICurrentUserStatisticsManager>().StatisticsDictionary.GetValueOrDefault(Protocol.STAT_PLAYED_ROUNDS) == "7", "the played rounds");
        play.Until(() => Service<ICurrentUserStatusManager>().GetCurrentUserPersonalStatus() == Protocol.STATUS_BUSY, "the status");
    }
}
