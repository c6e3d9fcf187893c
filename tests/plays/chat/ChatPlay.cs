using Orb.Common.Chat;
using Orb.Common.Client.content;

namespace Orb.Game.Tests.Plays;

/// <summary>The chat beside the round, with the real chat server.</summary>
public class ChatPlay
{
    [Fact]
    public async Task Players_talk_beside_the_round()
    {
        await using var play = await Play.Start();
        play.Enter("Marlene");
        play.Click("Join");
        play.Until(() => Service<ContentPane>().IsScreenGameVisible, "the game screen");
        play.Until(() => Service<IChatManager>().Irc is { IsConnected: true }, "the chat");
        play.Click("Line");
        play.Type("Hello everybody");
        play.Press(Key.Enter);
        play.See("Hello everybody");
        Assert.Empty(play.Failures);
    }
}
