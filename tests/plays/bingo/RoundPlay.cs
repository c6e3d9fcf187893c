using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.Game;
using Orb.Bingo.Game.Balls;
using Orb.Bingo.Game.Card;
using Orb.Bingo.Game.CardPanel;
using Orb.Common.Client.content;
using Orb.Framework.WindowSystem;
using Orb.Server;

namespace Orb.Game.Tests.Plays;

/// <summary>Whole rounds, by pointer.</summary>
public class RoundPlay
{
    static IGameManager Round => Service<IGameManager>();
    static long Coins => Service<ICurrentUserCoinsManager>().GetCoins();

    [Fact]
    public async Task Rounds_in_every_kind_of_room()
    {
        await using var play = await Play.Start(adjust: o => o with
        {
            Adjust = content =>
            {
                content.Bots.People.Clear();
                content.Shorten(sale: 60, ball: 100, result: 14);
                (content.Parameters["AUTOMATIC_ROOMS_UNLOCK_LEVEL"], content.Parameters["AUTO_SCRATCH_MIN_LEVEL"]) = ("1", "1");
            },
        });
        play.Enter("Marlene");
        foreach (var room in new[] { "Sandcastle", "Hammock Bay", "Speedboat", "Message in a Bottle", "Tea Garden" })
        {
            play.SeeLobby();
            play.SitDown(room);
            CloseUntil(play, "Buy2");
            play.Click("Buy2");
            play.Until(() => Round.BoughtCardsCount.Value == 2, $"two cards in {room}");
            play.Server.Command("next");
            play.Until(() => Round.Playing, $"the balls in {room}");
            play.PlayOn(() => !Round.Playing, $"the end of the round in {room}");
            play.See("You won");
            var coins = await play.Server.Run(game => game.Players.Values.Single().Balance(Unit.Coins));
            play.Until(() => Coins == coins, $"what was won in {room}");
            CloseUntil(play, "Leave");
            play.Click("Leave");
            play.SeeLobby();
        }
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task A_card_is_played_on_while_its_line_is_celebrated()
    {
        await using var play = await Play.Start(adjust: o => o with
        {
            Adjust = content =>
            {
                content.Bots.People.Clear();
                content.Shorten(sale: 60, ball: 3000, result: 14);
            },
        });
        play.Enter("Marlene");
        play.SeeLobby();
        play.SitDown("Sandcastle");
        play.Click("Buy1");
        play.Until(() => Round.BoughtCardsCount.Value == 1, "a card");
        play.Click("Layout");
        play.Click("All cards");
        var card = Service<ICardsPanelManager>().GetBoughtCards()[0];
        CardCell[] row = [.. card.Cells.Take(5).OfType<CardCell>()], others = [.. card.Cells.Skip(5).OfType<CardCell>().Take(3)];
        play.Server.Command($"balls Sandcastle {string.Join(' ', row.Concat(others).Select(c => c.number))}");
        for (var i = 0; i <= row.Length + others.Length; i++) play.Server.Command("next"); // the end of the sale first
        play.Until(() => others.All(c => Service<IBallsManager>().IsBallShown(c.number)), "the balls");
        foreach (var cell in row) play.Click(cell.Views[ViewType.Regular].Node);
        var screen = Service<ScreenGameBase>();
        play.Until(() => screen.IsWinAnimationCurrentlyPlaying, "the celebration");
        foreach (var cell in others) play.Click(cell.Views[ViewType.Regular].Node);
        Assert.True(screen.IsWinAnimationCurrentlyPlaying);
        play.Until(() => others.All(c => c.Daubed), "the other numbers to be daubed");
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task Whoever_closes_the_program_in_a_round_starts_beside_his_cards()
    {
        await using var play =
            await Play.Start(adjust: o => o with { Adjust = content => content.Shorten(sale: 60, ball: 3000, result: 14) });
        play.Enter("Marlene");
        play.SeeLobby();
        play.SitDown("Starfish Cove");
        play.Click("Buy2");
        play.Until(() => Round.BoughtCardsCount.Value == 2, "two cards");
        play.Server.Command("next");

        play.Restart();
        play.Until(() => Service<ICardsPanelManager>().GetBoughtCards().Count == 2, "his cards");
        play.Until(() => Service<ContentPane>().IsScreenGameVisible, "the room");
        Assert.Empty(play.Failures);
    }

    /// <summary>What he has reached in the round before is celebrated first.</summary>
    static void CloseUntil(Play play, string control)
    {
        var windows = Service<IWindowManager>();
        // A new level comes when all winnings are counted, and one window may follow the other.
        var last = play.World.RealNow;
        play.Until(() =>
        {
            if (windows.GetActiveWindow() is { } open) windows.Close(open.Controller);
            else if (!Service<ScreenGameBase>().IsCountingWinnings)
                return play.World.RealNow - last > 1 && play.Controls().Any(c => c.Name == control);
            last = play.World.RealNow;
            return false;
        }, control);
    }
}
