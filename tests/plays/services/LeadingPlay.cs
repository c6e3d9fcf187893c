using Orb.Bingo.Room;
using Orb.Common.Push;
using Orb.Common.Room;
using Orb.Framework.DeepLinks;

namespace Orb.Game.Tests.Plays;

/// <summary>What leads a player somewhere: reminders and links.</summary>
public class LeadingPlay
{
    static int Port => Service<IRoomsManager<IBingoRoom>>().GetCurrentRoom()?.Port ?? 0;

    [Fact]
    public async Task A_reminder_opens_its_room_in_the_game_and_after_the_next_start()
    {
        await using var play = await Play.Start();
        play.Enter("Marlene");
        play.SeeLobby();
        var room = play.Server.Addresses.RoomPorts[2];

        // Scheduled by the client itself, and due after the next start.
        Service<OneSignalManager>().ScheduleNotification(new TestRemoteNotification(new() { RemoteScheduleNotification_ = { [20] = 1 } }));
        play.Until(() => Preferences.GetText("scheduled_notification_list").Contains("\"type\":20"), "the reminder to be scheduled");
        play.Restart();
        play.SeeLobby();
        play.See("Just a test", 60);

        Assert.Equal("", play.Server.Command($"push Marlene ROOM {room}") is { Length: 36 } ? "" : "no reminder");
        play.See("A seat is free", 60);
        if (Environment.GetEnvironmentVariable("PICTURES") is { } folder)
        {
            play.Wait(.6);
            play.Save(Path.Combine(folder, "push.png"));
        }
        play.Click("Play");
        play.Until(() => Port == room && !Service<Orb.Common.Client.content.ContentPane>().IsLandingScreenVisible, "the room");
    }

    [Fact]
    public async Task A_link_leads_where_it_promises()
    {
        await using var play = await Play.Start();
        play.Enter("Jonas");
        play.SeeLobby();
        void Follow(string query) => Service<IDeepLinkManager>().OnDeepLink(DeepLinkParameters.Read("https://orb.example/?" + query));

        Follow("campaignId=7&action=news");
        play.See("Ice cream for all");
        Follow("giftId=a%26b=c");
        Assert.Equal("&giftId=a", Orb.Common.Client.Env.GetString("INGAMECOM_GIFT_PARAM"));
        Follow("action=joinRoomValue(1000000,manual)");
        play.Until(() => !Service<Orb.Common.Client.content.ContentPane>().IsLandingScreenVisible, "a room");
        Assert.Equal(1_000_000, Service<IBingoRoomManager>().GetCardPrice(Service<IRoomsManager<IBingoRoom>>().GetCurrentRoom()!));
    }
}
