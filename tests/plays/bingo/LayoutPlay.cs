using Orb.Bingo.Game;
using Orb.Bingo.Game.Balls;
using Orb.Bingo.Game.Card;
using Orb.Bingo.Game.CardLayout;
using Orb.Bingo.Game.CardPanel;

namespace Orb.Game.Tests.Plays;

/// <summary>The player lays out his cards as he likes, and daubs in every layout.</summary>
public class LayoutPlay
{
    [Fact]
    public async Task Numbers_are_daubed_in_every_layout()
    {
        await using var play = await Play.Start();
        play.Enter("Marlene");
        play.See("Join");
        play.SitDown("Sandcastle");
        play.Click("Buy4");

        var panel = Service<ICardsPanelManager>();
        play.Until(() => panel.GetBoughtCards().Count == 4, "four cards");
        // The room's clock stands still: each ball comes when it is called.
        play.Server.Command("next");
        foreach (var (name, type) in new[]
            { ("All cards", LayoutType.Grid), ("One big card", LayoutType.BigCard), ("Big pairs", LayoutType.Scroll) })
        {
            play.Click("Layout");
            play.Click(name);
            play.Until(() => Service<ICardLayoutManager>().CurrentLayoutType == type, name);
            var cards = panel.GetBoughtCards();
            var card = cards.FirstOrDefault(c => c.GetMultiViewPresenter.Views.ContainsKey(ViewType.BigCard)) ?? cards[0];
            var cell = card.Cells.First(c => c is { Daubed: false })!;
            play.Server.Command($"balls {cell.number}");
            play.Server.Command("next");
            play.Until(() => Service<IBallsManager>().IsBallShown(cell.number), "the ball");
            var view = card.GetMultiViewPresenter.Views;
            play.Click((view.GetValueOrDefault(ViewType.BigCard) ?? view[ViewType.Regular]).CellAt(card.Cells.ToList().IndexOf(cell))!
                .Node);
            play.Until(() => cell.Daubed, $"{cell.number} to be daubed in {name}");
        }
        Assert.Empty(play.Failures);
    }
}
