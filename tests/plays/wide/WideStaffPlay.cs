using Orb.Bingo.CurrentUser;
using Orb.Bingo.Login;
using Orb.Bingo.PlayerList;
using Orb.Bingo.Room;
using Orb.Common.Chat;
using Orb.Common.Client;
using Orb.Common.Client.content;
using Orb.Common.Room;
using Orb.Server.Tests;

namespace Orb.Game.Tests.Plays;

/// <summary>Somebody of the staff beside his own round, and a guest who needs him.</summary>
public class WideStaffPlay
{
    static AdminChatManager? Staff => Service<ContentPane>().AdminChatManager;
    static bool Connected => Service<IChatManager>().Irc is { IsConnected: true };

    [Fact]
    public async Task The_staff_hears_calls_follows_a_room_goes_there_and_bans()
    {
        await using var play = await WideRoundPlay.Start();
        play.Enter("Marlene");
        Assert.Null(Staff);
        play.Server.Command("staff Marlene admin");
        play.Restart();
        WideRoundPlay.Join(play, "Sandcastle");
        play.Until(() => Connected, "the chat");
        var rooms = Service<IRoomsManager<IBingoRoom>>();
        var elsewhere = play.Server.Addresses.RoomPorts.Select(rooms.GetRoom).First(r => r?.Name == "Beach Hut")!;

        using var web = TestServer.Pinned(play.Server.Addresses);
        using var player = await TestClient.Connect(play.Server.Addresses, elsewhere.Port);
        player.Send(new CCreateGuest { userName = "Bert" });
        var guest = await TestServer.Fetch(web, await player.Expect<SIngamecomCall>());
        await player.SignIn(("Bert", guest.Element("encryptedPassword")!.Value), force: true);
        await player.Load();
        using var bert = await ChatClient.Enter(play.Server.Addresses, player, "Bert");
        var (room, hers) = ("#orb." + elsewhere.Port, Service<IChatManager>().LobbyChannel!.IrcChannel);
        foreach (var channel in new[] { room, hers })
        {
            bert.Send("join :" + channel);
            await bert.Expect($":Bert!u@local JOIN :{channel}");
        }
        // Her client enters one channel after the other: when she is heard, it is in all of them.
        play.Until(() => Staff?.ActiveChannel != null, "the staff's channels");
        WideChatPlay.Say(play, "Good evening");
        play.Await(bert.Expect($":Marlene!u@local PRIVMSG {hers} :\u0001ADMINMSG Good evening\u0001"));

        // The call waits until the chat is open.
        bert.Send("privmsg #orb.adminrequests.de :\u0001ADMINWANTED Bert braucht Hilfe\u0001");
        WideChatPlay.Say(play, "/ac");
        play.See("StaffChat");
        play.Until(() => play.See("Calls de").All<Orb.Game.Kit.BadgeLook>().Any(b => b.Text == "1"), "the call's badge");
        Save(play, "staff");
        play.Click("Calls de");
        play.Until(() => play.Texts().Any(t => t.Contains("braucht Hilfe")), "his call");

        // Into his room: first by ear, then in person.
        play.Click("AddChat");
        play.Click("Kind");
        play.Click("Orb Bingo");
        play.Click("Place");
        Save(play, "staff-places");
        play.Click("Beach Hut");
        play.Click("Follow");
        Write(play, "I am on my way");
        play.Await(bert.Expect($":Marlene!u@local PRIVMSG {room} :\u0001ADMINMSG I am on my way\u0001"));
        bert.Send($"privmsg {room} :Is anybody there?");
        play.Until(() => play.Texts().Any(t => t.Contains("anybody there")), "his room");
        Save(play, "staff-room");

        // The connection is lost and found again, and with it both channels.
        play.Server.Command("drop-chat");
        play.Until(() => !Connected, "the loss");
        play.Until(() => Connected, "the chat again");
        using var again = await ChatClient.Enter(play.Server.Addresses, player, "Bert");
        again.Send("join :" + room);
        await again.Expect($":Bert!u@local JOIN :{room}");
        Write(play, "Back again");
        play.Await(again.Expect($":Marlene!u@local PRIVMSG {room} :\u0001ADMINMSG Back again\u0001"));
        again.Send($"privmsg {room} :Still here?");
        play.Until(() => play.Texts().Any(t => t.Contains("Still here")), "his room again");

        play.Click("GoThere");
        play.Click("OK");
        play.Until(() => rooms.CurrentPort == elsewhere.Port && Service<IPlayerListManager>().GetByName("Bert") != null, "his room");
        play.Until(() => Service<ContentPane>().IsScreenGameVisible, "the game");

        // Her own chat stays in the room when the staff's leaves it.
        play.Click("CloseChat");
        again.Send($"privmsg {room} :There you are!");
        play.Until(() => play.Texts().Any(t => t.Contains("There you are")), "his greeting");
        WideChatPlay.Say(play, "/ban Bert");
        play.Click("Reason");
        play.Type("He says the same all the time");
        Save(play, "staff-ban");
        play.Click("Confirm");
        Assert.Equal("He says the same all the time", play.Await(player.Expect<SSilenced2>()).reason);

        // Whoever plays next has none of it.
        Service<ILoginManager>().SendLogoutSignal();
        play.Until(() => Staff == null, "the end of her rights");
        Assert.Empty(play.Failures);
    }

    /// <summary>Into the staff's chat, not the player's own.</summary>
    static void Write(Play play, string text)
    {
        play.Click(play.See("StaffChat").FindDeep("ChatLine")!);
        play.Type(text);
        play.Press(Key.Enter);
    }

    [Fact]
    public async Task Whoever_of_the_staff_comes_next_finds_a_chat_of_his_own_and_players_find_none()
    {
        await using var play = await WideRoundPlay.Start();
        await play.Server.Run(game => game.Content.Parameters["ENABLE_INTRO_VIDEO_ADMIN_ONLY"] = "false");
        play.Click("Accept");
        await ComeIn("MarleneS", isNew: true);
        SignOut();
        await ComeIn("GretaH", isNew: true);
        foreach (var name in new[] { "MarleneS", "GretaH" })
            await play.Server.Run(game =>
            {
                game.Accounts.SetStaff(game.Accounts.Find(name)!, Orb.Server.Staff.Admin);
                return true;
            });
        SignOut();

        await ComeIn("MarleneS");
        WideRoundPlay.Join(play, "Sandcastle");
        play.Until(() => Connected && Staff?.ActiveChannel != null, "the staff's channels");
        WideChatPlay.Say(play, "/ac");
        play.Click("AddChat");
        play.See("Chat by language");
        play.Click("Kind");
        play.Click("Orb Bingo");
        play.Click("Place");
        play.Click("Beach Hut");
        play.Click("Follow");
        play.Until(() => Staff!.ActiveChannel is ChannelRoom, "the followed room");
        Write(play, "Only for Beach Hut");
        play.Until(() => play.Texts().Any(t => t.Contains("Only for Beach Hut")), "her line");
        var former = Staff;
        SignOut();

        await ComeIn("GretaH");
        WideRoundPlay.Join(play, "Sandcastle");
        play.Until(() => Connected && Staff?.ActiveChannel != null, "the next one's channels");
        Assert.NotSame(former, Staff);
        Assert.False(play.Sees("StaffChat"));
        Assert.IsType<ChannelAdmin>(Staff!.ActiveChannel);
        WideChatPlay.Say(play, "/ac");
        play.See("StaffChat");
        Assert.DoesNotContain(play.Texts(), t => t.Contains("Only for Beach Hut"));
        play.Click("AddChat");
        play.See("Chat by language");
        play.Click("Kind");
        play.Click("Orb Bingo");
        play.Click("Place");
        play.See("Beach Hut");
        Save(play, "staff-next");
        SignOut();

        play.ChooseName("Hugo");
        WideRoundPlay.Join(play, "Sandcastle");
        play.Until(() => Connected, "a player's chat");
        WideChatPlay.Say(play, "/ac");
        Assert.Null(Staff);
        Assert.False(play.Sees("StaffChat"));
        Assert.Empty(play.Failures);

        void SignOut()
        {
            Service<ILoginManager>().SendLogoutSignal();
            play.See("Play as a guest");
        }

        async Task ComeIn(string name, bool isNew = false)
        {
            var before = play.Opened.Count;
            play.Click("Continue with Facebook");
            play.Until(() => play.Opened.Count > before, "the browser");
            play.See("Over to your browser");
            using var browser = new HttpClient();
            await browser.GetStringAsync($"{play.Opened[^1]}&name={name[..^1]}%20{name[^1]}");
            if (isNew)
            {
                play.Click("Terms");
                play.Click("Play");
            }
            play.Until(() => Service<ICurrentUserManager>().Name == name
                && Env.GetClient()?.StateId is not (null or Protocol.STATE_LOADING or Protocol.STATE_RELOADING), name);
        }
    }
}
