using Orb.Bingo.Room;
using Orb.Common.Client.content;
using Orb.Common.Push;
using Orb.Common.Room;
using Orb.Server;

namespace Orb.Game.Tests.Plays;

/// <summary>What leads a player somewhere: reminders and links.</summary>
public class LeadingPlay
{
    static int Port => Service<IRoomsManager<IBingoRoom>>().GetCurrentRoom()?.Port ?? 0;
    static bool IsInRoom => Service<ContentPane>() is { IsInitAndReadyForAction: true, IsLandingScreenVisible: false };

    static int CardPrice => Service<IRoomsManager<IBingoRoom>>() is var rooms && rooms.GetCurrentRoom() is { } room
        ? rooms.GetCardPrice(room)
        : 0;

    static void Save(Play play, string name) => Services.Save(play, name, .6);

    [Fact]
    public async Task A_reminder_opens_its_room_in_the_game_and_after_the_next_start()
    {
        await using var play = await Play.Start();
        play.Enter("Marlene");
        play.SeeLobby();
        var rooms = play.Server.Addresses.RoomPorts;

        // Scheduled by the client itself, and due after the next start.
        Service<OneSignalManager>().ScheduleNotification(new TestRemoteNotification(new() { RemoteScheduleNotification_ = { [20] = 1 } }));
        play.Until(() => Preferences.GetText("scheduled_notification_list").Contains("\"type\":20"), "the reminder to be scheduled");
        play.Restart();
        play.SeeLobby();
        play.See("Just a test", 60);

        Assert.Equal(36, play.Server.Command($"push Marlene ROOM {rooms[2]}").Length);
        play.See("A seat is free", 60);
        Save(play, "push");
        play.Click("Play");
        play.Until(() => Port == rooms[2] && IsInRoom, "the room");

        // Who sits there already isn't called again.
        play.SeeNoMore("A seat is free");
        play.Server.Command($"push Marlene ROOM {rooms[2]}");
        play.Server.Command("push Marlene TEST");
        play.Until(() => play.Sees("Just a test") || play.Sees("A seat is free"), "a reminder", 60);
        Assert.False(play.Sees("A seat is free"));

        // The button of this one starts the game.
        var id = play.Server.Command($"push Marlene ROOM {rooms[1]}");
        play.Restart(game => game with { Push = id });
        play.Until(() => Port == rooms[1] && IsInRoom, "the room of the reminder that started the game", 60);
    }

    [Fact]
    public async Task The_buttons_of_reminders_lead_to_the_clan_and_to_the_membership()
    {
        await using var play = await Play.Start(adjust: o => o with
        {
            Adjust = content => content.Parameters["CLAN_JOIN_MIN_LEVEL"] = "1",
        });
        play.Enter("Marlene");
        play.SeeLobby();
        // The shop is for players with an account.
        await play.Server.Run(g =>
        {
            g.Accounts.Register(g.Accounts.Find("Marlene")!, null, "marlene@example.org", Accounts.HashPassword("secret"));
            return true;
        });
        play.Restart();
        play.SeeLobby();
        Remind("VIP", "Your membership ends soon");
        play.Click("Renew");
        play.See("Become a VIP");
        Save(play, "membership");
        play.Click("Close");
        play.SeeNoMore("Become a VIP");

        Remind("REWARD", "Your clan has won");
        play.Click("Missions");
        play.See("Find your crew");
        Save(play, "clan");
        Assert.Empty(play.Failures);

        void Remind(string kind, string title)
        {
            Assert.Equal(36, play.Server.Command("push Marlene " + kind).Length);
            play.See(title, 60);
        }
    }

    [Fact]
    public async Task A_link_leads_where_it_promises()
    {
        await using var play = await Play.Start();
        play.Enter("Jonas");
        play.SeeLobby();
        // As testers do it: the panel for developers has a field for links.
        var options = new Orb.Bingo.Debugging.DebugOptions();
        void Follow(string query)
        {
            options.Link = "https://orb.example/?" + query;
            options.FollowLink();
        }

        Follow("campaignId=7&action=news");
        play.See("Ice cream for all");
        play.Press(Key.Escape);
        Follow("action=collections");
        play.See("Collections");
        Save(play, "collections");
        play.Press(Key.Escape);
        Follow("giftId=a%20b%23c");
        Assert.Equal("&giftId=a%20b%23c", Orb.Common.Client.Env.GetString("INGAMECOM_GIFT_PARAM"));

        // A gift comes with the next sign-in, and once.
        play.Restart(game => game with { Link = "https://orb.example/?giftId=pier" });
        play.See("Surprise!", 60);
        play.See("250");
        Save(play, "gift-link");
        play.Click("Thank you");
        play.SeeNoMore("Surprise!");
        play.Restart(game => game with { Link = "https://orb.example/?giftId=pier" });
        play.See("Not this time", 60);
        Save(play, "gift-link-again");

        // It waits for the client, and for the lobby to open.
        play.Restart(game => game with { Link = "https://orb.example/?action=joinRoomValue(1000000,manual)" });
        play.Until(() => IsInRoom && CardPrice == 1_000_000, "a room for 100 coins", 60);
    }
}
