using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.Game;
using Orb.Bingo.Game.Balls;
using Orb.Bingo.Game.Card;
using Orb.Bingo.Game.CardPanel;

namespace Orb.Game.Tests.Plays;

/// <summary>Whole rounds by pointer: cards are bought and daubed, prizes won and paid.</summary>
public class TradePlay
{
    [Theory]
    [InlineData("Sandcastle")]
    [InlineData("Speedboat")]
    [InlineData("Message in a Bottle")]
    [InlineData("Tea Garden")]
    public async Task A_player_buys_cards_wins_and_is_paid(string room)
    {
        await using var play = await Play.Start();
        play.Enter("Marlene");
        play.See("Join");
        play.SitDown(room);
        var (game, balls, coins) = (Service<IGameManager>(), Service<IBallsManager>(), Service<ICurrentUserCoinsManager>());

        long before = coins.GetCoins();
        play.Click("Buy2");
        play.Until(() => game.BoughtCardsCount.Value == 2 && coins.GetCoins() == before - 2 * game.BingoCardPrice.Value, "two cards, paid");
        play.Server.Command("next");
        play.Until(() => game.Playing, "the balls");
        // The room's clock stands still: the others can't win everything while a busy machine daubs.
        var called = 0;
        play.Until(() =>
        {
            if (Waiting() is { } number) play.Click(number);
            else if (balls.PlayedBalls.Count == called)
            {
                play.Server.Command("win Marlene");
                play.Server.Command("next");
                called++;
            }
            return !game.Playing;
        }, "the end of the round", patience: 60);
        play.See("You won", patience: 60);
        play.Until(() => coins.GetCoins() > before, "the winnings");
        Assert.Empty(play.Failures);

        Node? Waiting() => Service<ICardsPanelManager>().GetBoughtCards().SelectMany(c => c.Cells)
            .FirstOrDefault(c => c is { Daubed: false } && balls.IsBallShown(c.number))?.Views[ViewType.Regular].Node;
    }
}
