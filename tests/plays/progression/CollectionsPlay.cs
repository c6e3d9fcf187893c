using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.Game;
using Orb.Bingo.Game.Balls;
using Orb.Bingo.Game.Card;
using Orb.Bingo.Game.CardPanel;
using Orb.Bingo.Room;

namespace Orb.Game.Tests.Plays;

/// <summary>Things are found on cards, looked at, looked for, and paid.</summary>
public class CollectionsPlay
{
    [Fact]
    public async Task Where_things_hide_their_pieces_leap_off_a_card()
    {
        await using var play = await Play.Start(adjust: o => o with
        {
            Adjust = content => content.Shorten(sale: 60, ball: 100, result: 20),
        });
        play.Enter("Marlene");
        play.SeeLobby();
        play.Server.Command("hide 1");
        play.Click("collection");
        play.Click("Find pieces");
        play.See("Where would you like to search?");
        play.Wait(.5);
        Save(play, "findroom");
        play.Click("Play");
        play.Until(() => Service<IBingoRoomManager>().GetCurrentRoom() is { JoinPrice: 250_000 }, "a room for it");
        play.SeeNoMore("Collections");
        play.AwaitSale();
        play.Click("Buy1");
        play.Until(() => Service<IGameManager>().BoughtCardsCount.Value == 1, "a card");

        // Four pieces hide behind numbers.
        var card = Service<ICardsPanelManager>().GetBoughtCards().Single();
        var cells = card.Cells.Where(c => c is { CollectionItemId: >= 0 }).ToList();
        Assert.Equal(4, cells.Count);
        play.Server.Command("balls " + string.Join(' ', cells.Select(c => c!.number)));
        // The end of the sale and the four balls; the round waits for slow hands.
        for (var i = 0; i <= cells.Count; i++) play.Server.Command("next");
        play.Until(() => Service<IGameManager>().Playing, "the balls");
        foreach (var cell in cells)
        {
            play.Until(() => Service<IBallsManager>().IsBallShown(cell!.number), "its ball");
            if (cell == cells[0]) Save(play, "hidden");
            play.Click(cell!.Views[ViewType.Regular].Node);
            play.Until(() => cell.Daubed, "the daub");
            play.Wait(.5);
            if (cell == cells[1] || cell == cells[3]) Save(play, "piece" + cells.IndexOf(cell));
        }
        play.See("You have found a piece of a collection!");
        play.Wait(1);
        Save(play, "toast");

        // The results leave time for one look at each; nothing of it lies over the next sale.
        play.Server.Command("finds 1 3");
        play.Server.Command("hold off");
        play.See("Congratulations!");
        play.Wait(1);
        Save(play, "found");
        play.Until(() => play.Server.Command("next").Contains("Buying"), "the next sale");
        play.See("Buy1");
        play.SeeNoMore("Congratulations!");
        play.Wait(3);
        Assert.False(play.Sees("Congratulations!"));
    }

    [Fact]
    public async Task Whole_collections_pay_whoever_looks_at_them()
    {
        await using var play = await Play.Start();
        play.Enter("Marlene");
        play.SeeLobby();
        play.Server.Command("finds 3 3");
        play.Click("collection");
        play.See("Regatta Week");
        play.SeeNoMore("You have found a piece of a collection!");
        Save(play, "event");
        foreach (var (tab, collection) in new[]
            { ("Destinations", "Lighthouse Island"), ("100", "Flea Market"), ("250", "Under the Sea"), ("25", "Beach Day") })
        {
            play.Click(tab);
            play.See(collection);
            play.Wait(1);
            Save(play, collection);
        }
        play.See("3/10");
        play.Server.Command("finds 3 1");
        play.See("4/10");
        play.Click("Close");

        // Whoever has everything gets the reward by looking at it.
        var coins = Service<ICurrentUserCoinsManager>();
        foreach (var collection in new[] { 1, 3, 4 }) play.Server.Command("finds " + collection);
        play.Click("collection");
        play.See("Exclusive dauber");
        play.See("Congratulations!");
        play.Wait(1);
        Save(play, "dauber");
        play.Click("Continue");
        play.Click("25");
        play.Until(() => coins.GetCoins() == 100_000_000, "the coins");
        play.Wait(1);
        Save(play, "claimed");
        play.Click("Thank you");
        play.Click("100");
        play.See("Congratulations!");
        play.Wait(1);
        Save(play, "vouchers");
        play.Click("Continue");
    }
}
