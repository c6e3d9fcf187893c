/*
 * Checks which occasions open the share window and which texts it shows. Each case builds its own
 * stage, asks for the window and compares the labels; an empty expectation means that no window
 * may open.
 */
using Orb.Bingo.Collections;
using Orb.Bingo.Dialog;
using Orb.Bingo.Game.Balls.Tube;
using Orb.Common.Client;
using Orb.Common.GlobalEvent;

namespace Orb.Game.Tests.Ui;

public class ShareTests
{
    /// <summary>Each occasion with the texts that are seen, or none when it is no reason for a window.</summary>
    [Theory]
    [InlineData(DialogType.Win, 1, true, "LB_BINGO")]
    [InlineData(DialogType.Win, 128, true, "LB_DIAGONAL_RL")]
    [InlineData(DialogType.Win, 7, true, "LB_CONGRATULATIONS")]
    [InlineData(DialogType.Win, 256, true, "")]
    [InlineData(DialogType.Win, 1, false, "")]
    [InlineData(DialogType.GoldenBall, 0, false, "LB_GOLDEN_BALL LB_FREE_CARD_FOR_EVERYONE")]
    [InlineData(DialogType.CollectionItem, 0, false, "LB_CONGRATULATIONS LB_YOU_HAVE_FOUND_A_COLLECTION_ITEM")]
    public void It_congratulates_on_what_happened(DialogType occasion, int win, bool wins, string texts)
    {
        using var stage = new WindowStage(container =>
        {
            container.Install<WindowShareInstaller>();
            // The setting concerns wins alone: win 1 opens nothing with it off, while the golden
            // ball and the collection item still get their window.
            container.Bind(_ => new ShareConfig { EnableWinDialog = wins });
            container.BindInert<ICollectionsManager>();
            container.BindInert<IGlobalEventManager>();
            container.BindInert<IBallsTubeFactory>();
        });
        stage.Windows.DeferredOpen<WindowShareController>(parameters: new WindowShareParameters { DialogType = occasion, Type = win });
        // The opening is deferred, so time must pass before the texts are there.
        stage.Run(1.5);
        // The caption "LB_CONTINUE" and empty labels are no part of the message.
        Assert.Equal(texts, string.Join(' ', stage.World.Root.All<Label>().Select(l => l.Text).Where(t => t is not ("" or "LB_CONTINUE"))));
        Assert.Equal(texts == "", stage.Windows.GetActiveWindow() == null);
        Assert.Empty(stage.Failures);
    }
}
