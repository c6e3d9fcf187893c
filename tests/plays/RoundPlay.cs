using Orb.Common.Client.content;
using Orb.Driver;

namespace Orb.Game.Tests.Plays;

/// <summary>Whole rounds, by pointer.</summary>
public class RoundPlay
{
    [Fact]
    public async Task A_round()
    {
        await using var play = await Play.Start();
        SignInPlay.Enter(play, "Marlene");
        play.Click("Join");
        play.Until(() => Service<ContentPane>().IsScreenGameVisible, "the game screen");
        play.Wait(3);
        play.Save("/tmp/shots/join.png");
        for (var i = 0; i < 6; i++)
        {
            var end = DateTime.Now.AddSeconds(8);
            play.Until(() => DateTime.Now > end, "time");
            play.Save($"/tmp/shots/round{i}.png");
        }
        play.Click("Leave");
        play.See("Join");
        Assert.Empty(play.Failures);
    }
}
