using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.Game;
using Orb.Bingo.Game.Balls;
using Orb.Bingo.Game.CardPanel;
using Orb.Bingo.Room;

namespace Orb.Game.Tests.Plays;

/// <summary>Cards are bought, prizes won and counted.</summary>
public class TradePlay
{
    [Theory]
    [InlineData("Sandcastle")]
    [InlineData("Message in a Bottle")]
    public async Task A_player_buys_cards_wins_and_is_paid(string name)
    {
        await using var play = await Play.Start(adjust: o => o with { Adjust = c => c.Shorten(sale: 60, ball: 200, result: 60) });
        play.Enter("Marlene");
        play.See("Join");
        var (rooms, game, coins) = (Service<IBingoRoomManager>(), Service<IGameManager>(), Service<ICurrentUserCoinsManager>());
        rooms.JoinRoom(rooms.DataValues.First(r => r.Name == name), hideGlassPane: true);
        play.Until(() => rooms.GetCurrentRoom()?.Name == name && play.Server.Command("next").Contains("Buying"), "a sale");
        play.Server.Command("hold");

        long before = coins.GetCoins();
        play.Click("Buy2");
        play.Until(() => game.BoughtCardsCount.Value == 2 && coins.GetCoins() == before - 2 * game.BingoCardPrice.Value, "two cards, paid");
        play.Server.Command("hold off");
        play.Until(() => game.Playing, "the balls");
        play.Until(() =>
        {
            play.Server.Command("win Marlene");
            Daub();
            return !game.Playing;
        }, "the end of the round", patience: 60);
        play.See("You won");
        play.Until(() => coins.GetCoins() > before, "the winnings");
        Assert.Empty(play.Failures);
    }

    static void Daub()
    {
        var (cards, balls) = (Service<ICardsPanelManager>(), Service<IBallsManager>());
        foreach (var card in cards.GetBoughtCards())
            foreach (var cell in card.Cells)
                if (cell is { Daubed: false } && balls.IsBallShown(cell.number)) cards.Scratch(cell.x, cell.y, card.Id);
    }
}
