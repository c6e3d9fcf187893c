using Orb.Bingo.Advertisement;
using Orb.Bingo.Advertisement.Web;
using Orb.Bingo.Campaigns;
using Orb.Bingo.Coins;
using Orb.Bingo.Friends;
using Orb.Bingo.IAP;
using Orb.Bingo.IAP.Sale.Web;
using Orb.Bingo.InGameCom;
using Orb.Bingo.Javascript.Request;
using Orb.Bingo.Javascript.Response;
using Orb.Bingo.PlayerList;
using Orb.Bingo.PlayerList.ContextMenu.Web;
using Orb.Bingo.SessionId.Web;
using Orb.Bingo.Shop.Web;
using Orb.Common.Chat;
using Orb.Common.Client;
using Orb.Common.CurrentUser;
using Orb.Common.Facebook;
using Orb.Common.Facebook.Web;
using Orb.Common.WheelOfFortune.Web;
using Orb.Framework.Advertising;
using Orb.Framework.Core.ApplicationInfo;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Signals.Domain;
using Orb.Framework.Facebook;
using Orb.Framework.HttpClient;
using Orb.Framework.Purchasing.Core.Products;
using Orb.Game.Tests.Client;
using Orb.Game.Tests.Net;
using Orb.Game.Tests.Net.Http;

namespace Orb.Game.Tests.Wide;

/// <summary>A web page hosts the game: what the game has it do, and what it says itself.</summary>
public sealed class PageTests : IDisposable
{
    sealed class Page : IJavascriptRequestManager, IJavascriptResponseManager
    {
        public List<string> Asked { get; } = [];
        public event Action<string, IReadOnlyDictionary<string, object?>>? EventDispatched;
        public event Action? AppletParamsUpdated { add { } remove { } }

        public void Say(string name, params (string Key, object? Value)[] data)
            => EventDispatched?.Invoke(name, data.ToDictionary(d => d.Key, d => d.Value));

        public void CallJsFunction(string f) => Asked.Add(f);
        public void InvokeOpenWindow(string arg) { }
        public void GetAppletParamsCall() { }
        public void AddFullScreenChangedListener() { }
        public void DispatchEvent(string json) { }
        public void JoinRoom(string port) { }
        public void SetMute(string json) { }
        public void SetAppletParams(string parameters) { }
    }

    sealed class Catalogue : IInGameProductsProxy
    {
        public int Fetched;
        public void UpdateInGameProducts() => Fetched++;
    }

    sealed class Campaigns : ICampaignsManager
    {
        public event Action<IReadOnlyList<Campaign>, IReadOnlyList<Feature>>? FeaturesUpdated;
        public event Action<SaleFeatureType>? SaleEnded { add { } remove { } }
        public void ShowLatestData() { }
        public void UpdateCampaigns(bool forced) { }
        public long GetSaleCampaignEndTime(SaleFeatureType feature) => 0;
        public bool IsSaleActive(SaleFeatureType feature) => false;

        public void Offer(string bonus, bool active = true)
            => FeaturesUpdated?.Invoke([], [new SaleFeature { SaleType = SaleFeatureType.Coins, Bonus = bonus, IsActive = active }]);
    }

    readonly World world = new();
    readonly FakeServer server = new();
    readonly Page page = new();

    public PageTests()
    {
        server.Container.BindInstance<IJavascriptRequestManager>(page);
        server.Container.BindInstance<IJavascriptResponseManager>(page);
        server.Container.StandIn = type => type.IsInterface ? Inert.Of(type) : null;
    }

    public void Dispose()
    {
        server.Dispose();
        world.Dispose();
    }

    T Start<T>(params Type[] others) where T : class
    {
        foreach (var type in others.Append(typeof(T))) server.Container.Bind(type);
        server.Container.Start();
        return server.Container.Resolve<T>();
    }

    void Signal<T>(Action<T> fill) where T : class, ISignal
    {
        var sender = server.Container.Resolve<ISignalSender>();
        var signal = sender.GetSignal<T>();
        fill(signal);
        sender.Send(signal);
    }

    [Theory]
    [InlineData("updateAWSMASession", 36, SessionState.Resumed)]
    [InlineData("pauseAWSMASession", 1, SessionState.Paused)]
    [InlineData("updateAWSMASession", 37, SessionState.Stopped)]
    [InlineData("other", 5, SessionState.Stopped)]
    public void The_page_names_its_session(string name, int length, SessionState state)
    {
        var session = new SessionInfo();
        using var manager = new SessionIdManagerWeb(session, page);
        page.Say(name, ("sessionID", new string('a', length)));
        page.Say(name);
        Assert.Equal(state, session.SessionState);
    }

    [Fact]
    public void The_page_sells()
    {
        var catalogue = new Catalogue();
        server.Container.BindInstance<IInGameProductsProxy>(catalogue);
        var shop = Start<ShopManagerWeb>(typeof(IAPManagerWeb), typeof(IAPConfig), typeof(CoinsConfig), typeof(WheelOfFortuneAdapterWeb));
        shop.ShowShop("bingocards");
        shop.ShowShop("nonsense");
        shop.ShowWallet();
        shop.ShowShopOutOfMoney(null, "");
        Assert.Equal(["Orb.Shop.open('bingo_card')", "Orb.Shop.open('coin')", "showBankOverview(2)", "showOutOfCoins()"], page.Asked);

        var manager = server.Container.Resolve<IAPManagerWeb>();
        Signal<InGameProductsGameItemsUpdatedSignal>(s => s.Products =
        [
            new OrbaltProduct(new ProductDefinition("spin"))
                { ProductId = "a'b", Type = OrbaltPurchaseType.WheelOfFortune, WheelTypeRaw = "golden" }
        ]);
        var wheel = server.Container.Resolve<WheelOfFortuneAdapterWeb>();
        wheel.BuySpin("silver");
        wheel.BuySpin("golden");
        Assert.Equal(["Orb.Shop.buyProduct('a\\u0027b');"], page.Asked.Skip(4));

        var completed = 0;
        manager.PaymentCompleted += () => completed++;
        page.Say("payment_succeeded");
        page.Say("payment_rejected", ("reason", "product_expired"));
        page.Say("payment_rejected", ("reason", "poor"));
        Assert.Equal((1, 1), (completed, catalogue.Fetched));
    }

    [Fact]
    public void Sales_only_rise_until_the_next_player()
    {
        var campaigns = new Campaigns();
        var heard = new List<int>();
        using var sales = new IAPSaleManagerWeb(campaigns);
        sales.SaleUpdated += (_, percent) => heard.Add(percent);
        campaigns.Offer("+25%");
        campaigns.Offer("+20%");
        campaigns.Offer("+90%", active: false);
        Assert.Equal(25, sales.GetCurrentSale(OrbaltPurchaseType.Coins));
        sales.Clear();
        campaigns.Offer("+20%");
        Assert.Equal([25, 20], heard);
    }

    [Fact]
    public void The_page_takes_reports_from_the_chat()
    {
        server.Container.BindInstance(Fake.Of<IPlayerListManager>(("GetByName", _ => new BasicPlayer(7, "Ben"))));
        server.Container.Bind<ChatConfig>();
        server.Container.BindInstance(Fake.Of<IChatManager>(("GetGameChannel", _ => "#pier's")));
        var layer = new Node("Menus", world.Root) { Size = new(1600, 900) };
        var popup = server.Container.Create<PlayerPopup>(layer);
        Env.Put("SESSION_USER_POPUP_TARGET", "Ben");
        Assert.False(Open().Interactable);
        Env.Put("ENABLE_REPORT_USER_PUBLIC_CHAT", true);
        Open().Clicked!();
        Assert.Equal(["reportUser(1, 0, 7, 0, '#pier\\u0027s')"], page.Asked);
        Assert.Empty(layer.Children);

        Button Open()
        {
            popup.Show(new(400, 890));
            var menu = Assert.Single(layer.Children).Get<PlayerChatContextMenuView>()!;
            Assert.InRange(menu.Node.WorldBounds.Bottom, layer.WorldBounds.Bottom, layer.WorldBounds.Top);
            return menu[PlayerChatContextMenuView.Entry.Report];
        }
    }

    [Fact]
    public void The_page_plays_the_videos()
    {
        var videos = Start<AdvertisementManagerWeb>(typeof(AdvertisementConfig));
        var told = new List<(string, bool)>();
        server.Container.Resolve<ISignalSubscriber>()
            .Subscribe<RewardedVideoAdAvailableSignal>(s => told.Add((s.PlacementName, s.IsAvailable)));
        videos.Init();
        videos.Init();
        for (var i = 0; i < 130; i++) world.Step(1);
        Assert.Equal(3, page.Asked.Count); // one that still asks
        Assert.Contains("{placementID: [1, 2, 3], flashCallbackEventName: 'setVideoAdEnabled'}", page.Asked[0]);

        videos.UpdateVideo(new Dictionary<string, object?> { ["placementID"] = 3L, ["enabled"] = "YES" });
        videos.UpdateVideo(new Dictionary<string, object?> { ["placementID"] = "SHOP" });
        Assert.Equal([("ROOM_LIST", true), ("SHOP", false)], told);
        videos.ShowRewardedVideo(PlacementName.ROOM_LIST);
        Assert.Equal("Orb.VideoController.show({placementID: 3});", page.Asked[^1]);
        Assert.DoesNotContain(true, videos.RewardedVideoReady.Values);
    }

    [Fact]
    public void The_page_signs_in_with_facebook()
    {
        server.Container.BindInstance((IHttpClient)(object)FakeWeb.New());
        var facebook = Start<FacebookManagerWeb>(typeof(InGameComConfig), typeof(FacebookConfig), typeof(FacebookLoginNotifyHandler));
        facebook.Init();
        facebook.Login();
        Assert.Empty(page.Asked);
        Assert.False(facebook.IsLoggedIn);

        Env.Put("CURRENT_SOCIALNETWORK", " Facebook ");
        facebook.Init();
        Answer("""{"authResponse":{"accessToken":"T","userID":"7"}}""");
        Answer("""{"data":[{"permission":"email","status":"granted"},{"permission":"friends","status":"declined"}]}""");
        Assert.True(facebook.IsLoggedIn);
        Assert.Equal(("T", "7", "email"), (facebook.UserAccessToken, facebook.UserId, facebook.Permissions.Single()));
        var asked = "";
        server.Container.Resolve<ISignalSubscriber>()
            .Subscribe<SocialNetworkSynchFriendsRequest>(r => asked = $"friends at {r.Network} with {r.NetworkAccessToken}");
        facebook.PostLoadingActions();
        Assert.Equal("friends at facebook with T", asked);

        facebook.OnExternalLoginResult("""{"accessToken":"S","ssoIdentifier":"9"}""");
        Assert.Equal(("S", "9"), server.Told.OfType<CFacebookLogin>().Select(m => (m.accessToken, m.facebookUserId)).Single());

        void Answer(string text)
        {
            var id = page.Asked[^1].Split('\'')[1];
            facebook.Wrapper.ReceiveMessage(System.Text.Json.JsonSerializer.Serialize(new { id, answer = text }));
        }
    }
}
