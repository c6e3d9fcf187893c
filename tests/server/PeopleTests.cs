namespace Orb.Server.Tests;

/// <summary>What players do with other players.</summary>
public class PeopleTests
{
    [Fact]
    public async Task An_ignored_player_stays_on_the_list_until_he_is_forgiven()
    {
        await using var server = await TestServer.Start();
        var anna = await server.CreateGuest("Anna");
        using (var client = await server.Enter(anna))
        {
            using var bert = await server.Enter("Bert");
            using var carla = await server.Enter("Carla");
            server.Server.Command("staff Carla admin");
            async Task<string> Ask(int uid, string name, int kinds)
            {
                client.Send(new CIgnore { uid = uid, name = name, attributes = kinds });
                return await client.Expect(m => m.MessageId is Protocol.S_IGNORE or Protocol.S_DENIED_IGNORE or Protocol.S_NO_SUCH_PLAYER, "answer") switch
                {
                    SIgnore m => $"{m.name} {m.attributes} {m.changes} {m.total}",
                    Msg.Bool denied => $"staff: {denied.Value}",
                    _ => "nobody",
                };
            }

            Assert.Equal("Bert 2 2 1", await Ask(bert.Uid, "", 2));
            Assert.Equal("Bert 27 25 1", await Ask(0, "bert", 27));
            Assert.Equal("Captain_Bo 16 16 2", await Ask(0, "Captain_Bo", 16));
            Assert.Equal("Captain_Bo 0 -16 1", await Ask(0, "Captain_Bo", -27));
            Assert.Equal("Bert 25 -2 1", await Ask(bert.Uid, "", -2));
            Assert.Equal("staff: True", await Ask(carla.Uid, "", 27));
            Assert.Equal("nobody", await Ask(0, "Nobody", 27));
        }
        await server.Restart();
        using var again = await server.Enter(anna);
        Assert.Equal(("Bert", 25), again.Seen.OfType<SBuddyList>().Single().ignoreList!.Select(i => (i.name, i.attributes)).Single());
        again.Send(new Msg(Protocol.C_STOP_IGNORE_ALL));
        Assert.True(((Msg.Int)await again.Expect(Protocol.S_STOP_IGNORE_ALL)).Value > 0);
    }
}
