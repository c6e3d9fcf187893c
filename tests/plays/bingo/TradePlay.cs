using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.Game;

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
        var (game, coins) = (Service<IGameManager>(), Service<ICurrentUserCoinsManager>());

        long before = coins.GetCoins();
        play.Click("Buy2");
        play.Until(() => game.BoughtCardsCount.Value == 2 && coins.GetCoins() == before - 2 * game.BingoCardPrice.Value, "two cards, paid");
        play.Server.Command("next");
        play.Until(() => game.Playing, "the balls");
        play.PlayOn(() => !game.Playing, "the end of the round");
        play.See("You won", patience: 60);
        play.Until(() => coins.GetCoins() > before, "the winnings");
        Assert.Empty(play.Failures);
    }
}
