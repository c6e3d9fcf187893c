using Orb.Bingo.Client.content;
using Orb.Bingo.Game;
using Orb.Bingo.Lobby;
using Orb.Bingo.Room;
using Orb.Bingo.RoomList;
using Orb.Bingo.RoomList.Web;
using Orb.Bingo.Statistics;
using Orb.Common.Client;
using Orb.Common.Client.content;
using Orb.Common.CurrentUser;

namespace Orb.Game.Tests.Plays;

/// <summary>The lobby and the header for large screens, by pointer.</summary>
public class WideLobbyPlay
{
    static ScreenLobbyWeb Lobby => Service<ScreenLobbyWeb>();

    [Fact]
    public async Task The_first_gift_comes_while_the_player_is_at_home()
    {
        await using var play = await Play.Start(desktop: true, adjust: o => o with { Quiet = false });
        play.Enter("Marlene");
        play.Click("Thank you");
        play.See("Daily gifts");
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task Whoever_is_at_home_is_still_there_after_a_long_loss()
    {
        await using var play = await Play.Start(desktop: true);
        play.Enter("Marlene");
        play.SeeLobby();
        ((ContentPaneWeb)Service<ContentPane>()).ShowScreenWelcome();
        play.SeeNoMore("Sandcastle");
        Env.Put("CONNECTION_PROBLEM_LEVEL_ZERO_SEC", 3);
        play.Server.Command("refuse");
        play.Server.Command("drop");
        play.See("Try again");
        play.Server.Command("refuse off");
        play.SeeNoMore("Try again");
        play.Until(() => play.Server.Run(game => game.Players.Count).Result == 1, "the way back");
        Assert.False(Service<ContentPane>().IsScreenGameVisible);
        play.See("Free gifts");
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task A_room_is_chosen_from_two_lists_and_the_lobby_leads_back_to_it()
    {
        await using var play = await WideRoundPlay.Start();
        play.Enter("Marlene");
        play.SeeLobby();
        Assert.All((RoomListController[])[Lobby.ManualList, Lobby.AutoList], list => Assert.True(list.GetItemsCount() > 3));

        var folded = Lobby.ManualList.GetItemsCount();
        play.Click("Unfold");
        play.See("Fewer rooms");
        Assert.True(Lobby.ManualList.GetItemsCount() > folded);

        play.Click("SuperBingoRooms");
        play.See("Upcoming super bingos");
        play.Click("Close");
        play.SeeNoMore("Upcoming super bingos");

        play.Click("Language");
        play.Click("btn_region_fr");
        play.See("Grand Large");
        Assert.False(play.Sees("Sandcastle"));
        play.Click("Language");
        play.Click("btn_region_en");
        play.See("Sandcastle");

        play.Click("Play");
        play.Until(() => Service<ScreenGameBase>().IsVisible, "the game");
        var room = Service<IBingoRoomManager>().GetCurrentRoom();
        play.Click("leave");
        play.Until(() => Lobby.IsVisible, "the lobby");
        play.Click("Close");
        play.Until(() => Service<ScreenGameBase>().IsVisible, "the game again");
        Assert.Same(room, Service<IBingoRoomManager>().GetCurrentRoom());

        play.Click("Sounds");
        play.See("Effects");
        play.Click("Sounds");
        play.SeeNoMore("Effects");

        // Whoever signs in after a player in a room comes home, where there is no room to leave.
        ((ContentPaneWeb)Service<ContentPane>()).ShowScreenWelcome();
        play.SeeNoMore("leave");

        Service<IStatisticsManagerWeb>().ShowStatistics(Service<ICurrentUserManager>().Id);
        play.See("Lucky balls");
        play.SeeNoMore("One moment…");
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task A_level_opens_the_automatic_rooms_before_the_player_s_eyes()
    {
        await using var play = await Play.Start(desktop: true);
        play.Enter("Marlene");
        play.SeeLobby();
        play.See("Lock");
        play.Server.Command("experience Marlene 300");
        var opened = Service<IRoomListManager>().LatestUnlockedLevels;
        var third = false;
        play.Until(() =>
        {
            // The rewards, and what is new: both may close while they are looked for.
            var reward = play.Controls().LastOrDefault(c => c.Name == "Continue");
            if (reward?.Get<Button>() is { Interactable: true } button) button.Click();
            else if (play.Sees("Show me")) play.Press(Key.Escape);
            return (third |= opened.Contains(3)) && opened.Count == 0;
        }, "the padlocks to open");
        play.Wait(1);
        // Those of all levels, too, though no room of theirs waited for this one.
        var blocks = Lobby.AutoList.ListView.Node.All<RoomListItemHeaderView>().ToArray();
        Assert.Contains(blocks, b => b.Node.All<IText>().Any(t => t.Text.StartsWith("1–", StringComparison.Ordinal)) && !IsLocked(b));
        Assert.DoesNotContain(blocks, b => b.Node.All<IText>().Any(t => t.Text.StartsWith("1–", StringComparison.Ordinal)) && IsLocked(b));
        Assert.Empty(play.Failures);
    }

    static bool IsLocked(RoomListItemHeaderView block)
        => block.Node.All<Graphic>().Any(g => g.Node is { Name: "Padlock", ActiveInTree: true });
}
