using Orb.Bingo.Campaigns;
using Orb.Bingo.Campaigns.Overlay;
using Orb.Bingo.Collections;
using Orb.Bingo.Deals;
using Orb.Bingo.Game;
using Orb.Bingo.IAP;
using Orb.Bingo.Room;
using Orb.Common.Banners;
using Orb.Common.CallToAction;
using Orb.Common.Client;
using Orb.Common.Promotions;
using Orb.Framework.Core.ApplicationInfo;
using Orb.Framework.Core.AssetDownloading;
using Orb.Framework.Core.Timers;
using Orb.Framework.HttpClient;
using Orb.Framework.HttpClient.Rest;
using Orb.Framework.HttpClient.Rest.Services;
using Orb.Framework.HttpClient.Serialization;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Tests.Account;
using Orb.Game.Tests.Client;
using Orb.Game.Tests.Net.Http;
using SLoadedSync = Orb.Bingo.AutoOpen.SLoadedSync;
using SLoadedSyncHandler = Orb.Bingo.AutoOpen.SLoadedSyncHandler;

namespace Orb.Game.Tests.Shop;

/// <summary>Offers and campaigns of a signed-in player: the test is the operator's web service, the store and the clock.</summary>
sealed class OfferStage : IDisposable
{
    public OfferStage()
    {
        Epoch.Device = Time;
        user = new(c =>
        {
            c.BindInstance((IHttpClient)(object)Web);
            c.BindInstance<IRestConfig>(new RestConfig(new Uri("https://service/")));
            c.BindInstance(Fake.Of<IAccessTokenService>(("RequestAccessToken", _ => Task.FromResult(true))));
            c.BindInstance(Fake.Of<IIAPManagerMobile>(("GetLocalPrice", a => $"€{((string?)a[0])?.Length}.99")));
            c.BindInstance(Fake.Of<IAssetDownloader<Sprite>>(("Download",
                a => Task.FromResult(((string)a[0]!).StartsWith("bad")
                    ? DownloadDataResult<Sprite>.Failed("none")
                    : new(new Sprite("picture", 1, 1, _ => { }), true)))));
            c.BindInstance((IWindowManager)(object)Windows);
            c.BindInstance(Fake.Of<IRoundPauses>(("Run", a =>
            {
                if (Playing) waiting.Add((Action)a[0]!);
                else ((Action)a[0]!)();
                return null;
            }
            )));
            c.BindInstance(Fake.Of<IInvitations>(("Add", a =>
            {
                if (Playing) waiting.Add(() => ((Func<bool>)a[1]!)());
                else ((Func<bool>)a[1]!)();
                return null;
            }
            )));
            c.BindInstance(Fake.Of<Orb.Common.CurrentUser.ICurrentUserManager>(("Id", _ => UserStage.Me)));
            c.BindInstance(Overlays);
            c.BindInstance(new CampaignsConfig());
            c.BindInstance(new BannerConfig { EnableBanners = true });
            c.BindInstance(new CollectionsConfig());
            c.BindInstance(new PromotionConfig { PromotionsGameLoadedRefetchEnabled = true });
            foreach (var inert in (Action<Container>[])
                [
                    InertBindings.BindInert<ILocalizationManager>, InertBindings.BindInert<IBingoRoomManager>,
                    InertBindings.BindInert<ICallToActionManager>,
                    InertBindings.BindInert<IBannerFactory>, InertBindings.BindInert<Orb.Bingo.Loading.ILoadingWindowManager>,
                    InertBindings.BindInert<Orb.Bingo.Javascript.Response.IJavascriptResponseManager>,
                    InertBindings.BindInert<Orb.Bingo.CurrentUser.Membership.ICurrentUserMembershipManager>
                ]) inert(c);
            c.Bind<SessionInfo>();
            c.Bind<DefaultJsonSerializer>();
            c.Bind<WebAuthInfo>().With(20);
            c.Bind<TimerPool>();
            foreach (var service in (Type[])
                [
                    typeof(PromotionsProxy), typeof(PromotionsManager), typeof(CampaignsProxy), typeof(CampaignsManager),
                    typeof(CampaignsOverlayManager), typeof(BannersManager),
                    typeof(Orb.Bingo.Campaigns.ShopBanner.ShopBannerManagerMobile), typeof(DealsManager)
                ]) c.Bind(service);
        }, typeof(SLoadedSync).Namespace!);
        SLoadedSyncHandler.IsReloading = false;
    }

    readonly UserStage user;
    readonly List<Action> waiting = [];

    public FakeWeb Web { get; } = FakeWeb.New();
    public Clock Time { get; } = new();
    public ClientStage.WindowNotes Windows { get; } = ClientStage.WindowNotes.New();
    public CampaignsOverlayUserConfig Overlays { get; } = new();

    /// <summary>A round runs; what waits for its end comes when it is set back.</summary>
    public bool Playing
    {
        get;
        set
        {
            field = value;
            if (value) return;
            Action[] due = [.. waiting];
            waiting.Clear();
            foreach (var action in due) action();
        }
    }

    public T Get<T>() => user.Get<T>();

    /// <summary>The game has loaded for the first time since the sign-in.</summary>
    public void Load() => user.Server.Say(new Msg.Bool(Protocol.S_LOADED, false));

    public void Wait(double seconds)
    {
        for (var t = 0.0; t < seconds; t += .5)
        {
            Time.Now += TimeSpan.FromSeconds(.5);
            user.World.Step(.5);
        }
    }

    /// <summary>The windows that open when something happens, or have opened since the last question.</summary>
    public string Opened(Action? what = null)
    {
        if (what != null) MainThread.Post(what);
        for (var i = 0; i < 5; i++) user.World.Step(.01);
        var opened = string.Join(' ', Windows.Opened.Select(w => w.Replace("Window", "").Replace("Parameters", "")));
        Windows.Opened.Clear();
        return opened;
    }

    public void Dispose()
    {
        user.Dispose();
        Epoch.Device = TimeProvider.System;
    }

    public sealed class Clock : TimeProvider
    {
        public DateTimeOffset Now = new(2026, 7, 1, 20, 0, 0, TimeSpan.Zero);
        public override DateTimeOffset GetUtcNow() => Now;
        public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;
    }
}
