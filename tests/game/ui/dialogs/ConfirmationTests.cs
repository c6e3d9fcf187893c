using Orb.Bingo.Window.Confirmation;
using Orb.Bingo.Window.Waiting;
using Orb.Framework.WindowSystem;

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

    [Theory]
    [InlineData(0, "LB_OK", "")]
    [InlineData(2, "Yes", "Yes")]
    [InlineData(2, "No", "No")]
    [InlineData(6, "3", "3")]
    public void A_button_closes_the_window_and_then_acts(int buttons, string press, string expected)
    {
        string[] labels = buttons == 2 ? ["Yes", "No"] : [.. Enumerable.Range(1, buttons).Select(n => n.ToString())];
        WindowConfirmationController window = null!;
        window = stage.Windows.Open<WindowConfirmationController>(new WindowConfirmationParameters
        {
            Title = "Leave?",
            Content = "Your cards stay.",
            Buttons = [.. labels.Select(l => new ConfirmationButtonModel { Label = l, Action = () => pressed.Add(window.IsOpen ? "too early" : l) })],
        })!;
        stage.Run();
        Assert.Equal(labels.Length == 0 ? ["LB_OK"] : labels.Take(4), stage.World.Root.All<Button>().Select(TextOf));
        stage.Click(stage.World.Root.All<Button>().Single(b => TextOf(b) == press).Node);
        Assert.Equal(expected, string.Join(',', pressed));
        Assert.Empty(stage.World.Root.All<WindowConfirmationView>(inactive: true));
        Assert.Empty(stage.Failures);
    }

    [Fact]
    public void A_wait_gives_way_to_a_question()
    {
        var waiting = stage.Windows.ForceOpen<WindowWaitingController>()!;
        stage.Run();
        stage.Windows.Open<WindowConfirmationController>(new WindowConfirmationParameters { Content = "You were disconnected." });
        stage.Run(1);
        Assert.Equal(WindowState.Close, waiting.State);
        stage.Click(stage.World.Root.All<Button>().Single().Node);
        Assert.Null(stage.Windows.GetActiveWindow());
        Assert.Empty(stage.Failures);
    }

    static string TextOf(Button button) => button.Node.GetInChildren<Orb.Game.Kit.Caption>()!.Text;
}
