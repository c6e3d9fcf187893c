using Orb.Bingo.Bet;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Common.Client;
using Orb.Bingo.Game.Balls.Tube;

namespace Orb.Game.Tests.Plays;

public class BetPlay
{
    const string Room = "Sandcastle";

    [Fact]
    public async Task The_player_names_the_first_ball_and_is_paid()
    {
        await using var play = await Play.Start(large: true, adjust: o => o with
        {
            Adjust = content =>
            {
                content.Bots.People.Clear();
                content.Shorten(sale: 60, ball: 3000, result: 5);
            }
        });
        play.Enter("Marlene");
        play.SeeLobby();
        play.SitDown(Room);
        Assert.Null(play.Find("Bet"));
        play.Click("Buy1");
        play.Click("Bet");
        play.Click("Bet12");
        play.Click("Bet44");
        play.Wait(.5);
        Save(play, "bet-window");
        play.Click("Place the bet");
        play.SeeNoMore("First ball bet");
        play.Wait(2.5);
        Save(play, "bet-tube");
        Assert.Null(play.Find("Bet"));

        // He comes back to it after a lost connection.
        play.Server.Command("drop");
        play.Until(() => Env.GetClient().StateId != Protocol.STATE_GAME_ROUND_START, "the loss");
        play.Until(() => Env.GetClient().StateId == Protocol.STATE_GAME_ROUND_START && play.World.Root.All<BetBall>().Count > 0,
            "the bet again", 60);

        play.Server.Command($"balls {Room} 44 1 17");
        play.Server.Command("hold off");
        play.Until(() => play.Server.Command("rooms").Contains(Room), "the ball");
        play.See("Winner");
        play.Wait(.5);
        Save(play, "bet-won");
        play.Until(() => Service<ICurrentUserCoinsManager>().GetCoins() / 10_000 == 5000 - 25 - 25 + 1625, "the win");

        // While his ball lies there, and after it has gone, each drawn ball has its own place.
        play.Until(() => play.World.Root.All<BallView>().Count(b => b.ActiveAndEnabled) == 3, "three balls");
        play.Server.Command("hold");
        play.Wait(5);
        var places = play.World.Root.All<BallView>().Where(b => b.ActiveAndEnabled).Select(b => b.Node.WorldBounds.Center.X).Order().ToArray();
        Assert.All(places.Zip(places.Skip(1)), pair => Assert.InRange(pair.Second - pair.First, BallView.Diameter, BallView.Diameter * 1.5f));
        play.Server.Command("hold off");

        // Who hasn't placed a bet isn't asked any more when the balls roll.
        play.Until(() => play.Server.Command($"next {Room}").Contains("Buying"), "the next sale");
        play.Server.Command("hold");
        play.Click("Buy1");
        play.Click("Bet");
        play.See("First ball bet");
        play.Server.Command($"next {Room}");
        play.SeeNoMore("First ball bet");
        play.SeeNoMore("Bet");
        Assert.Empty(play.Failures);
    }
}
