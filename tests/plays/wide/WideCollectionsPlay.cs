using System.Numerics;
using Orb.Bingo.Game;
using Orb.Bingo.Game.Balls;
using Orb.Bingo.Game.Card;
using Orb.Bingo.Game.CardPanel;
using Orb.Bingo.Room;

namespace Orb.Game.Tests.Plays;

/// <summary>What was found on the cards goes to its place in the header.</summary>
public class WideCollectionsPlay
{
    [Fact]
    public async Task A_finished_thing_flies_to_the_collections()
    {
        await using var play = await WideRoundPlay.Start();
        play.Enter("Marlene");
        play.Server.Command("hide 1");
        WideRoundPlay.Join(play, Service<IBingoRoomManager>().DataValues.First(r => r.JoinPrice == 250_000).Name!);
        play.Click("Buy1");
        play.Click("Accept");
        play.SeeNoMore("Accept");
        play.Until(() => Service<IGameManager>().BoughtCardsCount.Value == 1, "a card");
        var cells = Service<ICardsPanelManager>().GetBoughtCards().Single().Cells.Where(c => c is { CollectionItemId: >= 0 }).ToList();
        play.Server.Command("balls " + string.Join(' ', cells.Select(c => c!.number)));
        for (var i = 0; i <= cells.Count; i++) play.Server.Command("next"); // the end of the sale, and its numbers
        play.Until(() => Service<IGameManager>().Playing, "the balls");
        foreach (var cell in cells)
        {
            play.Until(() => Service<IBallsManager>().IsBallShown(cell!.number), "its ball");
            play.Click(cell!.Views[ViewType.Regular].Node);
            play.Until(() => cell.Daubed, "the daub");
        }
        var leaping = cells[^1]!.Views[ViewType.Regular].Node.GetInChildren<CardCellCollectionItem>()!.Node.Find("Place")!;
        var home = Service<ICardsPanelManager>().CollectionPoint;
        play.Until(() => Vector2.Distance(leaping.WorldPosition, home) < 100, "its arrival");
        Assert.Empty(play.Failures);
    }
}
