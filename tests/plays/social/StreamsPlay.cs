using Orb.Bingo.Room;
using Orb.Common.Client.content;
using Orb.Common.Game;
using Orb.Common.LiveStream;

namespace Orb.Game.Tests.Plays;

/// <summary>Shows in the rooms.</summary>
public class StreamsPlay
{
    /// <summary>As soon as no notice lies over it.</summary>
    static void OpenTab(Play play, TabType type)
    {
        Node? tab = null;
        play.Until(() => (tab = play.Controls().FirstOrDefault(c => c.Get<GamePanelHeaderView>()?.TabType == type)) != null, $"{type}");
        play.Click(tab!);
    }

    static bool IsQuieter(Play play) => play.World.Sounds.Volume < .4f;

    [Fact]
    public async Task A_show_goes_from_frame_to_window_and_back_and_the_game_is_quieter_meanwhile()
    {
        await using var play = await Play.Start();
        play.Enter("Lena");
        play.Server.Command("param GAME_SOUNDS_VOLUME_DURING_LIVESTREAM 20");
        play.Server.Command("param ENABLE_LIVESTREAM_AUTO_OPENING true");
        play.Until(() => Service<LiveStreamConfig>().AutoOpening, "the settings");
        play.Server.Command("stream show Regatta");
        play.Wait(1);
        Assert.False(play.Sees("LiveStreamFrame"));

        play.Server.Command("stream show");
        var frame = play.See("LiveStreamFrame");
        play.See("We are live!");
        Assert.True(IsQuieter(play));
        play.Wait(2);
        Save(play, "stream-frame");

        // What begins elsewhere doesn't begin this one again.
        play.Click("Watch");
        play.See("Live from the pier");
        Assert.False(frame.ActiveInTree);
        play.Server.Command("stream host Regatta");
        play.Wait(2);
        Assert.False(play.Sees("We are live!"));
        Save(play, "stream-window");
        play.Click("Small frame");
        play.See("LiveStreamFrame");
        play.SeeNoMore("Live from the pier");
        Assert.True(IsQuieter(play));

        play.World.Input.Move(frame.WorldBounds.Center);
        play.Click("Close show");
        Assert.False(IsQuieter(play));
        play.Click("Show");
        play.See("Live from the pier");
        play.Server.Command("stream end");
        play.SeeNoMore("Live from the pier");
        Assert.Null(Service<ILiveStreamManager>().CurrentStreamUrl);
        Assert.False(IsQuieter(play));

        // The next one opens over whatever window is there.
        play.Click("Minigames");
        play.See("Blackjack");
        play.Server.Command("stream show");
        play.Click("Watch");
        play.See("Live from the pier");
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task A_hosted_show_plays_above_the_chat()
    {
        await using var play = await Play.Start();
        play.Enter("Lena");
        play.Server.Command("param GAME_SOUNDS_VOLUME_DURING_LIVESTREAM 20");
        // Which of the cheapest rooms its cabin opens, the clock decides.
        foreach (var room in new[] { "Sandcastle", "Starfish Cove", "Beach Hut" }) play.Server.Command("stream host " + room);
        play.See("HostBadgeView");
        play.Wait(1);
        Save(play, "stream-badge");
        play.Server.Command("stream end");
        play.JoinFor("25");
        play.See("Say something nice");
        play.SeeSeat();
        play.Server.Command($"stream host {Service<IBingoRoomManager>().CurrentPort}");
        var show = play.See("LiveStreamSimpleFrame");
        play.Wait(3);
        Save(play, "stream-hosted");
        Assert.True(IsQuieter(play));

        // Another tab has nothing to do with it, nor has the lobby; there it waits.
        OpenTab(play, TabType.PlayerList);
        play.Until(() => !IsQuieter(play), "the game's own sound");
        OpenTab(play, TabType.MainChat);
        play.Until(() => IsQuieter(play), "the show");
        Service<ContentPane>().ShowScreenLobby();
        play.Until(() => !IsQuieter(play) && !show.ActiveInTree, "the lobby");
        Service<ContentPane>().ShowScreenGame();
        play.Until(() => IsQuieter(play) && show.ActiveInTree, "the show");
        play.Server.Command("stream end");
        play.Until(() => !IsQuieter(play) && !show.Exists(), "the end");
        Assert.Empty(play.Failures);
    }
}
