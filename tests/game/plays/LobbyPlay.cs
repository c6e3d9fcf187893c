using Orb.Bingo.Common.DI;
using Orb.Common.Client;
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
        play.Click("Manual");
        Assert.False(play.Sees("Hint"));

        // Each tab has cards of its own, and is left where it was.
        play.Drag(new(1100, 400), new(300, 400));
        play.Until(() => !play.Find("Next")!.Get<Button>()!.Interactable, "the last card");
        play.Click("Automatic");
        play.Until(() => !play.Find("Previous")!.Get<Button>()!.Interactable, "the first automatic room");
        play.Click("90 Ball");
        play.SeeNoMore("Next");
        play.Click("Manual");
        play.Until(() => play.Sees("Next") && !play.Find("Next")!.Get<Button>()!.Interactable, "the last card again");
        for (var i = 0; i < 3 && play.Find("Previous")!.Get<Button>()!.Interactable; i++) { play.Click("Previous"); play.Wait(1); }

        play.Click("Join");
        play.Until(() => Service<ContentPane>().IsScreenGameVisible, "the game screen");
        play.Click("Leave");
        play.See("Join");
        Assert.Empty(play.Failures);
    }
}
