using Orb.Bingo.Filter;
using Orb.Bingo.Room;
using Orb.Bingo.Room.RoomsGroup;
using Orb.Bingo.RoomList;
using Orb.Common.Client;
using Orb.Common.FavoriteRooms;
using Orb.Common.Game;
using Orb.Common.Region;
using Orb.Framework.Core.Signals;
using Orb.Server.Tests;

namespace Orb.Game.Tests.Plays;

/// <summary>From room to room, with the real client and the real server.</summary>
public class RoomsPlay
{
    static IBingoRoomManager Rooms => Service<IBingoRoomManager>();
    static IBingoRoom Named(string name) => Rooms.DataValues.Single(r => r.Name == name);
    static bool Join(IBingoRoom? room) => Service<IBingoRoomsFilterManager>()
        .JoinRoom(room, needToSwitchRoom: false, hideGlassPane: true, callBackOnFalse: true);

    /// <summary>Until the server has given the player a seat.</summary>
    static void SitDown(Play play, IBingoRoom room)
    {
        play.Until(
            () => Rooms.GetCurrentRoom() == room && Env.GetClient().StateId is Protocol.STATE_GAME_ENTRANCE
                or Protocol.STATE_GAME_ROUND_START or Protocol.STATE_GAME_ROUND_END or Protocol.STATE_GAME_YOU_MOVE, "a seat");
    }

    [Fact]
    public async Task Two_players_on_one_server_meet()
    {
        await using var play = await Play.Start(adjust: o => o with { Adjust = content => content.Bots.People.Clear() });
        play.Enter("Annabel");
        var room = Named("Candy Floss");
        Assert.Equal(0, room.Players);

        using var other = await TestClient.Connect(play.Server.Addresses, room.Port);
        using var web = TestServer.Pinned(play.Server.Addresses);
        other.Send(new CCreateGuest { userName = "Robinson" });
        var guest = await TestServer.Fetch(web, await other.Expect<SIngamecomCall>());
        await other.SignIn(("Robinson", guest.Element("encryptedPassword")!.Value));
        await other.Load();
        other.Send(new CJoin());
        await other.Expect<SJoinSuccessful>();
        play.Until(() => room.Players == 1, "the other player in the lobby's list of rooms");

        Assert.True(Join(room));
        SitDown(play, room);
        play.Until(() => room.Players == 2, "both to be counted in the room");
        await other.Expect<SAddPlayer>(added => added.info?.name == "Annabel");
    }

    [Fact]
    public async Task Players_go_where_they_may_and_learn_where_they_may_not()
    {
        await using var play = await Play.Start();
        play.Enter("Robinson");
        Assert.True(Join(null));
        SitDown(play, Rooms.GetCurrentRoom());
        Assert.False(Join(Named("Treasure Reef")));
        play.See("Rooms for 1,000");
        play.Click("OK");
        play.SeeNoMore("Rooms for 1,000");

        var next = Named(Rooms.GetCurrentRoom().Name == "Carousel Pier" ? "Candy Floss" : "Carousel Pier");
        Assert.True(Join(next));
        SitDown(play, next);

        // A lost connection brings a new list of rooms; the cards in the lobby go on with it.
        var (card, changes) = (Service<IRoomsGroupManager>().GetRoomGroups(RoomListTab.Manual)[0], 0);
        card.OnRoomStateChanged += _ => changes++;
        play.Server.Command("drop");
        play.Until(() => Env.GetClient().StateId is Protocol.STATE_LOADING or Protocol.STATE_RELOADING, "the loss to be noticed");
        SitDown(play, next);
        changes = 0;
        play.Until(() => changes > 0, "the card to follow its rooms");
        Assert.Same(next, Rooms.GetCurrentRoom());
        Assert.Contains(card.Recommended!.Room, Rooms.DataValues);

        play.Click("Leave");
        play.See("Lobby");
        play.Until(() => Env.GetClient().StateId == Protocol.STATE_FREE, "the seat to be given back");
        Assert.DoesNotContain(await play.Server.Run(game => game.Players.Values.ToArray()), p => p.Joined);

        // A seat that comes after the player has left is given back, perhaps before the next picture.
        var seated = false;
        Service<ISignalSubscriber>().Subscribe<StateChangeSignal>(s => seated |= s.StateId != Protocol.STATE_FREE);
        using var left = new ManualResetEventSlim();
        var slow = play.Server.Run(_ => left.Wait(TimeSpan.FromMinutes(1)));
        Assert.True(Join(next));
        play.Click("Leave");
        left.Set();
        Assert.True(await slow);
        play.Until(() => seated && Env.GetClient().StateId == Protocol.STATE_FREE, "the late seat to be given back");

        // The server doesn't answer who may not play there.
        Rooms.JoinRoom(Named("Treasure Reef"), hideGlassPane: true);
        play.See("This room isn't open to you yet.");
        play.Click("OK");
        play.SeeLobby();

        Service<IRegionManager>().RegionLanguage = "de";
        Service<IFavoriteRoomsManager>().ToggleFavorites(next.Port);
        play.Wait(3);
        play.Restart();
        play.Until(() => Env.GetClient()?.StateId == Protocol.STATE_FREE, "the lobby");
        Assert.Equal("de", Service<IRegionManager>().RegionLanguage);
        Assert.True(Service<IFavoriteRoomsManager>().IsFavorite(next.Port));
        Assert.Empty(play.Failures);
    }
}
