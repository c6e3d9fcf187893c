/*
 * Checks the confirmation window: its buttons, its keys, and how it gets on with a waiting window
 * and with the scene below it. The stage installs both kinds of window, and xUnit makes a new
 * instance of the class per case, so each starts with a fresh stage and an empty list. Button
 * actions write into that list, which shows whether, when and how often a question was answered.
 */
using Orb.Bingo.Window.Confirmation;
using Orb.Bingo.Window.Waiting;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Game.Tests.Ui;

public class ConfirmationTests : IDisposable
{
    readonly WindowStage stage = new(container =>
    {
        container.Install<WindowConfirmationInstaller>();
        container.Install<WindowWaitingInstaller>();
    });
    readonly List<string> pressed = [];

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// Without any buttons the window brings its own "LB_OK", which leads to no action. Of six
    /// buttons only the first four are shown.
    /// </summary>
    [Theory]
    [InlineData(0, "LB_OK", "")]
    [InlineData(2, "Yes", "Yes")]
    [InlineData(2, "No", "No")]
    [InlineData(6, "3", "3")]
    public void A_button_closes_the_window_and_then_acts(int buttons, string press, string expected)
    {
        string[] labels = buttons == 2 ? ["Yes", "No"] : [.. Enumerable.Range(1, buttons).Select(n => n.ToString())];
        // The button actions capture this variable before Open has returned. That works because
        // they run only on a press, when it has long been assigned.
        WindowConfirmationController window = null!;
        window = stage.Windows.Open<WindowConfirmationController>(new WindowConfirmationParameters
        {
            Title = "Leave?",
            Content = "Your cards stay.",
            Buttons =
            [
                .. labels.Select(l => new ConfirmationButtonModel
                    { Label = l, Action = () => pressed.Add(window.IsOpen ? "too early" : l) })
            ],
        })!;
        stage.Run();
        Assert.Equal(labels.Length == 0 ? ["LB_OK"] : labels.Take(4), stage.World.Root.All<Button>().Select(TextOf));
        stage.Click(stage.World.Root.All<Button>().Single(b => TextOf(b) == press).Node);
        Assert.Equal(expected, string.Join(',', pressed));
        // Hidden views are searched too: the view has to be gone, not just switched off.
        Assert.Empty(stage.World.Root.All<WindowConfirmationView>(inactive: true));
        Assert.Empty(stage.Failures);
    }

    /// <summary>
    /// A single button is pressed by Enter and by Escape alike. With two buttons Escape does
    /// nothing, unless the window is optional: then it closes and no action runs.
    /// </summary>
    [Theory, InlineData(Key.Enter, 1, true, 1), InlineData(Key.Escape, 1, true, 1), InlineData(Key.Escape, 2, false, 0)]
    [InlineData(Key.Escape, 2, true, 0, true)]
    public void Keys_put_notices_away_but_answer_no_question(Key key, int buttons, bool closes, int answers, bool optional = false)
    {
        var window = stage.Windows.Open<WindowConfirmationController>(new WindowConfirmationParameters
        {
            Optional = optional,
            Buttons = [.. Enumerable.Range(0, buttons).Select(_ => new ConfirmationButtonModel { Action = () => pressed.Add("pressed") })],
        })!;
        stage.Run();
        stage.World.Input.KeyDown(key);
        stage.Run();
        Assert.Equal((closes, answers), (!window.IsOpen, pressed.Count));
    }

    [Fact]
    public void A_wait_gives_way_to_a_question()
    {
        var waiting = stage.Windows.ForceOpen<WindowWaitingController>()!;
        stage.Run();
        stage.Windows.Open<WindowConfirmationController>(new WindowConfirmationParameters { Content = "You were disconnected." });
        stage.Run(1);
        Assert.Equal(WindowState.Close, waiting.State);
        // Single also checks that the question's button is the only one on the screen. After it
        // the waiting window must not come back.
        stage.Click(stage.World.Root.All<Button>().Single().Node);
        Assert.Null(stage.Windows.GetActiveWindow());
        Assert.Empty(stage.Failures);
    }

    [Fact]
    public void The_keyboard_goes_to_the_question()
    {
        var scene = new Node("Scene", stage.World.Root).Stretch();
        var opened = 0;
        var buy = Kit.Kit.Button(scene, "Buy", clicked: () =>
        {
            // Counts the presses of Buy, so a key that reaches the scene behind the question shows
            // up as a second opening.
            opened++;
            stage.Windows.Open<WindowConfirmationController>(new WindowConfirmationParameters
            { Content = "Sure?", Buttons = [new() { Label = "Yes", Action = () => pressed.Add("Yes") }, new() { Label = "No" }] });
        }).At(0, 0, 100, 50);
        stage.Run();
        stage.Click(buy.Node);
        // Once more while the windows move: that counts for nothing.
        foreach (var key in new[] { Key.Enter, Key.Tab, Key.Tab, Key.Tab, Key.Enter, Key.Enter })
        {
            stage.World.Input.KeyDown(key);
            stage.Run(.1);
        }
        // The first Enter comes while the windows move and does nothing. After three Tabs the next
        // Enter presses "Yes", and the last one, .1 s later, neither answers again nor opens
        // another question.
        Assert.Equal((1, "Yes"), (opened, string.Join(',', pressed)));
    }

    static string TextOf(Button button) => button.Node.GetInChildren<Caption>()!.Text;
}
