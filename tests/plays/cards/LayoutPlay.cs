using Orb.Bingo.Game;
using Orb.Bingo.Game.Card;
using Orb.Bingo.Game.CardLayout;
using Orb.Bingo.Game.CardPanel;
using Orb.Bingo.Room;

namespace Orb.Game.Tests.Plays;

/// <summary>The player lays out his cards as he likes, and daubs in every layout.</summary>
public class LayoutPlay
{
    const string Room = "Sandcastle";

    [Fact]
    public async Task Numbers_are_daubed_in_every_layout()
    {
        await using var play = await Play.Start();
        play.Enter("Marlene");
        play.See("Join");
        var rooms = Service<IBingoRoomManager>();
        play.Until(() => rooms.DataValues.Any(r => r.Name == Room), "the room");
        rooms.JoinRoom(rooms.DataValues.First(r => r.Name == Room), hideGlassPane: true);
        play.Until(() => rooms.GetCurrentRoom().Name == Room && play.Server.Command("next " + Room).Contains("Buying"), "the sale");
        play.Server.Command("hold " + Room);
        play.Click("100");

        var panel = Service<ICardsPanelManager>();
        play.Until(() => panel.GetBoughtCards().Count == 4, "four cards");
        play.Server.Command("hold " + Room + " off");
        foreach (var (name, type) in new[]
            { ("All cards", LayoutType.Grid), ("One big card", LayoutType.BigCard), ("Big pairs", LayoutType.Scroll) })
        {
            play.Click("Layout");
            play.Click(name);
            play.Until(() => Service<ICardLayoutManager>().CurrentLayoutType == type, name);
            var cards = panel.GetBoughtCards();
            var card = cards.FirstOrDefault(c => c.GetMultiViewPresenter.Views.ContainsKey(ViewType.BigCard)) ?? cards[0];
            var cell = card.Cells.First(c => c is { Daubed: false })!;
            play.Server.Command($"balls {Room} {cell.number}");
            play.Until(() => Hurried(play, () => Service<Orb.Bingo.Game.Balls.IBallsManager>().IsBallShown(cell.number)), "the ball");
            var view = card.GetMultiViewPresenter.Views;
            play.Click((view.GetValueOrDefault(ViewType.BigCard) ?? view[ViewType.Regular]).CellAt(card.Cells.ToList().IndexOf(cell))!
                .Node);
            play.Until(() => cell.Daubed, $"{cell.number} to be daubed in {name}");
        }
        Assert.Empty(play.Failures);
    }

    /// <summary>Whatever the room waits for happens at once, until something is so.</summary>
    static bool Hurried(Play play, Func<bool> condition)
    {
        if (condition()) return true;
        play.Server.Command("next " + Room);
        return condition();
    }
}
