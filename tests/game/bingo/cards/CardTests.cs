using Orb.Bingo.Game;
using Orb.Bingo.Game.Card;
using Orb.Bingo.Room.RuleSet;
using Orb.Bingo.Winners;
using Orb.Game.Kit;
using Card = Orb.Bingo.Game.Card.Card;
using CardState = Orb.Bingo.Game.Card.CardState;

namespace Orb.Game.Tests.Bingo.Cards;

public class CardTests
{
    [Fact]
    public void A_tap_asks_for_the_mark_of_a_drawn_number_and_the_servers_word_makes_it()
    {
        using var stage = new CardStage();
        stage.Start();
        stage.Deal(1);
        stage.Balls.Add(50);
        stage.Run(.5);

        stage.Tap(1, row: 1, column: 4);
        Assert.Empty(stage.Server.Told);
        stage.Tap(1, row: 1, column: 3);
        var told = Assert.IsType<CScratch>(Assert.Single(stage.Server.Told));
        Assert.Equal((1, 1, 3), (told.cardId, told.x, told.y));
        Assert.False(stage.Cards[1].Cells[8]!.Daubed);

        stage.Say<SUpdateCardSync>(m => (m.Id, m.X, m.Y, m.Rest) = (1, 1, 3, 4));
        Assert.True(stage.Cards[1].Cells[8]!.Daubed);
        stage.Tap(1, row: 1, column: 3);
        Assert.Single(stage.Server.Told);
    }

    [Fact]
    public void Pressed_numbers_stay_down_until_the_servers_word_each_for_itself()
    {
        using var stage = new CardStage();
        stage.Start();
        stage.Deal(0);
        stage.Balls.AddRange([34, 49]);
        stage.Run(.5);
        string Down() => string.Concat(new[] { 7, 8 }.Where(i => stage.View(0).CellAt(i)!.Node.Get<CellLook>()!.Pressed));

        stage.Tap(0, row: 1, column: 2);
        stage.Tap(0, row: 1, column: 3);
        stage.Tap(0, row: 1, column: 3);
        Assert.Equal(("78", 2), (Down(), stage.Server.Told.Count));
        stage.Say<SUpdateCardSync>(m => (m.Id, m.X, m.Y, m.Rest) = (0, 1, 2, 4));
        Assert.Equal("8", Down());
        // No word comes for the other one: it can be asked for again.
        stage.Run(6);
        Assert.Equal("", Down());
        stage.Tap(0, row: 1, column: 3);
        Assert.Equal(("8", 3), (Down(), stage.Server.Told.Count));
    }

    [Theory, InlineData(2, 2), InlineData(5, 0), InlineData(0, 7), InlineData(-1, 3)]
    public void Cells_that_are_not_on_the_card_are_left_alone(int row, int column)
    {
        using var stage = new CardStage();
        stage.Start();
        stage.Deal(0);
        stage.Say<SUpdateCardSync>(m => (m.Id, m.X, m.Y, m.Rest) = (0, row, column, 3));
        stage.Say<SUpdateCardSync>(m => (m.Id, m.X, m.Y, m.Rest) = (9, 1, 1, 3));
        Assert.DoesNotContain(stage.Cards[0].Cells, c => c is { Daubed: true });
    }

    /// <summary>Each letter is a place: Buy, Voucher, Free, Hidden, or Manual for a dealt card.</summary>
    [Theory]
    [InlineData(0, 0, true, "MBBBBB")]
    [InlineData(2, 0, true, "MVVVVV")]
    [InlineData(0, 2, true, "MBBBFF")]
    [InlineData(1, 1, true, "MVVVVF")]
    [InlineData(1, 1, false, "MHHHHH")]
    public void Empty_places_offer_what_the_player_can_get(int vouchers, int free, bool selling, string offers)
    {
        using var stage = new CardStage();
        stage.Start();
        stage.Deal(0);
        (stage.Vouchers, stage.FreeCards) = (vouchers, free);
        stage.ChangeVouchers();
        if (!selling) stage.Say<SStopShoppingSync>(_ => { });
        Assert.Equal(offers, string.Concat(stage.Cards.Select(c => c.State.ToString()[0])));
    }

    [Fact]
    public void A_card_that_was_locked_twice_is_unlocked_by_one_word()
    {
        using var stage = new CardStage();
        stage.Start();
        stage.Say<LockCardSync>(m => m.Id = 2);
        stage.Say<LockAllCardsSync>(_ => { });
        Assert.Equal(CardState.LOCKED, stage.View(2).CurrentState);
        stage.Say<UnlockAllCardsSync>(_ => { });
        Assert.Equal(CardState.BUY, stage.View(2).CurrentState);
    }

    [Fact]
    public void What_is_told_while_cards_are_made_waits_for_them_and_a_failure_holds_nobody_up()
    {
        using var stage = new CardStage();
        stage.Mode.Value = GameMode.Turbo;
        var (first, second) = (stage.HoldContent(), stage.HoldContent());
        stage.Start();
        stage.Configure();
        first.SetException(new IOException());
        stage.Run(.1);
        stage.Deal(0);
        stage.Say<SUpdateCardSync>(m => (m.Id, m.X, m.Y) = (0, 0, 0));
        Assert.Empty(stage.Cards);

        second.SetResult(null);
        stage.Run(.1);
        Assert.Equal(6, stage.Cards.Count);
        Assert.True(stage.Cards[0] is { Bought: true, Cells: [{ Daubed: true, number: 1 }, ..] });
    }

    [Fact]
    public void A_card_of_90_balls_keeps_its_count_of_balls_and_stops_shining_when_the_line_is_gone()
    {
        using var stage = new CardStage();
        stage.Mode.Value = GameMode.NinetyBall;
        stage.Start();
        stage.Say<SNinetyBallSetCardSync>(m
            => (m.CardId, m.Rest, m.Data, m.Scratched) = (0, 2, [4, 0, 21, 0, 43, 0, 66, 0, 88, .. new sbyte[18]], 0b10101));
        stage.Say<SUpdateCardSync>(m => (m.Id, m.X, m.Y, m.Rest) = (0, 0, 6, 1));
        stage.Say<SUpdateCardSync>(m => (m.Id, m.X, m.Y, m.Rest) = (0, -1, -1, Card.REST_INDICATOR_CARD_TO_DAUB));
        stage.Say<SHighlightPatternSync>(m => (m.Id, m.Pattern) = (0, new string('1', 25)));
        stage.Use(new PlainLayout(stage.Panel.CardLayoutContainer, ninety: true));

        var look = stage.View(0).Node.GetInChildren<CardLook>()!;
        Assert.Contains("1", look.Note);
        Assert.Equal((true, CellState.Goal), (look.Almost, look.Cells[8].State));
        stage.Say<SWinnersSync>(m => m.Type = BingoPrizeType.NinetyBall1Line);
        Assert.False(look.Almost);
    }

    [Theory]
    [InlineData(BingoPrizeType.Horizontal, "10 11 13 14")]
    [InlineData(BingoPrizeType.Vertical, "1 6 11 16 21")]
    [InlineData(BingoPrizeType.DiagonalLR, "0 6 18 24")]
    [InlineData(BingoPrizeType.DiagonalRL, "4 8 16 20")]
    [InlineData(BingoPrizeType.Pattern, "0 4")]
    [InlineData(BingoPrizeType.Bingo, "")]
    public void The_cells_that_have_won_are_found(BingoPrizeType prize, string expected)
    {
        using var stage = new CardStage();
        stage.Start("1000100000000000000000000");
        var numbers = new[] { 10, 11, 13, 14, 1, 6, 16, 21 }.Select(i => i % 5 * 15 + i / 5 * 3 + 1);
        stage.Deal(0, [.. numbers]);
        Assert.Equal(expected, string.Join(' ', new CardWin().FindWinningCells(prize, stage.Cards[0].Cells).Select(c => c.x * 5 + c.y)));
    }

    [Fact]
    public void A_prize_is_shared_by_the_cards_that_have_won_it_and_a_stopped_one_leaves_nothing_behind()
    {
        using var stage = new CardStage();
        stage.Start();
        stage.Deal(0);
        stage.Deal(1);
        var win = Routines.Run(stage.Panel.PlayWinAnimation(BingoPrizeType.Bingo, 12_480_000, [0, 1], false));
        stage.Run(2.4);
        Assert.Equal(["624", "624"], stage.Canvas.All<WinLook>().Select(w => w.Coins));
        win.Stop();
        stage.Run(.1);
        Assert.Empty(stage.Canvas.All<WinLook>());

        win = Routines.Run(stage.Panel.PlayWinAnimation(BingoPrizeType.Bingo, 1, [1], false));
        stage.Run(5);
        Assert.False(win.Running);
        Assert.Empty(stage.Canvas.All<WinLook>());
    }

    [Fact]
    public void Experience_on_its_way_isnt_left_hanging_when_the_player_looks_at_something_else()
    {
        using var stage = new CardStage();
        stage.Start();
        stage.Deal(0);
        stage.View(0).LaunchExperienceFlight(new(600, 400));
        stage.Run(1.3);
        var trail = Assert.Single(stage.Canvas.All<CardExperienceTrail>());
        Assert.Contains(trail.Node.Children, star => star.ActiveInTree);
        stage.Canvas.Active = false;
        stage.Canvas.Active = true;
        stage.Run(.1);
        Assert.DoesNotContain(trail.Node.Children, star => star.ActiveInTree);
        Assert.False(trail.Get<Particles>()!.Alive);
    }
}
