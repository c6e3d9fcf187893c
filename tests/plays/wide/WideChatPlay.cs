using Orb.Bingo.Ignore;
using Orb.Bingo.PlayerList;
using Orb.Common.Chat;
using Orb.Common.Room;
using Orb.Common.Smiles;
using Orb.Bingo.Room;
using Orb.Server.Tests;

namespace Orb.Game.Tests.Plays;

/// <summary>The right column: what is said in the room and in private, and who is there.</summary>
public class WideChatPlay
{
    static int Port => Service<IRoomsManager<IBingoRoom>>().CurrentPort;
    static string Room => Service<IChatManager>().LobbyChannel!.IrcChannel;

    internal static void Say(Play play, string line)
    {
        play.Click("ChatLine");
        play.Type(line);
        play.Press(Key.Enter);
        play.Wait(.3);
    }

    static void Hover(Play play, string what) => play.World.Input.Move(play.All(what).Last().WorldBounds.Center);

    [Fact]
    public async Task Talk_and_players_are_beside_the_round()
    {
        await using var play = await WideRoundPlay.Start();
        play.Enter("Marlene");
        WideRoundPlay.Join(play, "Sandcastle");
        play.Until(() => Service<IChatManager>().Irc is { IsConnected: true }, "the chat");
        play.Until(() => Room.StartsWith("#orb." + Port, StringComparison.Ordinal), "the room's own chat");
        using var web = TestServer.Pinned(play.Server.Addresses);
        using var player = await TestClient.Connect(play.Server.Addresses, Port);
        player.Send(new CCreateGuest { userName = "Bert" });
        var guest = await TestServer.Fetch(web, await player.Expect<SIngamecomCall>());
        await player.SignIn(("Bert", guest.Element("encryptedPassword")!.Value), force: true);
        await player.Load();
        play.Until(() => Service<IPlayerListManager>().GetByName("Bert") != null, "Bert in the room");
        using var bert = await ChatClient.Enter(play.Server.Addresses, player, "Bert");
        bert.Send("join :" + Room);
        await bert.Expect($":Bert!u@local JOIN :{Room}");

        Say(play, "Good evening!");
        play.Await(bert.Expect($":Marlene!u@local PRIVMSG {Room} :Good evening!"));
        bert.Send($"privmsg {Room} :<size=90>Ahoy <14> look at www.example.com {new string('W', 60)}");
        play.Until(() => play.Texts().Any(t => t.Contains("Ahoy")), "his line");
        Say(play, "/me waves");
        play.Until(() => play.Texts().Any(t => t.Contains("* ") && t.Contains("waves")), "her wave");
        play.Wait(.5);
        Save(play, "room");
        bert.Send("privmsg Marlene :Are you sailing tonight? <19>");
        play.Until(() => play.Find("Preview")?.GetInChildren<AnimatedSmileView>() != null, "a glimpse of his line and its smile");
        play.Wait(.6);
        Save(play, "preview");
        play.Click("Talk_Bert");
        play.Type("Two more rounds, then yes");
        play.Press(Key.Enter);
        play.Await(bert.Expect(":Marlene!u@local PRIVMSG Bert :Two more rounds, then yes"));
        Save(play, "talk");
        play.Click("Smiles");
        play.Wait(.5);
        Save(play, "smiles");
        play.Click("<3>");
        play.Press(Key.Enter);
        play.Await(bert.Expect(":Marlene!u@local PRIVMSG Bert :<3>"));
        play.See("Favourites");
        play.Wait(.3);
        Save(play, "favourites");

        // What is said in the room meanwhile waits there, and is read as soon as she is back.
        bert.Send($"privmsg {Room} :Who else sails tonight?");
        bool Marked() => play.All("chat").Last().All<Orb.Game.Kit.BadgeLook>().Any(b => b.Text == "1");
        play.Until(Marked, "the room's mark");
        play.Click("Close");
        play.Until(() => play.Texts().Any(t => t.Contains("Who else sails")), "what was said meanwhile");
        Assert.False(Marked());

        // A name in the chat leads to what one can do with its owner.
        var line = play.All("Message").Last().WorldBounds;
        play.Click(new System.Numerics.Vector2(line.Left + 12, line.Top - 8));
        play.See("Send a message");
        play.Wait(.4);
        Save(play, "menu");
        play.Press(Key.Escape);

        // Her own row, then his: each has a card, one at a time.
        Hover(play, "Marlene");
        play.See("user_tooltip");
        Hover(play, "Bert");
        play.See("Add friend");
        play.Wait(.5);
        Save(play, "card");
        Hover(play, "Add friend");
        play.Wait(1.5);
        Save(play, "explained");

        // What was known of him may be old.
        play.Server.Command($"statistic Bert {Protocol.STAT_BINGO_MAX_PLAYERS_IN_GAME} 77");
        Hover(play, "Marlene");
        play.SeeNoMore("Add friend");
        Hover(play, "Bert");
        play.See("77");

        // A request can be taken back as long as he hasn't answered.
        play.Click("Add friend");
        play.Click("Remove friend");
        play.See("Add friend");
        play.Click("Ignore");
        play.Wait(.3);
        Save(play, "ignore");
        play.Click("FriendRequest");
        play.Until(() => Service<IIgnoreManager>().IsIgnoringFriendRequest(player.Uid), "peace");
        play.World.Input.Move(new(20, 20));
        play.SeeNoMore("user_tooltip");

        // At servers with tables, whoever has no seat can watch a game that runs, and sit down at one that waits.
        const int table = 7, open = 1, running = 4;
        foreach (var (status, button) in new[] { (running, "LB_SNOOP"), (0, "LB_JOIN") })
        {
            await play.Server.Run(game =>
            {
                var marlene = game.Players.Values.Single(p => p.Name == "Marlene");
                marlene.Send(new Msg(Protocol.S_RESET_STATE_TO_FREE));
                marlene.Send(new SUpdatePlayerStatus { uid = player.Uid, status = Protocol.STATUS_PLAYING });
                marlene.Send(new SAddGame { gameId = table, maxPlayers = 2, status = status, settings = open });
                return marlene.Id;
            });
            play.Until(() => Orb.Common.Client.Env.GetGame(table)?.getStatusId() == status, "a table");
            Service<IPlayerListManager>().GetByName("Bert")!.GameId = table;
            Hover(play, "Bert");
            play.See(button);
            Save(play, button);
            play.World.Input.Move(new(20, 20));
            play.SeeNoMore("user_tooltip");
        }

        play.Server.Command("member Marlene 1");
        play.Until(() => Service<IChatManager>().VipChannel != null, "the members' chat");

        // The next day their talk is still there.
        play.Restart();
        WideRoundPlay.Join(play, "Sandcastle");
        play.See("Talk_Bert");
        Assert.Empty(play.Failures);
    }
}
