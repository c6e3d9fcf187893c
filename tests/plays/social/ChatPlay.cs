using Orb.Common.Chat;
using Orb.Common.Chat.Keyboard;
using Orb.Common.Client;
using Orb.Common.Client.content;
using Orb.Bingo.PlayerList;
using Orb.Common.Room;
using Orb.Common.Smiles;
using Orb.Bingo.Room;
using Orb.Server.Tests;

namespace Orb.Game.Tests.Plays;

/// <summary>Marlene talks beside the round; Bert is another player, with a client of his own.</summary>
public class ChatPlay
{
    static async Task<Play> Sit(string name)
    {
        var play = await Play.Start();
        play.Enter(name);
        play.Click("Join");
        play.Until(() => Service<ContentPane>().IsScreenGameVisible, "the game screen");
        play.Until(() => Service<IChatManager>().Irc is { IsConnected: true }, "the chat");
        play.Until(() => Room.StartsWith("#orb." + Port, StringComparison.Ordinal), "the room's own chat");
        return play;
    }

    static void Say(Play play, string line)
    {
        play.Click("ChatLine");
        play.Type(line);
        play.Press(Key.Enter);
        play.Wait(.3);
    }

    static void Smiles(Play play, bool open)
    {
        if (Service<IKeyboardStateManagerBase>().CurrentState == ChatState.Smile != open) play.Click("Smiles");
        play.Wait(.5);
        Assert.Equal(open, play.Sees("SmilesKeyboard"));
    }

    static string Room => Service<IChatManager>().LobbyChannel!.IrcChannel;
    static int Port => Service<IRoomsManager<IBingoRoom>>().CurrentPort;

    static async Task<TestClient> Join(Play play, string name)
    {
        using var web = TestServer.Pinned(play.Server.Addresses);
        var player = await TestClient.Connect(play.Server.Addresses, Port);
        player.Send(new CCreateGuest { userName = name });
        var guest = await TestServer.Fetch(web, await player.Expect<SIngamecomCall>());
        await player.SignIn((name, guest.Element("encryptedPassword")!.Value), force: true);
        await player.Load();
        play.Until(() => Service<IPlayerListManager>().GetByName(name) != null, name + " in the room");
        return player;
    }

    static async Task<ChatClient> Chat(Play play, TestClient player, string name)
    {
        var chat = await ChatClient.Enter(play.Server.Addresses, player, name);
        chat.Send("join :" + Room);
        await chat.Expect($":{name}!u@local JOIN :{Room}");
        return chat;
    }

    [Fact]
    public async Task Two_players_talk_and_find_each_other_again_after_a_loss()
    {
        await using var play = await Sit("Marlene");
        using var player = await Join(play, "Bert");
        var (bert, room) = (await Chat(play, player, "Bert"), Room);

        Say(play, "Good evening!!!!! I have 10000 coins");
        play.Await(bert.Expect($":Marlene!u@local PRIVMSG {room} :Good evening!!! I have 10000 coins"));
        bert.Send($"privmsg {room} :Ahoy <14> look at www.example.com");
        play.See("Bert");
        Save(play, "room");

        // What she has used is kept at hand.
        Smiles(play, open: true);
        play.Click("<3>");
        play.Press(Key.Enter);
        play.Await(bert.Expect($":Marlene!u@local PRIVMSG {room} :<3>"));
        Smiles(play, open: false);
        Smiles(play, open: true);
        Save(play, "smiles");
        Assert.Equal([3], Service<ISmilesManagerBase>().Smileys[^1].GetCategory);
        Smiles(play, open: false);

        // In private, with a badge until it is read.
        bert.Send("privmsg Marlene :Are you sailing tonight?");
        play.Click("Talk_Bert");
        play.Until(() => play.Texts().Contains("Are you sailing tonight?"), "his question");
        Say(play, "Two more rounds, then yes");
        Save(play, "talk");
        play.Await(bert.Expect(":Marlene!u@local PRIVMSG Bert :Two more rounds, then yes"));

        // After a live show the room's own lines are there, and the talk a click away.
        var lines = Service<IChatManager>();
        lines.ShowLiveChannel();
        lines.LeaveLiveBingo();
        Assert.Same(lines.LobbyChannel, lines.ActiveChannel);
        play.Click("Talk_Bert");
        play.Click("Close");

        // The chat comes back in a second or two: a busy machine would still write.
        play.Click("ChatLine");
        play.Type("Is anybody there?");
        play.Server.Command("drop-chat");
        bert.Dispose();
        play.Until(() => Service<IChatManager>().Irc is { IsConnected: false }, "the loss");
        play.Press(Key.Enter);
        play.Wait(.3);
        Assert.Equal("Is anybody there?", Service<IChatManager>().ChatPresenter!.TextInput!.Text);
        play.Until(() => Service<IChatManager>().Irc is { IsConnected: true }, "the chat to come back");
        bert = await Chat(play, player, "Bert");
        play.Press(Key.Enter);
        play.Wait(.3);
        play.Await(bert.Expect($":Marlene!u@local PRIVMSG {room} :Is anybody there?"));
        bert.Send($"privmsg {room} :I am");
        play.See("I am");

        // The room's server is lost as well: what was said in the room stays.
        play.Server.Command("drop");
        play.Until(() => Env.GetClient().StateId == Protocol.STATE_RELOADING, "the loss");
        play.Until(() => Env.GetClient().StateId > Protocol.STATE_RELOADING, "the room to come back");
        play.See("I am");
        bert.Dispose();
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task Nobody_has_to_listen_to_everything()
    {
        await using var play = await Sit("Marlene");
        using var player = await Join(play, "Bert");
        using var bert = await Chat(play, player, "Bert");
        var room = Room;

        bert.Send($"privmsg {room} :<size=90>BUY <b>COINS</b> {new string('W', 300)}");
        play.Click("Bert");
        play.See("Ignore");
        play.Wait(.5);
        Save(play, "menu");
        play.Click("Report");
        play.Click("OK");
        play.Click("Bert");
        play.Click("Ignore");
        play.SeeNoMore("Bert");
        bert.Send($"privmsg {room} :Hello?");

        // The crew comes, needn't be called again at once, and can also be strict.
        play.Until(() => play.Texts().Any(t => t.EndsWith("Captain_Bo", StringComparison.Ordinal)), "the crew");
        play.Click("menu");
        play.Click("Help");
        play.Click("Call the crew");
        play.Until(() => play.Texts().Any(t => t.StartsWith("You have already called", StringComparison.Ordinal)), "a word about patience");
        play.Click("OK");
        Assert.DoesNotContain("Hello?", play.Texts());
        Save(play, "crew");
        play.Server.Command("silence Marlene 60 Shouting");
        play.See("Quiet, please");
        play.Click("OK");
        play.SeeNoMore("Quiet, please");
        Say(play, "But I");
        play.Until(() => play.Texts().Any(t => t.Contains("Shouting")), "the reason");
        Save(play, "silence");
        Assert.Empty(play.Failures);
    }
}
