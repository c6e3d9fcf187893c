using System.Xml.Linq;
using Orb.Bingo.Common.DI;
using Orb.Common.Client;
using Orb.Common.Util.support;

namespace Orb.Game.Tests.Client;

public class StartTests
{
    [Theory, InlineData(false), InlineData(true)]
    public void Everything_can_be_made_for_either_presentation(bool desktop)
    {
        using var world = new World();
        var app = GameApp.Start(world,
            new GameOptions { RoomList = Task.FromResult(new Uri("http://127.0.0.1:1/")), DesktopPresentation = desktop });
        app.Scene.Get<ClientBehaviour>()!.Enabled = false;
        world.Step(.1);
        Assert.Equal(desktop, Env.IsWebOrWindows);
        Assert.NotNull(BingoInstaller.Instance.Resolve<IClientBehaviorController>());
        app.Reload();
        world.Step(.1);
        Assert.NotNull(app.Scene.Get<ClientBehaviour>());
        app.Dispose();
    }

    /// <summary>An installer that <c>InstallerOrder</c> doesn't name is missing without a word.</summary>
    [Fact]
    public void No_installer_is_forgotten()
    {
        using var world = new World();
        using var app = GameApp.Start(world, new GameOptions { RoomList = Task.FromResult(new Uri("http://127.0.0.1:1/")), Debug = true });
        app.Scene.Get<ClientBehaviour>()!.Enabled = false;
        Type[] forOtherGames =
        [
            typeof(Orb.Framework.Core.CoreInstaller), typeof(Orb.Framework.Core.Signals.SignalInstaller),
            typeof(Orb.Framework.HttpClient.HttpClientInstaller), typeof(Orb.Framework.Inventory.InventoryInstaller),
            typeof(Orb.Framework.Notifications.Installers.NotificationsInstaller)
        ];
        var known = BingoInstaller.Instance.Installed.Concat(BingoInstaller.Instance.Installed.Select(t => t.BaseType))
            .Concat(forOtherGames);
        Assert.Empty(GameApp.Assemblies.SelectMany(a => a.GetTypes()).Where(t => t.IsSubclassOf(typeof(Installer)) && !t.IsAbstract).Except(known));
    }

    [Fact]
    public void The_room_list_gives_servers_and_settings_and_passes_over_what_it_cannot_read()
    {
        var list = new RoomListParser(new Uri("http://127.0.0.1/"));
        list.parseRooms(XDocument.Parse("""
            <rooms><param name="LIST_TEST">on</param>
              <game gameId="3"><server machine="other" port="1"/></game>
              <game gameId="20"><server machine="a" port="7"/><server machine="b"/><server machine="c" port="x"/><server machine="d" port="8"/></game>
              <game gameId="20"><server machine="late" port="9"/></game></rooms>
            """));
        Assert.Equal([new("a", 7), new("d", 8)], list.rooms);
        Assert.Equal("on", Configuration.GetParam("list_test"));
    }

    [Theory]
    [InlineData("<?xml?>", true), InlineData("  <? XML version", true), InlineData("<html>", false), InlineData("", false)]
    public void Xml_is_told_from_error_pages(string text, bool xml) => Assert.Equal(xml, RoomListParser.IsXML(text));

    [Fact]
    public void What_a_hosting_page_says_is_taken_over()
    {
        using var stage = new ClientStage();
        Configuration.ParseArgs("\"user=Player%20One,GAME_PORT=7001,a=b=c\"");
        var rooms = stage.Service<Orb.Common.Room.IRoomsManager<Orb.Bingo.Room.IBingoRoom>>();
        Assert.Equal((7001, "Player One", null),
            (rooms.CurrentPort, stage.Service<Orb.Bingo.CurrentUser.ICurrentUserManager>().Name, Configuration.GetParam("A")));
        Configuration.UpdateServer(" host ", "x");
        Assert.Equal(("host", 7001, true), (Env.GetString("GAME_SERVER"), rooms.CurrentPort, Configuration.ForcedServer));
        Configuration.UpdateServer("  ", "5");
        Assert.Equal(("host", 5, false), (Env.GetString("GAME_SERVER"), rooms.CurrentPort, Configuration.ForcedServer));
    }
}
