using Orb.Bingo.Ignore;
using Orb.Game.Tests.Account;

namespace Orb.Game.Tests.Social;

public sealed class IgnoreTests : IDisposable
{
    readonly UserStage stage = new(c => c.Bind<IgnoreManager>(), typeof(IgnoreManager).Namespace!);
    readonly List<string> heard = [];
    readonly IIgnoreManager ignored;

    public IgnoreTests()
    {
        ignored = stage.Get<IIgnoreManager>();
        ignored.StartIgnore += (p, kinds) => heard.Add($"+{p.Name} {(int)p.Attributes} {(int)kinds}");
        ignored.StopIgnore += (p, kinds) => heard.Add($"-{p.Name} {(int)p.Attributes} {(int)kinds}");
        ignored.StopIgnoreAll += max => heard.Add($"none of {max}, {ignored.IgnoredCount}");
        ignored.DenyIgnore += (id, reason) => heard.Add($"{id} {reason}");
    }

    public void Dispose() => stage.Dispose();

    string[] Heard()
    {
        string[] all = [.. heard];
        heard.Clear();
        return all;
    }
    string[] Asked()
    {
        string[] all = [.. stage.Server.Told.OfType<CIgnore>().Select(m => $"{m.uid} {m.name} {m.attributes}")];
        stage.Server.Told.Clear();
        return all;
    }
    void List(int id, string name, int kinds) => stage.Server.Say(new SBuddyList
    { addList = [], updateList = [], ignoreList = [new() { uid = id, name = name, attributes = kinds }] });

    [Theory]
    // Before; whom and what; what the server is asked to ignore, and to hear again.
    [InlineData(0, 9, "Ben", IgnoreType.All, "9 Ben 27", "")]
    [InlineData(2, 9, "", IgnoreType.LobbyChat, "9 Ben 16", "9 Ben -16")]
    [InlineData(18, 9, "", IgnoreType.PrivateChat, "", "9 Ben -2")]
    [InlineData(10, 9, "", IgnoreType.All, "9 Ben 27", "9 Ben -10")]
    [InlineData(27, 9, "", IgnoreType.All, "", "9 Ben -27")]
    [InlineData(27, -1, "ben", IgnoreType.All, "", "9 Ben -27")]
    [InlineData(0, -1, "Ben", IgnoreType.All, "0 Ben 27", "")]
    public void The_server_is_asked_for_what_would_change(int before, int id, string name, IgnoreType type, string start, string stop)
    {
        if (before != 0) List(9, "Ben", before);
        ignored.StartIgnoring(id, name, type);
        Assert.Equal(start, string.Join(',', Asked()));
        ignored.StopIgnoring(id, name, type);
        Assert.Equal(stop, string.Join(',', Asked()));
        Assert.Equal((before & (int)type) != 0, ignored.IsIgnored(id, name, type));
    }

    [Fact]
    public void The_list_follows_the_answers()
    {
        List(9, "Ben", 2);
        Assert.Empty(Heard());
        stage.Server.Say(new SIgnore { uid = 9, name = "Ben", attributes = 18, changes = 16, total = 1, max = 50 });
        stage.Server.Say(new SIgnore { uid = 9, name = "Ben", attributes = 16, changes = -2, total = 1, max = 50 });
        Assert.Equal((1, 50, true, false),
            (ignored.IgnoredCount, ignored.MaxIgnoreCount, ignored.IsIgnoringLobbyChat(9), ignored.IsIgnoringPrivateChat(9)));
        stage.Server.Say(new SIgnore { uid = 9, name = "Ben", attributes = 0, changes = -16, max = 50 });
        stage.Server.Say(new SIgnore { uid = 8, name = "Cleo", attributes = 27, changes = 27, total = 1, max = 50 });
        Assert.True(ignored.IsTotallyIgnoring(8));
        stage.Server.Say(new Msg.Int(Protocol.S_STOP_IGNORE_ALL, 50));
        Assert.Equal(["+Ben 18 16", "-Ben 16 2", "-Ben 0 16", "+Cleo 27 27", "none of 50, 0"], Heard());

        ignored.StartIgnoring(UserStage.Me, "", IgnoreType.All);
        ignored.StartIgnoring(-1, "Anna", IgnoreType.All);
        stage.Server.Say(new Msg.Bool(Protocol.S_DENIED_IGNORE, true));
        stage.Server.Say(new Msg.Bool(Protocol.S_DENIED_IGNORE, false));
        Assert.Equal(["7 Yourself", "7 Yourself", "-1 Admin", "-1 MaxReached"], Heard());
        Assert.Empty(Asked());
    }
}
