using Orb.Bingo.Campaigns;
using Orb.Bingo.LiveBingo;
using Orb.Bingo.LiveBingo.Toast;
using Orb.Bingo.Toast;
using Orb.Common.Announcement;
using Orb.Framework.Core.Timers;
using Orb.Game.Tests.Client;
using Orb.Game.Tests.Net.Http;

namespace Orb.Game.Tests.Bingo;

public sealed class LiveBingoTests : IDisposable
{
    const string Card =
        """[["1","16","31","46","61"],["2","17","32","47","62"],["3","18","","48","63"],["4","19","34","49","64"],["5","20","35","50","65"]]""";

    readonly ClientStage stage = new();
    readonly FakeWeb web = FakeWeb.New();
    readonly List<string> told = [];
    readonly LiveBingoConfig config = new() { EnableLiveBingo = true, EnableAPILiveBingo = true };
    readonly Campaigns campaigns = new();
    readonly LiveBingoManager live;

    public LiveBingoTests()
    {
        web.Serve(stage.Server.Container);
        stage.Bind(config);
        stage.Bind<ICampaignsManager>(campaigns);
        stage.Server.Container.Bind<LiveBingoProxy>();
        stage.Server.Container.Bind<SAnnouncementHandler>();
        stage.Server.Container.Bind<Orb.Common.Core.SLoadedSyncHandler>();
        stage.Service<LiveBingoProxy>().Initialize();
        stage.Service<SAnnouncementHandler>().Initialize();
        stage.Service<Orb.Common.Core.SLoadedSyncHandler>().Initialize();
        live = stage.Server.Container.Create<LiveBingoManager>();
        live.OnAPIUpdated += _ => told.Add("game");
        live.OnStatusChanged += status => told.Add(status);
        live.OnCardClaimed += card => told.Add("card " + card[4][4]);
        live.OnClaimFailed += () => told.Add("no card");
        live.OnBallDropped += balls => told.Add("balls " + string.Join(' ', balls));
        live.OnNotificationUpdated += notices => told.Add("notices " + string.Join('|', notices));
        live.OnWinConditionGlobal += won => told.Add("won " + string.Join(' ', won));
        live.OnWinConditionPersonal += prize => told.Add("mine " + prize);
        live.OnTimerUpdated += left => told.Add("in " + left);
        live.OnTimerFinished += () => told.Add("now");
    }

    public void Dispose()
    {
        live.Dispose();
        stage.Dispose();
    }

    void Wait(double seconds)
    {
        for (var t = 0.0; t < seconds; t += .1) stage.World.Step(.1);
    }

    string Told()
    {
        var all = string.Join(", ", told);
        told.Clear();
        return all;
    }

    void Announce(string json) => stage.Server.Say(new SAnnouncement { announcementJson = json });

    static string Game(string status, int seconds = 0, string rest = "") =>
        $$$"""{"settings":{"status":"{{{status}}}","secondsToStart":{{{seconds}}},"cardPattern":[0],"streamURL":"s","streamPreviewImageURL":"p","chatIRCChannel":"c","prizeData":{}}{{{rest}}}}""";

    [Theory, InlineData("null"), InlineData("{}"), InlineData("""{"settings":{"status":"live","streamURL":"s"}}"""), InlineData(null)]
    public void It_asks_again_until_a_whole_game_is_described(string? answer)
    {
        web.Answer = answer;
        live.StartAPIUpdate();
        live.StartAPIUpdate();
        Wait(11);
        Assert.Equal(("", 2), (Told(), web.Requests.Count));
        web.Answer = Game("live");
        Wait(21);
        Assert.Equal(("game, live", 3), (Told(), web.Requests.Count));
    }

    [Fact]
    public void A_game_is_followed_to_its_end_and_then_the_next_one()
    {
        web.Answer = Game("started", rest: $$""","userData":{"card":{{Card}}},"liveEventData":{"balls":["5"]}""");
        live.StartAPIUpdate();
        Wait(.2);
        Assert.Equal("game, started, card 65, balls 5", Told());

        Announce("""{"type":"lbstatus","subtype":"ballDrop","balls":[5,"G"]}""");
        Announce("""{"type":"lbstatus","subtype":"notification","notification":"Hi"}""");
        Announce("""{"type":"lbstatus","subtype":"notification","notification":"there"}""");
        Announce("""{"type":"lbstatus","subtype":"winConditionTriggered","winCondition":"vertical"}""");
        Announce("""{"type":"lbstatus","subtype":"winner","winCondition":"vertical"}""");
        Announce("""{"type":"toaster","subtype":"status","status":"live"}""");
        Announce("""{"subtype":"status","status":"live"}""");
        Assert.Equal("balls 5 G, notices Hi, notices Hi|there, won vertical, mine vertical", Told());
        live.ForceUpdate();
        Assert.Equal("game, started, card 65, balls 5 G, notices Hi|there, won vertical", Told());

        // Back after a loss of the connection.
        web.Answer = Game("started", rest: ""","liveEventData":{"balls":["5","G","7"]}""");
        stage.Server.Say(new Msg.Bool(Protocol.S_LOADED, true));
        Assert.Equal("game, started, balls 5 G 7", Told());

        web.Answer = Game("countdown", 100);
        Announce("""{"type":"lbstatus","subtype":"status","status":"inactive"}""");
        Assert.Equal("inactive, game, countdown, in 99", Told());
        Announce("""{"type":"lbstatus","subtype":"status","status":"live"}""");
        Assert.Equal("live, now", Told());
    }

    [Fact]
    public void A_failed_claim_can_be_repeated_and_takes_no_card_away()
    {
        web.Answer = Game("countdown");
        live.ClaimCard();
        live.StartAPIUpdate();
        Wait(.2);
        Told();
        foreach (var answer in new[]
            { null, """{"result":"error","errors":["later"]}""", $$"""{"result":"ok","card":{{Card}}}""", """{"result":"error"}""" })
        {
            web.Answer = answer;
            live.ClaimCard();
        }
        Assert.Equal("no card, no card, card 65, no card", Told());
        Assert.Equal("65", live.LiveBingoResponse!.userData!.card![4][4]);

        live.Clear();
        Assert.Null(live.LiveBingoResponse);
    }

    [Fact]
    public void News_that_nobody_listens_to_are_kept()
    {
        using var alone = stage.Server.Container.Create<LiveBingoManager>();
        web.Answer = Game("started");
        alone.StartAPIUpdate();
        Wait(.2);
        Announce("""{"type":"lbstatus","subtype":"notification","notification":"Hi"}""");
        Announce("""{"type":"lbstatus","subtype":"winConditionTriggered","winCondition":"bingo"}""");
        Assert.Equal(["Hi", "bingo"],
            [.. alone.LiveBingoResponse!.liveEventData!.notifications!, .. alone.LiveBingoResponse.liveEventData.winConditionsMet!]);
    }

    [Fact]
    public void Without_the_web_service_campaigns_announce_games()
    {
        config.EnableAPILiveBingo = false;
        live.OnCMUpdated += game => told.Add("campaign " + game.CampaignId);
        live.StartAPIUpdate();
        foreach (var id in new[] { 1, 1, 2 })
            campaigns.Tell(new LiveBingoFeature { CampaignId = id, StartingTime = Epoch.Device.GetLocalNow().DateTime.AddSeconds(50.9) });
        live.ForceUpdate();
        Assert.Equal("campaign 1, in 49, campaign 2, in 49, campaign 2", Told());
        Assert.Empty(web.Requests);
    }

    [Fact]
    public void The_notice_of_a_game_leads_to_that_game()
    {
        config.EnableAPILiveBingo = false;
        var links = new List<string?>();
        var toasts = Fake.Of<IToastManager>(("OpenToast", args =>
        {
            links.Add(((LiveBingoStartedToastOpenData)args[0]!).CallToAction.openUrl);
            return null;
        }
        ));
        using var notices = new LiveBingoToastManager(live, toasts, new(Fake.Of<ILiveScreen>()));
        for (var id = 1; id < 3; id++)
        {
            campaigns.Tell(new LiveBingoFeature
            {
                CampaignId = id, StartingTime = Epoch.Device.GetLocalNow().DateTime.AddSeconds(1.9),
                CallToAction = new() { buttonAction = new() { openUrl = "game " + id } },
            });
            notices.Clear();
        }
        Assert.Equal(["game 1", "game 2"], links);
    }

    sealed class Campaigns : ICampaignsManager
    {
        public event Action<IReadOnlyList<Campaign>, IReadOnlyList<Feature>>? FeaturesUpdated;
        public event Action<SaleFeatureType>? SaleEnded { add { } remove { } }
        public void Tell(Feature feature) => FeaturesUpdated?.Invoke([], [feature]);
        public void ShowLatestData() { }
        public void UpdateCampaigns(bool forced) { }
        public long GetSaleCampaignEndTime(SaleFeatureType feature) => 0;
        public bool IsSaleActive(SaleFeatureType feature) => false;
    }

    [Theory, InlineData(90061, "1d 1h"), InlineData(3600, "1h 0m"), InlineData(61, "1m 1s"), InlineData(59, "59s"), InlineData(0, ""),
     InlineData(-1, "")]
    public void The_countdown_has_two_units(int seconds, string text) => Assert.Equal(text, LiveButton.FormatTime(seconds));
}
