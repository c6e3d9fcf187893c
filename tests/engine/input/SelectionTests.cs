/*
 * Checks where the keyboard selection goes and which key presses take effect. xUnit makes a new
 * instance of the class for each test, so each has its own 400 by 400 World, disposed afterwards.
 * Add puts named controls into it, Cover lays a hit area over them, and Press and Walk send keys
 * and step the world. Results are mostly read from the static Selection.Current, by node name, or
 * by node where names repeat.
 */
using System.Numerics;

namespace Orb.Engine.Tests.Pointer;

public class SelectionTests : IDisposable
{
    readonly World world = new(400, 400);
    public void Dispose() => world.Dispose();

    /// <summary>
    /// The control and its HitArea share one node, 20 high. Without a parent it goes straight under
    /// the root.
    /// </summary>
    T Add<T>(string name, float x, float y, Node? parent = null, float width = 100) where T : Component, new()
    {
        var node = new Node(name, parent ?? world.Root).Place(x, y, width, 20);
        node.Add<HitArea>();
        return node.Add<T>();
    }

    /// <summary>
    /// Lets .7 seconds pass in small steps, as it would in running frames, instead of one jump.
    /// </summary>
    void Wait()
    {
        for (var i = 0; i < 70; i++) world.Step(.01);
    }
    /// <summary>
    /// The step between down and up lets the world see the key held; one press takes .02 seconds.
    /// </summary>
    void Press(Key key, bool repeat = false)
    {
        world.Input.KeyDown(key, repeat: repeat);
        world.Step(.01);
        world.Input.KeyUp(key);
        world.Step(.01);
    }

    /// <summary>
    /// Select is lazy: Join pulls the names one by one, so each Tab is pressed just before its name
    /// is read. Called for its effect alone, it moves the selection on.
    /// </summary>
    string Walk(int steps) => string.Join(' ', Enumerable.Range(0, steps).Select(_ =>
    {
        Press(Key.Tab);
        return Selection.Current?.Name;
    }));

    /// <summary>
    /// Made after the controls it is to cover. What is put inside it, such as an "ok" button, stays
    /// reachable.
    /// </summary>
    Node Cover()
    {
        var cover = new Node("cover", world.Root).Stretch();
        cover.Add<HitArea>();
        return cover;
    }

    [Fact]
    public void Tab_leads_from_field_to_field_and_through_what_is_scrolled_away()
    {
        // First made and at the very top, yet its TabOrder of 1 puts it behind those left at the
        // default.
        Add<Button>("close", 300, 0).TabOrder = 1;
        var form = new Node("form", world.Root).Place(0, 0, 200, 60);
        // The eye is a child of the name field, but the expected walk visits both fields before
        // this button.
        Add<Button>("eye", 80, 0, Add<InputField>("name", 0, 0, form).Node, 20);
        Add<InputField>("password", 0, 30, form);
        var list = ScrollView.On(new Node("list", world.Root).Place(0, 100, 200, 50));
        list.Content!.Height = 300;
        // Rows in the order in which a pool happened to hand them out.
        foreach (var row in new[] { 4, 1, 0, 3, 2 }) Add<Button>($"row{row}", 0, row * 60, list.Content);
        world.Step(.01);
        // Nine stops, so the tenth Tab is back at the first. The rows come by position, not in the
        // order they were made.
        Assert.Equal("name password eye row0 row1 row2 row3 row4 close name", Walk(10));
        // Six stops on from "name" is row3. It begins at 180 in the content, far below the window
        // of 50, and still counts as reachable.
        Walk(6);
        var row3 = Selection.Current!;
        Assert.Equal("row3", row3.Name);
        Assert.True(Selection.Reachable(row3));
    }

    /// <summary>Its window lies inside it, and reaches beyond the edge of the screen.</summary>
    [Fact]
    public void Tab_passes_by_a_list_that_is_covered()
    {
        var frame = new Node("frame", world.Root).Place(0, 300, 200, 200);
        var window = new Node("window", frame).Stretch();
        window.Add<ClipBox>();
        window.Add<HitArea>();
        var view = frame.Add<ScrollView>();
        (view.Viewport, view.Content) = (window, new Node("rows", window) { AnchorMin = new(0, 1), AnchorMax = Vector2.One });
        view.Content!.Height = 600;
        // At 400 the row lies below the window of 200. Being scrolled away would not rule it out,
        // but here the list itself is covered.
        Add<Button>("row", 0, 400, view.Content);
        Add<Button>("ok", 0, 0, Cover());
        world.Step(.01);
        Assert.Equal("ok ok", Walk(2));
    }

    [Fact]
    public void A_grid_is_one_stop_and_its_controls_are_reached_by_arrows()
    {
        foreach (var card in new[] { 0, 1 })
        {
            var grid = new Node("card", world.Root).Place(card * 150, 0, 120, 60);
            grid.Add<KeyGrid>();
            // The second digit is row times 3 plus column: 4 is the middle. Neighbours are 40
            // apart across and 20 apart down.
            for (var i = 0; i < 9; i++) Add<Button>($"{card}{i}", i % 3 * 40, i / 3 * 20, grid, 30);
        }
        Add<Button>("leave", 0, 100);
        world.Step(.01);
        Assert.Equal("00 10 leave 00", Walk(4));
        // From 00 the way is 01, 04, 05, 05 again because the row ends there, 02, 01 and 04.
        foreach (var key in new[] { Key.Right, Key.Down, Key.Right, Key.Right, Key.Up, Key.Left, Key.Down }) Press(key);
        Assert.Equal("04", Selection.Current!.Name);
        // Its press has used it up: the keyboard goes on beside it.
        Selection.Current.Get<Button>()!.Interactable = false;
        // Read without a step: Current has already left the disabled button for the one above or
        // below it.
        var next = Selection.Current!.Name;
        Assert.Contains(next, "01 07");
        // Tab comes back to where the keyboard last stood in this grid, not to its first button.
        Assert.Equal($"10 leave {next}", Walk(3));
    }

    [Fact]
    public void The_keyboard_comes_back_after_a_notice_and_to_a_row_that_was_made_anew()
    {
        var page = new Node("page", world.Root).Place(0, 0, 200, 200);
        Add<Button>("buy", 0, 0, page);
        var second = Add<Button>("buy", 0, 30, page);
        world.Step(.01);
        Walk(2);
        // Both buttons are called "buy", so the nodes are compared and not the names.
        Assert.Same(second.Node, Selection.Current);

        var cover = Cover();
        Selection.Clear();
        Wait();
        // While the cover lies there, the cleared selection stays empty. It comes back after the
        // cover has gone.
        Assert.Null(Selection.Current);
        cover.Destroy();
        Wait();
        Assert.Same(second.Node, Selection.Current);

        second.Node.Destroy();
        // Same name, parent and place as the destroyed button: that is enough for the selection to
        // pass to the new node.
        var next = Add<Button>("buy", 0, 30, page);
        Wait();
        Assert.Same(next.Node, Selection.Current);

        // Nothing stands there any more: the way goes on beside it.
        next.Node.Destroy();
        // Another name at another place does not inherit the selection, so Current stays null
        // until the next Tab.
        Add<Button>("other", 0, 60, page);
        Wait();
        Assert.Null(Selection.Current);
        Assert.Equal("buy", Walk(1));
    }

    /// <summary>It was bought, and the shop shows it anew.</summary>
    [Fact]
    public void What_was_pressed_and_made_anew_behind_a_notice_gets_no_mark()
    {
        var page = new Node("page", world.Root).Place(0, 0, 200, 200);
        var buy = Add<Button>("buy", 0, 0, page);
        world.Step(.01);
        // The pointer, not Tab, chose this button. That is the difference from the test before,
        // where a button made anew gets the selection back.
        Click(buy);
        var cover = Cover();
        Selection.Clear();
        var ok = Add<Button>("ok", 200, 200, cover);
        Wait();
        Click(ok);
        buy.Node.Destroy();
        Add<Button>("buy", 0, 0, page);
        cover.Destroy();
        Wait();
        Assert.Null(Selection.Current);

        void Click(Button button)
        {
            world.Input.Move(button.Node.WorldBounds.Center);
            world.Input.Down();
            world.Input.Up();
            // Lets both the press and the release be handled, and keeps this click well apart from
            // the next.
            Wait();
        }
    }

    [Fact]
    public void What_is_covered_takes_no_keys_and_a_held_key_presses_once()
    {
        var field = Add<InputField>("chat", 0, 0);
        var (sent, clicks) = (0, 0);
        field.Submitted = _ => sent++;
        world.Step(.01);
        field.Focus();
        var cover = Cover();
        world.Step(.01);
        world.Input.Text("x");
        Press(Key.Enter);
        Wait();
        cover.Destroy();
        Wait();
        // What was typed under the cover is dropped, not kept and delivered once the cover has
        // gone.
        Assert.Equal(("", 0), (field.Text, sent));
        // Focus is not called again: the field has got the keyboard back by itself.
        world.Input.Text("y");
        Press(Key.Enter);
        // A repeated key down does not submit a second time; sent stays 1.
        Press(Key.Enter, repeat: true);
        Assert.Equal(("y", 1), (field.Text, sent));

        var button = Add<Button>("buy", 0, 50);
        button.Clicked = () => clicks++;
        world.Step(.01);
        Selection.Select(button.Node);
        Press(Key.Enter);
        Press(Key.Enter, repeat: true);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void The_second_press_of_a_double_click_does_nothing_to_what_the_first_one_brought_up()
    {
        var log = "";
        var door = Add<Button>("door", 0, 50);
        door.Clicked = () => log += "door ";
        var field = Add<InputField>("name", 0, 0);
        // Made after the door at the same place, so it takes the first click; hiding itself
        // uncovers the door.
        var play = Add<Button>("play", 0, 50);
        play.Clicked = () =>
        {
            log += "play ";
            play.Node.Active = false;
            field.Focus();
        };
        world.Step(.01);
        Click();
        // This press comes .01 seconds after the last release and hits the door just uncovered. It
        // neither clicks it nor takes the focus from the field.
        Click();
        Assert.Equal(("play ", field.Node), (log, Selection.Current));
        // After this pause the door is no longer new under the pointer, so two quick clicks on it
        // both count.
        world.Step(.4);
        Click();
        Click();
        Assert.Equal(("play door door ", door.Node), (log, Selection.Current));

        void Click()
        {
            world.Input.Move(door.Node.WorldBounds.Center);
            world.Input.Down();
            world.Step(.01);
            world.Input.Up();
            world.Step(.01);
        }
    }
}
