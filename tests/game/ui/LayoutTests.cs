using Orb.Bingo.Layout;
using Orb.Common.Client.gui.ugui;
using Orb.Common.Performance;
using Orb.Framework.Configs.Signals;
using Orb.Framework.Core.Signals;
using Orb.Framework.Network.Messages.LogFormatter;
using Orb.Game.Tests.Client;

namespace Orb.Game.Tests.Ui;

public class LayoutTests
{
    [Theory]
    [InlineData(1920, 1080, false, 1)]
    [InlineData(1334, 750, false, 1)]
    [InlineData(2048, 1536, true, 0)]
    [InlineData(2560, 1600, true, 0)]
    public void Narrow_screens_are_tablets_and_follow_their_width(int width, int height, bool tablet, float match)
    {
        using var stage = new ClientStage();
        Device.Current = new Device { Width = width, Height = height };
        try { Assert.Equal(tablet, LayoutManager.IsTablet); }
        finally { Device.Current = new(); }

        stage.World.Screen = new(width, height);
        var scaler = stage.World.Root.Find("Scene")!.Add<MyCanvasScaler>();
        scaler.Setup();
        Assert.Equal((match, MyCanvasScaler.ReferenceType.phone), (scaler.MainCanvas.Match, scaler.Type));
        Assert.Equal(tablet ? 1334 : 750, tablet ? scaler.ScreenWidth : scaler.ScreenHeight);
    }

    [Fact]
    public void Machines_with_little_memory_draw_fewer_lines()
    {
        using var stage = new ClientStage();
        var (signals, config) = (new SignalManager(new LogFormatterResolver()), new LayoutConfig { MinimumRamRequired = int.MaxValue });
        _ = new LayoutManager(signals, config, new PerformanceManager());
        signals.SendEmpty<EndParamsSignal>();
        Assert.Equal(512, AppState.MostLines);
        config.MinimumRamRequired = 1;
        signals.SendEmpty<EndParamsSignal>();
        Assert.Equal(int.MaxValue, AppState.MostLines);
    }

    [Fact]
    public void Screens_keep_their_shape_in_full_screen()
    {
        using var stage = new ClientStage();
        stage.World.Screen = new(2000, 750);
        var panel = stage.World.Root.GetInChildren<CardLayoutPanel>()!;
        panel.SetFullScreen(true);
        panel.SetFullScreen(true);
        stage.World.Step(.02);
        Assert.Equal((1334, 750, 1), (panel.Node.WorldBounds.Width, panel.Node.WorldBounds.Height, panel.Node.All<Canvas>().Count));
        Assert.Equal([0, 1667], panel.Node.Find("fullscreen_background")!.Children.Take(2).Select(b => MathF.Max(0, b.WorldBounds.Left)));
        panel.SetFullScreen(false);
        stage.World.Step(.02);
        Assert.Equal((2000, 0), (panel.Node.WorldBounds.Width, panel.Node.All<Canvas>().Count));
    }
}
