using System.Numerics;

namespace Orb.Engine.Tests.Controls;

public class ControlTests : IDisposable
{
    readonly World world = new(400, 400);
    public void Dispose() => world.Dispose();

    T Add<T>(float x = 0, float y = 0, float width = 100, float height = 20, Node? parent = null) where T : Component, new()
    {
        var node = new Node(typeof(T).Name, parent ?? world.Root).Place(x, y, width, height);
        node.Add<HitArea>();
        var control = node.Add<T>();
        world.Step(.01);
        return control;
    }

    void Move(float x, float y)
    {
        world.Input.Move(new(x, 400 - y));
        world.Step(.01);
    }
    void Down()
    {
        world.Input.Down();
        world.Step(.01);
    }
    void Up()
    {
        world.Input.Up();
        world.Step(.01);
    }
    void Click(float x, float y)
    {
        Move(x, y);
        Down();
        Up();
    }

    [Fact]
    public void A_button_shows_its_state_and_clicks_only_when_it_can()
    {
        var group = new Node("group", world.Root).Place(0, 0, 400, 400).Add<CanvasGroup>();
        var button = Add<Button>(parent: group.Node);
        var (clicks, states) = (0, "");
        button.Clicked += () => clicks++;
        button.LooksChanged += b => states += b.State.ToString()[0];
        Move(50, 10);
        Down();
        Move(50, 50);
        Move(50, 10);
        Up();
        Move(50, 50);
        Assert.Equal(("HPNPHN", 1), (states, clicks));

        group.Interactive = false;
        Click(50, 10);
        group.Interactive = true;
        button.Interactable = false;
        Click(50, 10);
        Assert.Equal((ControlState.Disabled, 1), (button.State, clicks));
        button.Interactable = true;

        Move(50, 50);
        Selection.Select(button.Node);
        Assert.Equal(ControlState.Selected, button.State);
        world.Input.KeyDown(Key.Enter);
        world.Step(.01);
        Assert.Equal(2, clicks);
    }

    [Fact]
    public void A_copied_button_clicks_for_itself()
    {
        var button = Add<Button>();
        var node = button.Node;
        button.Clicked += () => node.Name = "clicked";
        var copy = node.Clone(world.Root);
        copy.Get<Button>()!.Click();
        Assert.Equal(("Button", "clicked"), (node.Name, copy.Name));
    }

    [Fact]
    public void A_group_keeps_one_toggle_on()
    {
        var group = world.Root.Add<ToggleGroup>();
        var log = "";
        var toggles = Enumerable.Range(0, 3).Select(i =>
        {
            var t = Add<Toggle>(y: i * 30);
            t.Group = group;
            t.Changed += on => log += i + (on ? "+" : "-");
            return t;
        }).ToArray();
        group.Validate();
        Click(50, 70);
        Click(50, 70);
        Assert.Equal("0+0-2+", log);
        Assert.Same(toggles[2], group.Active);

        toggles[1].SetWithoutEvent(true);
        Assert.Equal(("0+0-2+", toggles[1]), (log, group.Active));
        group.AllowOff = true;
        Click(50, 40);
        Assert.False(group.AnyOn);
        toggles[0].Node.Active = false;
        Assert.Equal(2, group.Toggles.Count);
    }

    [Fact]
    public void A_handler_that_fails_costs_neither_the_next_click_nor_the_choice()
    {
        var (former, reports) = (World.Report, 0);
        World.Report = (_, _) => reports++;
        var field = Add<InputField>(y: 200);
        field.Ended = _ => throw new InvalidOperationException();
        var group = world.Root.Add<ToggleGroup>();
        Toggle first = Add<Toggle>(), second = Add<Toggle>(y: 30);
        (first.On, first.Group, second.Group) = (true, group, group);
        first.Changed = _ => throw new InvalidOperationException();
        var told = false;
        second.Changed = on => told = on;
        field.Focus();
        Click(50, 40);
        Assert.Equal((2, true, false, true), (reports, told, first.On, second.On));
        World.Report = former;
    }

    [Fact]
    public void A_control_that_was_hidden_comes_back_without_the_keyboard()
    {
        var field = Add<InputField>();
        field.Focus();
        field.Node.Active = false;
        field.Node.Active = true;
        Assert.Null(Selection.Current);
        field.Focus();
        world.Input.Text("a");
        world.Step(.01);
        Assert.Equal("a", field.Text);
    }

    [Theory]
    [InlineData(Direction.LeftToRight, 75, 10, 7.5f)]
    [InlineData(Direction.RightToLeft, 75, 10, 2.5f)]
    [InlineData(Direction.TopToBottom, 75, 5, 2.5f)]
    public void A_slider_follows_the_finger_at_once(Direction direction, float x, float y, float value)
    {
        var slider = Add<Slider>();
        slider.Handle = new Node("handle", slider.Node) { Size = new(10) };
        (slider.Direction, slider.Max) = (direction, 10);
        var ended = -1f;
        slider.DragEnded += v => ended = v;
        Move(x, y);
        Down();
        Assert.Equal(value, slider.Value, .01f);
        var step = direction == Direction.TopToBottom ? new Vector2(0, 2) : new Vector2(4, 0);
        Move(x + step.X, y + step.Y);
        Assert.Equal(value + (direction switch { Direction.RightToLeft => -.4f, Direction.LeftToRight => .4f, _ => 1 }), slider.Value,
            .01f);
        Up();
        Assert.Equal(slider.Value, ended);
    }

    [Fact]
    public void A_slider_stops_at_its_steps_and_ends()
    {
        var slider = Add<Slider>();
        (slider.Min, slider.Max, slider.Step) = (10, 20, 3);
        var told = new List<float>();
        slider.Changed += told.Add;
        foreach (var v in new[] { 11f, 12, 14, 99 }) slider.Value = v;
        slider.SetWithoutEvent(10);
        Assert.Equal([13, 20], told);
    }

    [Fact]
    public void A_drop_down_opens_over_everything_and_takes_a_choice()
    {
        var canvas = new Node("canvas", world.Root);
        canvas.Add<CanvasRoot>().Reference = new(400, 400);
        var menu = Add<DropDown>(50, 300, parent: canvas);
        var template = new Node("list", menu.Node) { Active = false }.Place(0, 20, 100, 90);
        new Node("row", template).Place(0, 0, 100, 30).Add<Toggle>().Node.Add<HitArea>();
        (menu.Template, menu.Options) = (template, [new("one"), new("two"), new("three")]);
        var told = "";
        menu.Fill = (row, option) => told += option.Text[0];
        menu.Changed += v => told += v;

        // There is no room for the list below the control: it opens above, from 210 to 300.
        Click(100, 310);
        Assert.True(menu.Open);
        Click(100, 255);
        Assert.Equal(("ott1", false, 1), (told, menu.Open, canvas.Children.Count));
        Click(100, 310);
        Click(10, 10);
        Assert.Equal(("ott1ott", false, 1), (told, menu.Open, menu.Value));
        world.Input.KeyDown(Key.Down);
        world.Step(.01);
        Assert.Equal("three", menu.Chosen!.Text);

        foreach (var key in new[] { Key.Enter, Key.Up, Key.Enter, Key.Enter, Key.Up, Key.Escape })
        {
            world.Input.KeyDown(key);
            world.Step(.01);
            world.Step(.01);
        }
        Assert.Equal(("two", false), (menu.Chosen!.Text, menu.Open));
    }
}
