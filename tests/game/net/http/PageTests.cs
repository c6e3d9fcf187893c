using System.Text;
using Orb.Bingo.Advertisement;
using Orb.Bingo.Booklets;
using Orb.Bingo.Collections;
using Orb.Bingo.GameItemsShop;
using Orb.Bingo.Javascript.Request;
using Orb.Bingo.Javascript.Request.Mobile;
using Orb.Bingo.Javascript.Request.Web;
using Orb.Bingo.Javascript.Response;
using Orb.Bingo.Login;
using Orb.Bingo.Missions.Teams;
using Orb.Common.Game;
using Orb.Common.News;
using Orb.Common.Promotions;
using Orb.Common.Room;
using Orb.Framework.Core.Signals;
using Orb.Framework.Missions.Daily.UI;
using Orb.Game.Tests.Client;

namespace Orb.Game.Tests.Net.Http;

public sealed class PageTests : IDisposable
{
    static int state;

    sealed class Calls : SCallJSSyncHandlerMobile
    {
        protected override int CurrentStateId => state;
    }

    sealed class WebCalls : SCallJSSyncHandlerWeb
    {
        protected override int CurrentStateId => state;
    }

    readonly LogCapture log = new();
    readonly FakeServer server = new();
    readonly List<string> heard = [];

    public PageTests()
    {
        server.Container.Bind<Calls>().As<IInitializable>();
        server.Container.Bind<WebCalls>().As<IInitializable>();
        server.Container.Install<JavascriptRequestInstaller>();
        server.Container.Start();
        server.Container.Resolve<IMessageSubscriber>().Subscribe<CallJavascriptSyncMobile>(m
            => heard.Add(m.MethodName + string.Concat(m.Parameters?.Select(p => $" {p.Key}={p.Value}") ?? [" -"])));
        log.Clear();
    }

    public void Dispose()
    {
        server.Dispose();
        log.Dispose();
    }

    void Say(string call, bool afterRound = false) => server.Say(new SCallJS
    { jsf = Convert.ToBase64String(Encoding.UTF8.GetBytes(call)), callAfterFinishRound = afterRound });

    void Enter(int next)
    {
        state = next;
        var signals = server.Container.Resolve<ISignalSender>();
        var signal = signals.GetSignal<StateChangeSignal>();
        signal.StateId = next;
        signals.Send(signal);
    }

    [Theory]
    [InlineData("A.B.open({\"text\":\"Hello, you\",\"image\":\"https://h/a.png\",\"n\":5})",
        "A.B.open text=Hello, you image=https://h/a.png n=5")]
    [InlineData("A.open({text:Hello,image:a})", "A.open text=Hello image=a")]
    [InlineData("A.open()", "A.open -"), InlineData("open", "open -"), InlineData("open(}{)", "open -"), InlineData("open({})", "open")]
    public void Calls_of_the_server_become_a_method_and_its_parameters(string call, string expected)
    {
        state = Protocol.STATE_FREE;
        Say(call);
        Assert.Equal([expected], heard);
        Assert.Contains(log.Lines, l => l.EndsWith("CallJSFunction: " + call));
    }

    [Fact]
    public void Calls_wait_in_order_until_the_player_can_see_them()
    {
        state = Protocol.STATE_LOADING;
        Say("1");
        Say("2", afterRound: true);
        Say("3");
        Enter(Protocol.STATE_RELOADING);
        Assert.Empty(heard);
        Enter(Protocol.STATE_GAME_YOU_MOVE);
        Say("4");
        Assert.Equal(["1 -", "3 -", "4 -"], heard);
        Enter(Protocol.STATE_FREE);
        Enter(Protocol.STATE_FREE);
        Assert.Equal(["1 -", "3 -", "4 -", "2 -"], heard);
    }

    [Fact]
    public void The_page_hears_of_a_logout()
    {
        server.Container.Resolve<ISignalSender>().SendEmpty<LogoutSignal>();
        Assert.Contains(log.Lines, l => l.EndsWith("CallJSFunction: logout()"));
    }
}

public sealed class PageEventTests : IDisposable
{
    readonly ClientStage stage = new();
    readonly LogCapture log = new();
    readonly JavaScriptResponseHandler page;

    public PageEventTests()
    {
        Note<ICollectionsManager>();
        Note<IGameItemsShopManager>();
        Note<IAdvertisementManager>();
        Note<INewsManager>();
        Note<IPromotionsManager>();
        Note<ITeamsManager>();
        Note<IDailyMissionManager>();
        Note<IBookletsManager>();
        var manager = Container.Root.Create<JavascriptResponseManager>();
        manager.EventDispatched += (name, data) => stage.Calls.Add($"{name}[{data.Count}]");
        stage.Service<ISignalSubscriber>().Subscribe<JoinRoomSignal>(s => stage.Calls.Add("Join " + s.Port));
        page = stage.World.Root.Find("Client")!.Get<JavaScriptResponseHandler>()!;
    }

    public void Dispose()
    {
        log.Dispose();
        stage.Dispose();
    }

    void Note<T>() where T : class => stage.Bind(ClientStage.Notes.Of<T>(stage.Calls));

    [Theory]
    [InlineData("dispatchEvent", """{"name":"openCollection","data":{"collectionID":"5"}}""",
        "openCollection[1]; ShowCollectionInventory(5, , -1)")]
    [InlineData("dispatchEvent", """{"name":"openAvatarsById","data":{}}""", "openAvatarsById[0]; ShowShopAvatarFrame(-1)")]
    [InlineData("dispatchEvent", """{"name":"openNews","data":null}""", "openNews[0]; ShowNewsDialog(0)")]
    [InlineData("dispatchEvent", """{"name":"openDauberById","data":{"id":12}}""", "openDauberById[1]; ShowShopDauber(12)")]
    [InlineData("dispatchEvent", """{"name":"openDialog","data":{"id":2}}""", "openDialog[1]")]
    [InlineData("dispatchEvent", """{"name":"forOthers","data":{"a":1.5,"b":[1]}}""", "forOthers[2]")]
    [InlineData("joinRoom", "7001", "Join 7001"), InlineData("joinRoom", "here", "")]
    [InlineData("setMute", "True", "MuteTopGroups(True)"), InlineData("setMute", "true", ""), InlineData("onShow", "", "")]
    public void Messages_of_the_page_reach_the_features(string message, string argument, string expected)
    {
        page.Receive(message, argument);
        Assert.Equal(expected, string.Join("; ", stage.Calls));
        Assert.Equal(argument.Contains("forOthers"), log.Lines.Any(l => l.Contains("unknown js event: forOthers")));
    }
}
