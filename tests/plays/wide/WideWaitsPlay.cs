using Orb.Bingo.Client.content;
using Orb.Bingo.Game;
using Orb.Common.Client.content;
using Orb.Common.Client.list.view;

namespace Orb.Game.Tests.Plays;

/// <summary>What keeps a player of the wide presentation from his round, and goes by itself.</summary>
public class WideWaitsPlay
{
    [Fact]
    public async Task Whoever_must_wait_is_told_why_and_plays_on()
    {
        await using var play = await WideRoundPlay.Start(bots: true);
        play.Enter("Marlene");
        WideRoundPlay.Join(play, "Sandcastle");
        play.Server.Command("lock Marlene");
        play.See("Wait for the next round");

        // The players of the room: her own row is in sight, until she looks for somebody else.
        var players = (PlayerTableViewWeb)((ContentPaneWeb)Service<ContentPane>()).PlayerTable!.View!;
        // However few have come, they don't fit.
        players.Node.OffsetMin += new System.Numerics.Vector2(0, 200);
        play.Until(() => players.GetScrollPosition() > 0, "her own row");
        play.Until(() =>
        {
            if (players.GetScrollPosition() == 0) return true;
            play.World.Input.Move(players.Node.WorldBounds.Center);
            play.World.Input.Wheel(new(0, 100)); // for a moment the game may take none
            return false;
        }, "the first row");
        play.Server.Command("unlock Marlene");
        play.SeeNoMore("Wait for the next round");

        play.Click("Buy1");
        play.Click("Accept");
        play.Until(() => Service<IGameManager>().BoughtCardsCount.Value == 1, "the card");
        play.Server.Command("alone");
        play.Server.Command("hold off");
        play.Until(() => play.Texts().Any(t => t.Contains("back in your account")), "his coins to be back");

        // A round without him, that ends early.
        play.AwaitSale();
        play.See("BuyAll");
        play.Server.Command("next");
        play.See("Onlooker");
        play.Server.Command("hold off");
        play.Server.Command("superbingo 25");
        play.See("Super bingo is about to start!");
        play.Click("Rooms");
        play.See("Ready");
        play.See("BuyAll", patience: 60);
        Assert.False(play.Sees("Onlooker"));
        Assert.Empty(play.Failures);
    }
}
