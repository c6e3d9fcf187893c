using Orb.Common.Client.content;

namespace Orb.Game.Tests.Plays;

/// <summary>Whole rounds, by pointer.</summary>
public class RoundPlay
{
    [Fact]
    public async Task A_player_takes_a_seat_and_leaves()
    {
        await using var play = await Play.Start();
        play.Enter("Marlene");
        play.Click("Join");
        play.Until(() => Service<ContentPane>().IsScreenGameVisible, "the game screen");
        play.See("Manual");
        play.Click("Leave");
        play.See("Join");
        Assert.Empty(play.Failures);
    }
}
