/*
 * Checks that a dialog tells its result once for each way of leaving it. One set of parameters has
 * a title, a message, four buttons and both ways of dismissal; each case leaves differently and
 * compares the list of results.
 */
using System.Numerics;
using Orb.Framework.UI.Dialog;
using Orb.Framework.UI.Dialog.Configuration;
using Orb.Framework.WindowSystem;

namespace Orb.Game.Tests.Ui;

public class DialogTests : IDisposable
{
    readonly WindowStage stage = new();

    public void Dispose() => stage.Dispose();

    /// <summary>It tells once how it was left, whichever way that was.</summary>
    [Theory]
    [InlineData("Second", DialogButton.Second)]
    [InlineData("corner", DialogButton.Close)]
    [InlineData("beside", DialogButton.Close)]
    [InlineData("layer", DialogButton.None)]
    public void It_tells_how_it_was_left(string way, DialogButton expected)
    {
        List<DialogButton> told = [];
        var spawned = 0;
        var parameters = new DialogParameters().WithTitle("Title").WithMessageKey("LB_MESSAGE").WithButton("First").WithButton("Second")
            .WithButton("Third").WithButton("Fourth")
            .WithCloseButtonActive(true).WithCloseOnClickOutside(true).WithPrefab("waiting_dialog", _ => spawned++);
        stage.Windows.Open<DialogController>(parameters)!.WithResultCallback(told.Add);
        stage.Run();
        var view = stage.World.Root.GetInChildren<DialogView>()!.Node;
        // Three of the four buttons are shown. Labels directly under a node named "Caption", the
        // title and empty texts are left out of the comparison.
        Assert.Equal(["LB_MESSAGE", "First", "Second", "Third"],
            view.All<IText>().Where(t => t is not Label { Node.Parent: { Name: "Caption" } }).Select(t => t.Text)
                .Where(t => t is not ("Title" or "")));
        Assert.Equal(1, spawned);
        switch (way)
        {
            case "corner": stage.Click(view.FindDeep("Close")!); break;
            case "beside": stage.Click(new Vector2(20, 20)); break;
            // Closing the layer from outside is no choice by the player, so it tells None, whereas
            // the corner and a press beside the dialog tell Close.
            case "layer": stage.Windows.CloseWindows(WindowLayer.Dialog); break;
            default: stage.Click(view.All<Orb.Game.Kit.Caption>().First(c => c.Text == way).Node); break;
        }
        stage.Run();
        // Comparing the whole list also catches a result told twice.
        Assert.Equal([expected], told);
        Assert.Empty(stage.World.Root.All<DialogView>());
        Assert.Empty(stage.Failures);
    }
}
