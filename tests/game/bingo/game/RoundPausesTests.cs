using Orb.Bingo.Casino;
using Orb.Bingo.Game;
using Orb.Common.Client;
using Orb.Game.Tests.Net;

namespace Orb.Game.Tests.Bingo.Game;

public sealed class RoundPausesTests
{
    [Fact]
    public void What_comes_up_by_itself_lets_the_player_finish_his_line()
    {
        using var world = new World();
        using var server = new FakeServer();
        server.Container.BindInert<ICasinoManager>();
        server.Container.BindInert<IGameManager>();
        server.Container.Bind<RoundPauses>();
        var canvas = new Node("Canvas", world.Root);
        canvas.Add<CanvasRoot>();
        var line = new Node("Line", canvas) { Size = new(200, 40) }.Add<InputField>();
        line.Node.Add<HitArea>();
        world.Step(.1);
        line.Focus();
        var shown = 0;
        server.Container.Resolve<IRoundPauses>().Run(() => shown++);
        for (var i = 0; i < 10; i++)
        {
            world.Input.Text("x");
            for (var pause = 0; pause < 20; pause++) world.Step(.1);
        }
        Assert.Equal(("xxxxxxxxxx", 0), (line.Text, shown));

        // He thinks, or has left it there.
        for (var pause = 0; pause < 30; pause++) world.Step(.1);
        Assert.Equal(1, shown);
    }
}
