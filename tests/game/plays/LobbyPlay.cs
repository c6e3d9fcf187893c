using Orb.Bingo.Common.DI;
using Orb.Common.Client.content;
using Orb.Driver;

namespace Orb.Game.Tests.Plays;

/// <summary>What the player sees first, with the real client and the real server.</summary>
public class LobbyPlay
{
    static T Service<T>() => BingoInstaller.Instance.Resolve<T>();

    [Fact]
    public async Task The_lobby_leads_into_every_room_and_back()
    {
        await using var play = await Play.Start();
        play.See("Hint");
        SignInPlay.Enter(play, "Marlene");
        play.See("Cards");
        play.SeeNoMore("Hint");
        play.Click("Join");
        play.Until(() => Service<ContentPane>().IsScreenGameVisible, "the game screen");
        play.Click("Leave");
        play.See("Cards");
        play.Drag(new(900, 400), new(700, 400));
        play.See("Join");
        Assert.Empty(play.Failures);
    }
}
