using System.Numerics;
using Orb.Common.Client.gui.scripts;
using Orb.Common.Client.gui.ugui;
using Orb.Common.Core;
using Orb.Game.Kit;
using Orb.Tests.Kits;

namespace Orb.Game.Tests.Ui;

public sealed class ControlTests : IDisposable
{
    readonly Stage stage = new();
    readonly List<string> told = [];

    public void Dispose() => stage.Dispose();

    Node Box(string name, float x = 0, float y = 0, float width = 100, float height = 50)
        => new Node(name, stage.Canvas).Place(x, y, width, height);

    [Fact]
    public void A_toggle_group_tells_each_choice_once()
    {
        var group = Box("group").Add<EnhancedToggleGroup>();
        var toggles = Enumerable.Range(0, 3).Select(i => Kit.Kit.Toggle(group.Node, i == 0)).ToArray();
        foreach (var toggle in toggles) group.RegisterToggle(toggle);
        group.Init();
        group.OnSelectedChanged += (index, _) => told.Add($"{index}");
        toggles[2].On = true;
        toggles[2].On = false;
        Assert.Equal((2, toggles[2]), (group.IndexOfActivatedToggle, group.ActivatedToggle));
        group.AllowOff = true;
        toggles[2].On = false;
        Assert.Equal("2 -1", string.Join(' ', told));
    }

    [Fact]
    public void A_tab_that_is_chosen_out_of_sight_is_the_only_one_afterwards()
    {
        var tabs = Kit.Kit.Tabs(Box("tabs", 0, 0, 600, 300), TabKind.Paper, "One", "Two", "Three");
        stage.Run(.1);
        stage.Click(tabs.Tabs[1].Node);
        tabs.Node.Active = false;
        tabs.Chosen = 0;
        tabs.Node.Active = true;
        stage.Run(.1);
        Assert.Equal([true, false, false], tabs.Tabs.Select(t => t.On));
    }

    [Fact]
    public void Buttons_become_tabs()
    {
        var group = Box("tabs").Add<ToggleButtonGroup>();
        group.toggles =
        [
            .. Enumerable.Range(0, 3).Select(i =>
            {
                var button = Kit.Kit.Button(stage.Canvas, $"{i}").At(i * 120, 100, 100, 50);
                var tab = button.Node.Add<ToggleObject>();
                (tab.activate, tab.deactivate) = ([new Node("on", button.Node)], [new Node("off", button.Node)]);
                return tab;
            })
        ];
        group.toggles[1].State = ToggleObject.ToggleState.Active;
        group.onSelectedChange += t => told.Add($"{Array.IndexOf(group.toggles, t)}");
        string Looks() => string.Join(' ',
            group.toggles.Select(t => (t.activate[0].Active ? "on" : "") + (t.deactivate[0].Active ? "off" : "")));
        group.toggles[2].Node.Active = false;
        stage.Run(.1);
        Assert.Equal("off on off", Looks());
        group.toggles[2].Node.Active = true;
        stage.Click(group.toggles[2].Node);
        stage.Click(group.toggles[2].Node);
        group.SetActiveToggleObjectByIndex(3);
        Assert.Equal(("off off on", "1 2"), (Looks(), string.Join(' ', told)));
    }

    [Fact]
    public void An_alarm_clock_warns_and_tells_the_end()
    {
        var clock = Box("clock").Add<AlarmClock>();
        clock.text = Kit.Kit.Text(clock.Node, "", Kit.Fonts.Strong, Kit.Hue.Cream);
        (clock.UseFormatTime, clock.TimeToBecomeNoTime) = (false, 2);
        clock.TimeOut += () => told.Add("out");
        clock.TotalTime = 8;
        clock.StartTimer();
        void Pass(double seconds)
        {
            for (var t = 0.0; t < seconds - .01; t += .1) stage.World.Step(.1);
        }
        string Look() => clock.text.Text + (clock.text.Ink.Fill == clock.RED ? "!" : "");
        Pass(1.2);
        Assert.Equal("7", Look());
        // Nobody sees it for a while.
        clock.Node.Active = false;
        Pass(4.7);
        clock.Node.Active = true;
        Assert.Equal("3", Look());
        Pass(1);
        Assert.Equal("2!", Look());
        Pass(2);
        Assert.Equal(("0!", 0), (Look(), told.Count));
        Pass(1);
        Assert.Equal((1, false), (told.Count, clock.Started));
        clock.TotalTime = 65;
        Assert.Equal("65", Look());
    }

    [Fact]
    public void A_chat_stays_at_its_newest_line_until_the_player_scrolls_up()
    {
        var view = Kit.Kit.ScrollWindow<ScrollView>(Box("chat", width: 300, height: 400));
        var chat = view.Node.Parent!.Add<AutoScrollDown>();
        chat.OnScrollPosYChange += y => told.Add($"{y:0.00}");
        void Grow(float height)
        {
            view.Content!.Height = height;
            stage.Run(.05);
        }
        Grow(300);
        Grow(1000);
        Assert.Equal((0, true), (view.VerticalPosition, chat.AutoScrolling));
        view.VerticalPosition = .5f;
        stage.Run(.05);
        var place = view.Content!.AnchoredPosition.Y;
        Grow(1200);
        Assert.Equal((place, false), (view.Content.AnchoredPosition.Y, chat.AutoScrolling));
        view.VerticalPosition = 0;
        stage.Run(.05);
        Grow(1500);
        Assert.Equal((0, true), (view.VerticalPosition, chat.AutoScrolling));
        Assert.Equal("0.50 0.63 0.00", string.Join(' ', told));

        // In another room the talk begins anew.
        view.VerticalPosition = .5f;
        stage.Run(.05);
        Grow(300);
        Assert.Equal("0.00", told[^1]);
        Grow(1000);
        Assert.Equal(0, view.VerticalPosition);
        view.VerticalPosition = 1;
        stage.Run(.05);
        chat.Node.Active = false;
        chat.Node.Active = true;
        Assert.Equal(0, view.VerticalPosition);
    }

    [Fact]
    public void Layers_move_at_their_own_speed_and_follow_each_other()
    {
        var parallax = Box("sky").Add<ParallaxScroll>();
        Node[] clouds =
        [
            new("a", parallax.Node) { SizeDelta = new(1400, 100) },
            new("b", parallax.Node) { SizeDelta = new(1400, 100), AnchoredPosition = new(1400, 0) }
        ];
        parallax.rectTransformLayers = [new(clouds, .5f)];
        parallax.MoveLayers(new(.2f, 0));
        Assert.Equal([-133.4f, 1266.6f], clouds.Select(c => MathF.Round(c.AnchoredPosition.X, 1)));
        for (var x = .3f; x < 5; x += .1f) parallax.MoveLayers(new(x, 0));
        Assert.All(clouds, c => Assert.InRange(c.AnchoredPosition.X, -2200, 1400));
        Assert.Equal(1400, MathF.Abs(clouds[0].AnchoredPosition.X - clouds[1].AnchoredPosition.X), 1f);
    }

    [Fact]
    public void A_pulled_list_waits_until_its_listener_is_done()
    {
        var view = Kit.Kit.ScrollWindow<ScrollView>(Box("list", width: 300, height: 400));
        view.Content!.Height = 1000;
        var notifier = view.Node.Add<ScrollOutOfBoundsNotifier>();
        Action? done = null;
        notifier.OnReachedUpperBound += (stop, complete) =>
        {
            told.Add("up");
            stop();
            done = complete;
            return Array.Empty<object>().GetEnumerator();
        };
        stage.Run(.05);
        var rate = view.Deceleration;
        view.VerticalPosition = .99f;
        notifier.OnDragEnd(new());
        view.VerticalPosition = 1.02f;
        notifier.OnDragEnd(new());
        Assert.Equal((1, 0), (told.Count, view.Deceleration));
        done!();
        Assert.Equal(rate, view.Deceleration);
    }

    [Fact]
    public void A_state_switches_the_layers_of_an_animator()
    {
        var node = Box("bar");
        var animator = node.Add<Animator>();
        animator.State("Base");
        foreach (var name in new[] { "wide", "narrow" }) animator.AddLayer(name).State(name).Scale(node, name == "wide" ? 3 : .5f);
        var state = node.Add<DynamicState>();
        state.StateChanged += told.Add;
        state.SetState("wide");
        state.SetState("wide");
        Assert.Equal((3, true, false), (node.Scale.X, state.HasState("narrow"), state.HasState("Base")));
        node.Active = false;
        state.SetState("narrow");
        Assert.Equal(["wide"], told);
        node.Active = true;
        Assert.Equal((.5f, "wide narrow"), (node.Scale.X, string.Join(' ', told)));
    }

    [Fact]
    public void A_flight_ends_exactly_at_its_goal()
    {
        var path = Box("path").Add<ParticleFlyPath>();
        var coin = Box("coin");
        path.StartRoutine(path.Launch(coin, new(100, 100), new(300, 200), () => told.Add("there")));
        for (var i = 0; i < 50; i++) stage.World.Step(.02);
        Assert.Equal(200, coin.WorldPosition.X, 2f);
        stage.Run(1.2);
        Assert.Equal((new Vector2(300, 200), 1), (coin.WorldPosition, told.Count));
    }

    [Theory, InlineData(.125f, true, "12%"), InlineData(.375f, false, "38")]
    public void A_slider_shows_its_value(float value, bool sign, string expected)
    {
        var text = Kit.Kit.Text(stage.Canvas, "", Kit.Fonts.Strong, Kit.Hue.Cream).Node.Add<ShowSliderValueText>();
        text.showPercentSymbol = sign;
        text.UpdateLabel(value);
        Assert.Equal(expected, text.Get<Label>()!.Text);
    }

    [Fact]
    public void Money_is_counted_up_and_the_counter_goes()
    {
        var label = Kit.Kit.Text(stage.Canvas, "", Kit.Fonts.Strong, Kit.Hue.Cream);
        var count = label.Node.Add<MoneyCountDown>();
        (count.from, count.to, count.duration, count.play, count.showCurrencySymbol) = (0, 1_000_000, 2, true, false);
        stage.World.Step(.1);
        Assert.Equal("0.00", label.Text);
        stage.World.Step(1);
        Assert.Equal("50.00", label.Text);
        stage.World.Step(1);
        Assert.Equal(("100.00", true), (label.Text, count.Destroyed));
    }

    [Fact]
    public void States_of_an_animator_tell_when_they_begin_and_end()
    {
        var animator = Box("box").Add<Animator>();
        animator.State("Rest");
        var play = animator.State("Play", 1);
        _ = new AnimatorRandomizeParamOnEnter(play) { paramName = "way", count = 1 };
        var hooks = new OnStateChange(play);
        hooks.SetEnterEvent((_, _) => told.Add("replaced"));
        hooks.SetEnterEvent((_, state) => told.Add("enter " + state.Name));
        hooks.SetExitEvent((_, state) => told.Add("exit " + state.Name));
        animator.Set("way", 5);
        animator.Play("Play");
        animator.Play("Rest");
        Assert.Equal(("enter Play,exit Play", 0), (string.Join(',', told), animator.GetNumber("way")));
    }

    [Fact]
    public void Particles_are_drawn_above_the_canvas_they_belong_to()
    {
        var outer = Box("outer");
        outer.Add<Canvas>().Sort("PopUp", 30);
        var inner = new Node("inner");
        var sparks = new Node("sparks", inner) { Active = false }.Add<Particles>();
        inner.Add<SortingLayerFromParentCanvasParticles>().layerToAdd = 2;
        inner.SetParent(outer);
        Assert.Equal(("PopUp", 32), (sparks.Get<Canvas>()!.SortingLayer, sparks.Get<Canvas>()!.Order));
    }

    [Fact]
    public void A_chat_field_keeps_the_keyboard_but_leaves_it_to_other_fields()
    {
        var chat = Kit.Kit.Field<FocusableRichTextInputField>(Box("chat", 100, 100, 300, 42));
        var other = Kit.Kit.Field(Box("other", 100, 200, 300, 42));
        var button = Kit.Kit.Button(stage.Canvas, "Send").At(500, 100, 100, 42);
        chat.TextUpdated += told.Add;
        chat.KeyUp += () => told.Add("up");
        stage.Run(.1);
        foreach (var letter in "abc") stage.World.Input.Text($"{letter}");
        stage.Run(.1);
        chat.Caret = 1;
        stage.Click(button.Node);
        Assert.Equal((true, 1), (chat.Editing, chat.Caret));
        stage.Click(other.Node);
        stage.World.Input.Text("x");
        stage.Run(.1);
        Assert.Equal((false, "abc", "x"), (chat.Editing, chat.Text, other.Text));
        Selection.Clear();
        stage.Run(.1);
        stage.World.Input.KeyDown(Key.Up);
        stage.World.Input.KeyUp(Key.Up);
        stage.Run(.1);
        Assert.Equal("abc up", string.Join(' ', told));

        var notice = Box("notice", 0, 0, 600, 400);
        notice.Add<HitArea>();
        stage.Run(.1);
        stage.World.Input.Text("x");
        stage.Run(.1);
        Assert.Equal((false, "abc"), (chat.Editing, chat.Text));
        notice.Destroy();
        stage.Run(.1);
        Assert.True(chat.Editing);
        chat.InterceptFocus = false;
        stage.Run(.1);
        Assert.False(chat.Editing);
    }

    [Theory]
    [InlineData(PopupLocation.SCREEN_BOTTOM_CENTER, 64)]
    [InlineData(PopupLocation.SCREEN_CENTER_CENTER, 323)]
    [InlineData(PopupLocation.SCREEN_TOP_CENTER, 582)]
    public void A_list_slides_in_as_a_sheet_and_out_again(PopupLocation location, float bottom)
    {
        var menu = Kit.Kit.DropDown<OrbDropDownMenu>(Box("menu", 100, 100, 200, 42), ["One", "Two", "Three"]);
        var sheet = menu.Template!.Add<OrbDropDownTemplate>();
        (sheet.PopupLocation, sheet.ItemHeight, sheet.CloseButton) = (location, 52, Kit.Kit.Button(sheet.Node, "Close"));
        stage.Click(menu.Node);
        stage.Run(.5);
        var list = stage.Canvas.All<OrbDropDownTemplate>().Single().Node;
        // Three rows and the frame around them.
        Assert.Equal((new Vector2(500, 168), bottom), (list.Size, MathF.Round(list.WorldBounds.Bottom)));
        stage.Click(list.GetInChildren<OrbDropDownTemplate>()!.CloseButton!.Node);
        Assert.False(menu.Open);
        Assert.True(list.Exists());
        stage.Run(.4);
        Assert.False(list.Exists());
    }
}
