using System.Numerics;
using Orb.Game.Kit;

namespace Orb.Tests.Kits;

public class KitTests
{
    [Fact]
    public void A_button_shows_what_the_pointer_does_and_its_copy_lives_by_itself()
    {
        using var stage = new Stage();
        var clicks = 0;
        var button = Kit.Button(stage.Canvas, "Join", clicked: () => clicks++).At(100, 100, 120, 52);
        var twin = button.Node.Clone(stage.Canvas).Place(300, 100, 120, 52);
        var (look, other) = (button.Node.Get<ButtonLook>()!, twin.Get<ButtonLook>()!);
        var rest = look.Face.WorldPosition.Y;

        stage.Press(button.Node);
        Assert.Equal((ButtonState.Pressed, ButtonState.Normal), (look.State, other.State));
        Assert.Equal(rest - 4, look.Face.WorldPosition.Y, .1f);
        stage.Release();
        Assert.Equal((ButtonState.Hover, 1), (look.State, clicks));
        Assert.Equal(rest, look.Face.WorldPosition.Y, .1f);

        stage.Press(twin);
        Assert.Equal((ButtonState.Normal, ButtonState.Pressed), (look.State, other.State));
        stage.Release();
        button.Interactable = false;
        stage.Click(button.Node);
        Assert.Equal((ButtonState.Disabled, 1), (look.State, clicks));
    }

    [Fact]
    public void A_button_that_is_enabled_while_it_is_hidden_has_its_colour_again()
    {
        using var stage = new Stage();
        var button = Kit.Button(stage.Canvas, "Join").At(100, 100, 120, 52);
        stage.Run(.1);
        using var before = stage.Picture();
        button.Interactable = false;
        stage.Run(.3);
        button.Node.Active = false;
        button.Interactable = true;
        button.Node.Active = true;
        stage.Run(.3);
        using var after = stage.Picture();
        Assert.Equal(before.GetPixel(110, 126), after.GetPixel(110, 126));
    }

    [Theory, InlineData(true), InlineData(false)]
    public void Who_has_the_keyboard_can_be_seen_on_any_ground(bool dark)
    {
        using var stage = new Stage();
        stage.Canvas.Add<FocusMark>();
        Kit.Piece(stage.Canvas, "Ground", (c, r) => c.Round(r, 0, dark ? Hue.Sea800 : Hue.Paper100));
        var button = Kit.Button(stage.Canvas, "Join").At(100, 100, 120, 52);
        stage.Run(.5);
        using var before = stage.Picture();
        stage.World.Input.KeyDown(Key.Tab);
        stage.Run(.5);
        Assert.True(button.Focused);
        using var after = stage.Picture();
        // To the left of the button, at half its height.
        Assert.True(Enumerable.Range(90, 10).Max(x => TextAudit.Contrast(before.GetPixel(x, 126), after.GetPixel(x, 126))) >= 3);
    }

    [Fact]
    public void Tabs_choose_one_and_tell_it()
    {
        using var stage = new Stage();
        var told = new List<int>();
        var tabs = Kit.Tabs(stage.Canvas, TabKind.Paper, "One", "Two", "Three").At(0, 0, 600, 300);
        tabs.Changed += told.Add;
        stage.Run(.1);
        Assert.Equal(0, tabs.Chosen);
        stage.Click(tabs.Tabs[2].Node);
        Assert.Equal(2, tabs.Chosen);
        Assert.Equal([2], told);
    }

    [Fact]
    public void A_drop_down_opens_its_list_and_takes_a_choice()
    {
        using var stage = new Stage();
        var chosen = -1;
        var choice = Kit.DropDown(stage.Canvas, ["English", "Deutsch", "Nederlands"], changed: i => chosen = i).At(100, 100, 272, 42);
        stage.Click(choice.Node);
        Assert.True(choice.Open);
        var row = stage.Canvas.All<Label>().Last(l => l.Text == "Nederlands");
        stage.Click(row.Node);
        Assert.Equal((2, false), (chosen, choice.Open));
        Assert.Equal("Nederlands", choice.Node.GetInChildren<Label>()!.Text);
    }

    [Fact]
    public void A_card_reports_the_pressed_cell_and_daubs_it_with_a_motion()
    {
        using var stage = new Stage();
        var card = Kit.BingoCard(stage.Canvas).At(100, 100, 300, 291);
        var pressed = new List<(int, int)>();
        card.Pressed += (column, row) => pressed.Add((column, row));
        card[3, 1].Number = 52;
        stage.Click(card[3, 1].Node);
        Assert.Equal([(3, 1)], pressed);
        card[3, 1].Daub();
        Assert.Equal(CellState.Plain, card[3, 1].State);
        stage.Run(.3);
        Assert.Equal(CellState.Daubed, card[3, 1].State);
        Assert.Empty(card[3, 1].Node.Children);
    }

    [Fact]
    public void A_rolling_ball_turns_as_far_as_it_moves()
    {
        using var stage = new Stage();
        var ball = Kit.Ball(stage.Canvas, 7).At(0, 0, 50, 50);
        stage.Run(.05);
        ball.Roll(MathF.PI * 50);
        Assert.Equal(360, ball.Turn, .01f);
    }

    [Fact]
    public void Scenery_stands_still_when_the_player_wants_it()
    {
        using var stage = new Stage();
        Kit.Scenery(stage.Canvas, View.Lobby);
        stage.Run(.5);
        try
        {
            Lively.On = false;
            stage.Run(.1);
            var drawn = stage.World.Renderer.Drawn;
            stage.Run(2);
            Assert.Equal(drawn, stage.World.Renderer.Drawn);
        }
        finally { Lively.On = true; }
        stage.Run(1);
        Assert.NotEqual(0, stage.World.Renderer.Drawn);
    }
}
