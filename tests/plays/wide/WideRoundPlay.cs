using Orb.Bingo.Game;
using Orb.Bingo.Game.LeaveRoom;
using Orb.Bingo.Room;
using Orb.Common.Client.content;

namespace Orb.Game.Tests.Plays;

/// <summary>A round in the presentation for large screens, by pointer.</summary>
public class WideRoundPlay
{
    static IGameManager Round => Service<IGameManager>();

    internal static Task<Play> Start(bool bots = false) => Play.Start(desktop: true, adjust: o => o with
    {
        Adjust = content =>
        {
            if (!bots) content.Bots.People.Clear();
            content.Shorten(sale: 60, ball: 100, result: 14);
            (content.Parameters["AUTOMATIC_ROOMS_UNLOCK_LEVEL"], content.Parameters["AUTO_SCRATCH_MIN_LEVEL"]) = ("1", "1");
        },
    });

    [Fact]
    public async Task Cards_are_bought_with_one_press_and_a_confirmation_and_daubed_to_the_end()
    {
        await using var play = await Start();
        play.Enter("Marlene");
        Join(play, "Sandcastle");
        play.Click("Buy2");
        play.Click("Accept");
        play.Until(() => Round.BoughtCardsCount.Value == 2, "two cards");

        // Whoever looks at the other rooms keeps his seat.
        Service<ILeaveRoomManager>().TryLeaveRoom();
        play.Until(() => Service<ContentPane>().IsLandingScreenVisible, "the lobby");
        play.Wait(1);
        Service<ContentPane>().ShowScreenGame();
        play.See("BuyAll");
        Assert.Equal(2, Round.BoughtCardsCount.Value);

        // The question about another card goes with the sale.
        play.Click("Buy1");
        play.See("Buy cards");
        play.Server.Command("next");
        play.Until(() => Round.Playing, "the balls");
        play.SeeNoMore("Buy cards");
        play.Click("Canister");
        play.See("Drawn balls");
        play.Click(play.Find("ballsOverview")!.Find("Close")!);
        play.SeeNoMore("Drawn balls");
        play.Click("Canister");
        var rowIsNamed = false;
        play.PlayOn(() =>
        {
            rowIsNamed |= play.Find("Prize_Horizontal")?.All<Label>().Any(l => l.Text == "Marlene") == true;
            return !Round.Playing;
        }, "the end of the round");
        Assert.True(rowIsNamed, "Nobody saw who had won the row.");
        play.See("Results");
        play.SeeNoMore("Drawn balls");
        play.See("Marlene");
        // A full card brings the next level, which is celebrated here.
        play.See("Level up!");
        play.Click("Continue");
        play.See("Something new!");
        play.Wait(1);
        play.Press(Key.Escape);
        play.SeeNoMore("Something new!");
        play.Click("Details");
        play.See("Rounds played");
        play.Click("Show the cards");
        play.Click("Back to the results");
        play.See("Results");
        // The next round needs no click, and nothing comes between.
        play.Server.Command("hold off");
        play.Until(() =>
        {
            Assert.False(play.Sees("One moment, please"));
            return play.Sees("BuyAll");
        }, "the next sale");
        play.SeeNoMore("Results");
        Assert.Equal(0, Round.BoughtCardsCount.Value);
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task A_room_has_the_scenery_of_its_theme()
    {
        await using var play = await Start();
        play.Enter("Marlene");
        Join(play, "Sandcastle");
        Assert.Null(Scenery());
        play.Click("leave");
        play.Until(() => Service<ContentPane>().IsLandingScreenVisible, "the lobby");
        // There is no seat for her yet, but she sees the room.
        var rooms = Service<IBingoRoomManager>();
        rooms.JoinRoom(rooms.DataValues.First(r => r.Name == "Fireworks Night"), hideGlassPane: true);
        play.Until(() => Scenery() != null, "fireworks");
        Assert.Empty(play.Failures);

        Node? Scenery() => play.See("ScreenGame").Find("Theme")!.Children.FirstOrDefault();
    }

    internal static void Join(Play play, string name)
    {
        play.Until(() => Service<ContentPane>().IsLandingScreenVisible, "the lobby");
        play.SitDown(name);
    }

    /// <summary>In a room that sells cards: until the first ball.</summary>
    internal static void BeginWithTwoCards(Play play)
    {
        play.Click("Buy2");
        play.Click("Accept");
        play.Until(() => Round.BoughtCardsCount.Value == 2, "two cards");
        play.Server.Command("next");
        play.Until(() => Round.Playing, "the balls");
    }
}
