using Orb.Bingo.Game;
using Orb.Bingo.Game.Balls;
using Orb.Bingo.Game.Card;
using Orb.Bingo.Game.CardPanel;
using Orb.Bingo.Game.LeaveRoom;
using Orb.Bingo.Room;
using Orb.Common.Client.content;

namespace Orb.Game.Tests.Plays;

/// <summary>A round in the presentation for large screens, by pointer.</summary>
public class WideRoundPlay
{
    static IGameManager Round => Service<IGameManager>();

    internal static Task<Play> Start(int ball = 100, bool bots = false) => Play.Start(desktop: true, adjust: o => o with
    {
        Adjust = content =>
        {
            if (!bots) content.Bots.People.Clear();
            content.Shorten(sale: 60, ball: ball, result: 14);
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
        play.Server.Command("hold off");
        play.Server.Command("next");
        play.Until(() => Round.Playing, "the balls");
        play.SeeNoMore("Buy cards");
        play.Click("Canister");
        play.See("Drawn balls");
        play.Click(play.Find("ballsOverview")!.Find("Close")!);
        play.SeeNoMore("Drawn balls");
        play.Click("Canister");
        var rowIsNamed = false;
        play.Until(() =>
        {
            rowIsNamed |= play.Find("Prize_Horizontal")?.All<Label>().Any(l => l.Text == "Marlene") == true;
            return !Round.Playing || !Daub(play);
        }, "the end of the round", patience: 90);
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
        // The next round needs no click.
        play.See("BuyAll");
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
        Join(play, "Fireworks Night");
        play.Until(() => Scenery() != null, "fireworks");
        Assert.Empty(play.Failures);

        Node? Scenery() => play.See("ScreenGame").Find("Theme")!.Children.FirstOrDefault();
    }

    internal static void Join(Play play, string name)
    {
        var rooms = Service<IBingoRoomManager>();
        play.Until(() => Service<ContentPane>().IsLandingScreenVisible, "the lobby");
        rooms.JoinRoom(rooms.DataValues.First(r => r.Name == name), hideGlassPane: true);
        play.Until(() => rooms.GetCurrentRoom().Name == name && play.Server.Command($"next {name}").Contains("Buying"),
            $"a sale in {name}");
        play.Server.Command("hold");
    }

    /// <summary>In a room that sells cards: until the first ball.</summary>
    internal static void BeginWithTwoCards(Play play)
    {
        play.Click("Buy2");
        play.Click("Accept");
        play.Until(() => Round.BoughtCardsCount.Value == 2, "two cards");
        play.Server.Command("hold off");
        play.Server.Command("next");
        play.Until(() => Round.Playing, "the balls");
    }

    /// <summary>Presses one drawn number. Always true.</summary>
    internal static bool Daub(Play play)
    {
        play.Server.Command("win Marlene");
        var waiting = Service<ICardsPanelManager>().GetBoughtCards().SelectMany(c => c.Cells).FirstOrDefault(c
            => c is { Daubed: false, number: > 0 } && Service<IBallsManager>().IsBallShown(c.number));
        if (waiting != null && Round.DaubingMode.Value == DaubingMode.Manual) play.Click(waiting.Views[ViewType.Regular].Node);
        return true;
    }
}
