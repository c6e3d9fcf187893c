using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.Game;
using Orb.Bingo.Game.Balls;
using Orb.Bingo.Game.Card;
using Orb.Bingo.Game.CardPanel;
using Orb.Bingo.Room;

namespace Orb.Game.Tests.Plays;

/// <summary>Whole rounds by pointer: cards are bought and daubed, prizes won and paid.</summary>
public class TradePlay
{
    [Theory]
    [InlineData("Sandcastle")]
    [InlineData("Speedboat")]
    [InlineData("Message")]
    [InlineData("Tea")]
    public async Task A_player_buys_cards_wins_and_is_paid(string room)
    {
        await using var play = await Play.Start(adjust: o => o with { Adjust = c => c.Shorten(sale: 60, ball: 200, result: 60) });
        play.Enter("Marlene");
        play.See("Join");
        var (rooms, game, coins) = (Service<IBingoRoomManager>(), Service<IGameManager>(), Service<ICurrentUserCoinsManager>());
        rooms.JoinRoom(rooms.DataValues.First(r => r.Name!.StartsWith(room)), hideGlassPane: true);
        play.Until(() => game.BingoCardPrice.Value > 0 && play.Server.Command("next " + room).Contains("Buying"), "a sale");
        play.Server.Command("hold " + room);

        long before = coins.GetCoins();
        play.Click("Buy2");
        play.Until(() => game.BoughtCardsCount.Value == 2 && coins.GetCoins() == before - 2 * game.BingoCardPrice.Value, "two cards, paid");
        play.Server.Command($"hold {room} off");
        play.Until(() => game.Playing, "the balls");
        play.Until(() =>
        {
            play.Server.Command("win Marlene");
            Daub(play);
            return !game.Playing;
        }, "the end of the round", patience: 60);
        play.See("You won", patience: 60);
        play.Until(() => coins.GetCoins() > before, "the winnings");
        Assert.Empty(play.Failures);
    }

    /// <summary>A card that celebrates can't be reached; its numbers wait.</summary>
    static void Daub(Play play)
    {
        foreach (var card in Service<ICardsPanelManager>().GetBoughtCards())
            for (var i = 0; i < card.Cells.Count; i++)
                if (card.Cells[i] is { Daubed: false } cell && Service<IBallsManager>().IsBallShown(cell.number))
                    play.Click(card.GetMultiViewPresenter.Views[ViewType.Regular].CellAt(i)!.Node);
    }
}
