using Orb.Bingo.Game;
using Orb.Bingo.Game.LeaveRoom;
using Orb.Framework.WindowSystem;

namespace Orb.Game.Tests.Plays;

/// <summary>Whoever comes back finds his gift, and behind it the rooms. What else there is waits until he has played.</summary>
public class ReturnPlay
{
    const string Name = "Marlene";

    [Theory, InlineData(false), InlineData(true)]
    public async Task The_gift_comes_first_and_one_invitation_after_a_round(bool desktop)
    {
        await using var play = await Play.Start(desktop: desktop, adjust: o => o with
        {
            Quiet = false,
            Adjust = content =>
            {
                (content.Levels.Regatta, content.Parameters["TEAMS_UNLOCK_LEVEL"]) = (1, "1");
                (content.Parameters["INTRO_VIDEO_MIN_LEVEL"], content.Parameters["ENABLE_BUY_CARD_DIALOG"]) = ("9", "false");
            },
        });
        play.Enter(Name);
        play.Click("Thank you");
        play.See("Day 1");
        play.Server.Command("midnight");
        play.Restart();
        play.See("Day 1");
        play.Click("Close");
        play.SeeNoMore("Daily gifts");
        play.Wait(3);
        Assert.False(Service<IWindowManager>().IsCovered());

        play.SitDown("Sandcastle");
        play.Click("Buy1");
        play.Until(() => Service<IGameManager>().BoughtCardsCount.Value == 1, "a card");
        var over = false;
        Service<Orb.Framework.Core.Signals.ISignalSubscriber>().Subscribe<EndOfRoundSignal>(_ => over = true);
        play.Until(() =>
        {
            play.Server.Command("win " + Name);
            play.Server.Command("next");
            return over;
        }, "the end of the round", 90);
        Service<ILeaveRoomManager>().TryLeaveRoom();
        play.See("Set sail!");
        play.Click("Close");
        play.SeeNoMore("Set sail!");
        play.Wait(3);
        Assert.False(play.Sees("Who sails with you?"));
        Assert.Empty(play.Failures);
    }
}
