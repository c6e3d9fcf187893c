using Orb.Bingo.AutoOpen;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.Tutorial.Old;
using Orb.Bingo.Tutorial.Screen;
using Orb.Common.Client.content;
using Orb.Framework.Core.Signals;

namespace Orb.Game.Tests.Plays;

/// <summary>What explains single things later on.</summary>
public class GuidePlay
{
    static void Save(Play play, string name, double after = 1) => Services.Save(play, name, after);

    [Fact]
    public async Task From_level_2_on_two_tips_explain_the_layouts_until_one_is_chosen()
    {
        await using var play = await Play.Start(adjust: o => o with
        {
            Adjust = c =>
            {
                c.Shorten(sale: 60, ball: 300, result: 3);
                c.Parameters["AUTOMATIC_ROOMS_UNLOCK_LEVEL"] = "1"; // else the new level tells of them
            },
            Tutorials = true,
        });
        play.Enter("Annabel");
        FirstGamePlay.LeaveFirstRound(play);
        play.SeeLobby();
        play.Server.Command("experience 100");
        play.See("Level up!");
        play.Click("Continue");
        play.See("Something new!");
        play.Wait(1);
        play.Press(Key.Escape);
        play.SeeNoMore("Something new!");
        play.JoinFor("25");
        play.AwaitSale();
        play.Click("Buy2");
        play.See("Lots of cards? Press here to arrange them differently.");
        Save(play, "tip-1");
        play.Click("Layout");
        play.See("Choose what your eyes like best.");
        Save(play, "tip-2");
        play.Click("Big pairs");
        play.SeeNoMore("Choose what your eyes like best.");
        Assert.True(Service<Orb.Bingo.TutorialTooltip.TooltipTutorialUserConfig>().CardLayoutTutorialCompleted.Value);
        Assert.Empty(play.Failures);
    }

    sealed class Started(ITutorialManager manager, Quiet quiet, ICurrentUserCoinsManager coins, ISignalSender signals)
        : TutorialRoomlistMobile(manager, quiet, coins, signals)
    {
        public override bool CanStart => true;
    }

    /// <summary>Nothing in the game begins these two by itself.</summary>
    [Fact]
    public async Task The_way_into_the_first_room_and_the_screen_for_explanations_wait_for_a_use()
    {
        await using var play = await Play.Start();
        play.Enter("Annabel");
        play.SeeLobby();
        play.See("25");
        var lesson = new Started(Service<ITutorialManager>(), Service<Quiet>(), Service<ICurrentUserCoinsManager>(),
            Service<ISignalSender>())
        {
            TutorialSettings = new()
            {
                id = 5, steps = [new() { settings = new() { ["StepKey"] = "TutorialRoomlistMobile", ["CoinValue"] = "250000" } }],
            },
        };
        lesson.StartTutorial();
        play.Wait(4);
        play.JoinFor("25");
        play.Until(() => TutorialRoomlistMobile.tutorialIdToBeFinished == 5, "the end");
        TutorialRoomlistMobile.tutorialIdToBeFinished = -1;

        var screen = Service<ScreenTutorial>();
        screen.Init();
        screen.OnSLoaded();
        Service<ContentPane>().ShowScreen(screen);
        play.Until(() => screen.IsVisible && play.Sees("Scenery"), "the screen");
        Service<ContentPane>().ShowScreenLobby();
        play.Until(() => !screen.IsVisible && Service<ContentPane>().IsLandingScreenVisible, "the lobby");
        Assert.Empty(play.Failures);
    }
}
