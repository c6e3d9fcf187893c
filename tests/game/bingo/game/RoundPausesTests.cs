using Orb.Bingo.Game;
using Orb.Common.Client;
using Orb.Framework.WindowSystem;
using Orb.Game.Tests.Client;

namespace Orb.Game.Tests.Bingo.Game;

public sealed class RoundPausesTests : IDisposable
{
    readonly ClientStage stage = new();

    public void Dispose() => stage.Dispose();

    void Pass(double seconds)
    {
        for (var t = 0.0; t < seconds; t += .25) stage.World.Step(.25);
    }

    [Fact]
    public void What_waits_for_the_end_of_a_round_comes_one_by_one()
    {
        var pauses = stage.Server.Container.Create<RoundPauses>();
        List<string> shown = [];
        stage.Client.SetState(Protocol.STATE_GAME_YOU_MOVE);
        foreach (var window in new[] { "gift", "calendar" })
            pauses.Run(() =>
            {
                shown.Add(window);
                stage.Windows.Active = Inert.Of<IWindowOpenInfo>();
            });
        Pass(3);
        Assert.Empty(shown);

        stage.Client.SetState(Protocol.STATE_GAME_ROUND_END);
        Pass(3);
        Assert.Equal(["gift"], shown);

        // The next round has begun before he closes it.
        stage.Client.SetState(Protocol.STATE_GAME_YOU_MOVE);
        stage.Windows.Active = null;
        Pass(3);
        Assert.Equal(["gift"], shown);

        stage.Client.SetState(Protocol.STATE_GAME_ROUND_END);
        Pass(3);
        Assert.Equal(["gift", "calendar"], shown);
    }

    [Fact]
    public void It_lets_the_player_finish_his_line()
    {
        var canvas = new Node("Canvas", stage.World.Root);
        canvas.Add<CanvasRoot>();
        var line = new Node("Line", canvas) { Size = new(200, 40) }.Add<InputField>();
        line.Node.Add<HitArea>();
        Pass(.25);
        line.Focus();
        var shown = false;
        stage.Server.Container.Create<RoundPauses>().Run(() => shown = true);
        for (var i = 0; i < 5; i++)
        {
            stage.World.Input.Text("x");
            Pass(2);
        }
        Assert.Equal(("xxxxx", false), (line.Text, shown));

        // He thinks, or has left it there.
        Pass(4);
        Assert.True(shown);
    }
}
