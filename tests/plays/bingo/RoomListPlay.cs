using Orb.Bingo.Room;
using Orb.Common.Client.content;

namespace Orb.Game.Tests.Plays;

/// <summary>The list of all rooms, opened from the lobby.</summary>
public class RoomListPlay
{
    /// <summary>A part of the row that names a room.</summary>
    static Node InRow(Play play, string room, string part)
        => play.All("RoomlistRow").First(row => row.GetInChildren<Label>()!.Text == room).FindDeep(part)!;

    [Fact]
    public async Task Rooms_are_marked_found_again_and_joined()
    {
        // Where many play is above where few do: without anybody each room has its place.
        await using var play = await Play.Start(large: true, adjust: o => o with { Adjust = content => content.Bots.People.Clear() });
        play.Enter("Robinson");
        play.Click("Favorites");
        play.See("Press the star of a room that you like, and you'll find it here.");
        play.Click("Manual");
        play.See("Candy Floss");
        play.Wait(.5);
        play.Click(InRow(play, "Candy Floss", "Favorite"));
        play.Drag(new(600, 500), new(600, 200));
        play.Wait(3); // it glides on
        play.Click("Lock");
        play.Click("OK");
        play.SeeNoMore("OK");

        play.Restart();
        play.SeeLobby();
        play.Click("Favorites");
        play.See("Candy Floss");
        play.Wait(.5);
        Assert.Single(play.All("RoomlistRow"));
        play.Click(InRow(play, "Candy Floss", "Join"));
        play.Until(() => Service<ContentPane>().IsScreenGameVisible && Service<IBingoRoomManager>().GetCurrentRoom().Name == "Candy Floss",
            "the room");
        play.SeeNoMore("RoomlistRow");
        play.Click("menu");
        play.Click("Leave the room");
        play.Until(() => Service<ContentPane>().IsLandingScreenVisible, "the lobby");
        Assert.Empty(play.Failures);
    }
}
