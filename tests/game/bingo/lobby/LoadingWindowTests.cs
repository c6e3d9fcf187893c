using Orb.Bingo.Loading;
using Orb.Bingo.Window.Confirmation;
using Orb.Common.Client;
using Orb.Common.Game;
using Orb.Framework.Core.AssetDownloading;
using Orb.Framework.Core.Signals;
using Orb.Game.Tests.Ui;

namespace Orb.Game.Tests.Bingo.Lobby;

public sealed class LoadingWindowTests : IDisposable
{
    readonly WindowStage stage = new(container =>
    {
        container.BindInstance(Inert.Of<Orb.Framework.Network.Messages.LogFormatter.ILogFormatterResolver>());
        container.Bind<SignalManager>();
        container.BindInstance(Inert.Of<IAssetDownloader<Sprite>>());
        container.Install<LoadingWindowInstaller>();
        container.Install<WindowConfirmationInstaller>();
    });
    readonly ILoadingWindowManager loading;

    public LoadingWindowTests() => loading = stage.Container.Resolve<ILoadingWindowManager>();
    public void Dispose() => stage.Dispose();

    LoadingWindowView View => stage.World.Root.GetInChildren<LoadingWindowView>()!;

    [Theory]
    [InlineData(24, "LB_LOAD_INFO_0"), InlineData(25, "LB_LOAD_INFO_25"), InlineData(54, "LB_LOAD_INFO_25"),
     InlineData(55, "LB_LOAD_INFO_50"), InlineData(84, "LB_LOAD_INFO_50"), InlineData(100, "LB_LOAD_INFO_75")]
    public void The_hint_follows_the_progress(int percent, string hint)
    {
        loading.OpenLoadingWindow();
        stage.Run();
        loading.SetProgressValue(percent);
        loading.SetProgressValue(-1);
        Assert.Equal(Orb.Framework.Localization.Core.LocalizationManager.Instance.GetTextValue(hint), View.fakeStatus!.Text);
    }

    [Fact]
    public void It_closes_by_itself_when_the_game_has_loaded_and_nobody_closes_it()
    {
        loading.OpenLoadingWindow();
        loading.OpenLoadingWindow();
        stage.Run();
        Assert.Single(stage.World.Root.All<LoadingWindowView>());
        stage.Container.Resolve<ISignalSender>().SendEmpty<GameLoadedSignal>();
        stage.Run(10);
        Assert.False(loading.IsWindowOpened);
        Assert.Empty(stage.World.Root.All<LoadingWindowView>());
        loading.OpenLoadingWindow();
        Assert.True(loading.IsWindowOpened);
        Assert.Empty(stage.Failures);
    }

    [Fact]
    public void It_takes_no_notice_along_that_lies_on_it()
    {
        loading.OpenLoadingWindow();
        stage.Run();
        var notice = stage.Windows.Open<WindowConfirmationController>(new WindowConfirmationParameters())!;
        stage.Run();
        loading.TryToCloseWindow();
        stage.Run();
        Assert.True(notice.IsOpen);
        // The game begins to load again.
        loading.OpenLoadingWindow();
        notice.Close();
        stage.Run();
        Assert.Single(stage.World.Root.All<LoadingWindowView>());

        notice = stage.Windows.Open<WindowConfirmationController>(new WindowConfirmationParameters())!;
        stage.Run();
        loading.TryToCloseWindow();
        notice.Close();
        stage.Run(1);
        Assert.Empty(stage.World.Root.All<LoadingWindowView>());
        Assert.Empty(stage.Failures);
    }

    [Fact]
    public void Who_reads_a_notice_on_it_for_long_is_not_told_that_loading_takes_long()
    {
        int Notices() => stage.World.Root.All<WindowConfirmationView>().Count;
        loading.OpenLoadingWindow();
        stage.Run();
        var notice = stage.Windows.Open<WindowConfirmationController>(new WindowConfirmationParameters())!;
        stage.Run(44);
        notice.Close();
        stage.Run(2);
        Assert.Equal(0, Notices());
        stage.Run(44);
        Assert.Equal(1, Notices());
    }
}
