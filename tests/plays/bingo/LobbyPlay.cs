using Orb.Bingo.Game;
using Orb.Bingo.Lobby;
using Orb.Bingo.Room;
using Orb.Common.Client;
using Orb.Common.Client.content;

namespace Orb.Game.Tests.Plays;

/// <summary>What the player sees first, with the real client and the real server.</summary>
public class LobbyPlay
{
    [Fact]
    public async Task The_lobby_leads_into_every_room_and_back()
    {
        await using var play = await Play.Start(large: true);
        play.See("Hint");
        play.Enter("Marlene");
        play.Click("Manual");
        Assert.False(play.Sees("Hint"));

        // The automatic rooms open with the third level.
        Assert.True(play.Sees("From level 3"));
        play.Server.Command("statistic 103 2");
        play.Server.Command("experience 400");
        play.Click("Continue");
        play.Click("Show me");
        play.Until(
            () => Service<ContentPane>().IsScreenGameVisible
                && Service<IBingoRoomManager>().GetCurrentRoom().DaubingMode == DaubingMode.AutoScratch, "an automatic room");
        play.Click("Leave");
        play.See("AllRooms");
        play.SeeNoMore("From level 3");
        play.Until(() => play.World.Input.Enabled, "the end of the show");

        // Each tab has cards of its own, and is left where it was.
        play.Click("Manual");
        play.Drag(new(1100, 400), new(300, 400));
        play.Until(() => At("Next"), "the last card");
        play.Click("Automatic");
        play.Until(() => At("Previous"), "the first automatic room");
        play.Click("90 Ball");
        play.See("Full");
        play.Click("Manual");
        play.Until(() => At("Next"), "the last card again");

        // Cards go on after a lost connection.
        play.Server.Command("drop");
        play.Until(() => Env.GetClient().StateId != Protocol.STATE_FREE, "the loss to be noticed");
        play.Until(() => Env.GetClient().StateId == Protocol.STATE_FREE, "the connection");
        play.Click("Previous");
        play.Until(() => At("Previous"), "the first card");
        var clock = Clock();
        play.Until(() => Clock() != clock, "the clocks on the cards");

        // A game mode has its rooms behind its card, at dawn.
        play.Click("Mode Mania");
        play.Click("Turbo");
        play.Until(() => play.Sees("BackToModes") && Service<ScreenLobbyBase>().View!.BackgroundId == 3, "the rooms of the mode");
        play.Click("BackToModes");
        play.See("One Prize");
        play.Until(() => Service<ScreenLobbyBase>().View!.BackgroundId == 1, "the day");

        // The list of all rooms leads out of them as well.
        play.Click("Turbo");
        play.See("BackToModes");
        play.Click("AllRooms");
        play.Click("Manual");
        play.Click("Close");
        play.Until(() => !play.Sees("BackToModes") && Service<ScreenLobbyBase>().View!.BackgroundId == 1, "the rooms by day");

        play.Click("Join");
        play.Until(() => Service<ContentPane>().IsScreenGameVisible, "the game screen");
        play.Click("Leave");
        play.See("Join");
        Assert.Empty(play.Failures);

        // The strip stands at the end to which this arrow leads.
        bool At(string arrow) => play.Find(arrow)?.Get<Button>()!.Interactable == false;
        string Clock() => string.Join(" ", play.Texts().Where(t => t.EndsWith('s')));
    }
}
