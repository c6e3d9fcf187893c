using Orb.Common.Update;
using Orb.Framework.Core.Url;
using Orb.Game.Tests.Ui;

namespace Orb.Game.Tests.Net.Http;

public sealed class UpdateTests : IDisposable
{
    readonly List<string> opened = [];
    readonly WindowStage stage;

    public UpdateTests() => stage = new(container =>
    {
        container.BindInstance<IUrlHelper>(new Urls(opened));
        container.BindInstance(new UpdateConfig { AndroidUpdateUrl = "https://store/game" });
        container.Install<UpdateInstaller>();
    });

    sealed class Urls(List<string> opened) : UrlHelper
    {
        public override void OpenUrl(string url) => opened.Add(url);
    }

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(false, "Update", "https://store/game", false)]
    [InlineData(true, "Update", "https://store/game", false)]
    [InlineData(false, "Without", "", true)]
    public void The_player_gets_the_new_version_or_plays_on(bool force, string press, string address, bool without)
    {
        var updates = stage.Container.Resolve<UpdateManager>();
        updates.Show("Ahoy", "New", "Text", force);
        stage.Run();
        Assert.Equal(force ? ["Update"] : ["Update", "Without"], stage.World.Root.All<Button>().Select(b => b.Node.Name));
        stage.Click(stage.World.Root.FindDeep(press)!);
        Assert.Equal((address, without), (string.Concat(opened), updates.SessionPlayWithoutUpdate));
        Assert.Empty(stage.World.Root.All<WindowUpdateView>());
        Assert.Empty(stage.Failures);
    }

    [Fact]
    public void The_longest_news_leave_the_buttons_in_sight()
    {
        stage.Container.Resolve<UpdateManager>().Show("Ahoy", "New", string.Join(' ', Enumerable.Repeat("something new", 90)), false);
        stage.Run();
        var window = stage.World.Root.GetInChildren<WindowUpdateView>()!.Node.FindDeep("Without")!.WorldBounds;
        Assert.True(window.Min.Y > 0, window.ToString());
    }
}
