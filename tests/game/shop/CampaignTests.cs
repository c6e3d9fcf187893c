using Orb.Bingo.AutoOpen;
using Orb.Bingo.Campaigns;
using Orb.Bingo.Campaigns.ShopBanner;
using Orb.Common.Banners;
using Orb.Framework.Clearable;

namespace Orb.Game.Tests.Shop;

/// <summary>Campaigns from the operator's answer to what the player sees.</summary>
public sealed class CampaignTests : IDisposable
{
    readonly OfferStage stage = new();

    ICampaignsManager Campaigns => stage.Get<ICampaignsManager>();
    public void Dispose() => stage.Dispose();

    public static string Answer(params string[] campaigns)
        => $$"""{"defaultGameCurrency":"pearl","campaigns":[{{string.Join(',', campaigns)}}]}""";

    static string Campaign(int id, int seconds, string features) =>
        $$"""{"id":{{id}},"timeLeft":{{seconds}},"endDate":{{new DateTimeOffset(2026, 7, 1, 20, 0, 0, TimeSpan.Zero).ToUnixTimeSeconds() + seconds}},"features":{{features}}}""";

    public static string Overlay(int id, string frequency, int seconds = 100_000, string image = "good") =>
        Campaign(id, seconds, $$"""{"ingameoverlay":[{"overlayName":"a,b","overlayImage":"{{image}}","showFrequency":"{{frequency}}"}]}""");

    string Ask() => stage.Opened(() => Campaigns.UpdateCampaigns(forced: true));

    [Fact]
    public void Damaged_records_are_passed_over_and_ended_campaigns_forgotten()
    {
        List<string> features = [];
        Campaigns.FeaturesUpdated += (_, _) => throw new InvalidOperationException("somebody else's fault");
        Campaigns.FeaturesUpdated += (_, all) => features = [.. all.Select(f => $"{f.CampaignId}{f.Type}")];
        stage.Web.Answer = Answer("null", """{"id":1,"timeLeft":5}""", Overlay(2, "sometimes"),
            Campaign(3, 0, """{"sales":{"pearl":{}}}"""),
            Campaign(4, 9,
                """{"sales":{"pearl":{"bonusAmount":"50"},"bingo_card":{}},"ingamebanner":[null,{"position":"x"}],"livebingo":{}}"""));
        Ask();
        Assert.Empty(features); // the game hasn't loaded yet
        stage.Opened(stage.Load);
        Assert.Equal("4Sales 4Sales 4Banner 4LiveBingo", string.Join(' ', features));

        // Both sales end together, and are told once each.
        List<SaleFeatureType> ended = [];
        Campaigns.SaleEnded += ended.Add;
        Assert.True(Campaigns.IsSaleActive(SaleFeatureType.Coins) && !Campaigns.IsSaleActive(SaleFeatureType.Diamonds));
        stage.Wait(12);
        Assert.Equal([SaleFeatureType.Coins, SaleFeatureType.Cards], ended);

        // The next player of the same run has campaigns of his own.
        ((IClearable)Campaigns).Clear();
        SLoadedSyncHandler.IsReloading = false;
        stage.Web.Answer = Answer(Campaign(5, 9, """{"sales":{"coin":{}}}"""));
        stage.Opened(stage.Load);
        Assert.Equal("5Sales", Assert.Single(features));
    }

    [Theory]
    [InlineData("Daily", "Campaign", "", "Campaign")]
    [InlineData("oncePerCampaign", "Campaign", "", "")]
    [InlineData("OnLogin", "Campaign", "", "")]
    public void An_overlay_comes_as_often_as_it_wants(string frequency, string first, string again, string tomorrow)
    {
        stage.Overlays.DisplayedOverlaysByType.Value = "7,a,b,never,Daily,0|x";
        stage.Web.Answer = Answer(Overlay(7, frequency));
        Assert.Equal(first, stage.Opened(stage.Load));
        Assert.Equal(again, Ask());
        stage.Time.Now += TimeSpan.FromHours(5);
        Assert.Equal(tomorrow, Ask());
    }

    [Fact]
    public void An_overlay_waits_for_the_end_of_a_round()
    {
        stage.Playing = true;
        stage.Web.Answer = Answer(Overlay(7, "Daily"));
        Assert.Equal("", stage.Opened(stage.Load));
        // Whoever ends the game now hasn't seen it.
        Assert.Equal("", stage.Overlays.DisplayedOverlaysByType.Value);
        Assert.Equal("Campaign", stage.Opened(() => stage.Playing = false));
        Assert.StartsWith("7,a,b,", stage.Overlays.DisplayedOverlaysByType.Value);
    }

    [Theory, InlineData("oncePerCampaign"), InlineData("OnLogin")]
    public void An_overlay_whose_picture_cannot_be_had_comes_another_time(string frequency)
    {
        stage.Web.Answer = Answer(Overlay(7, frequency, image: "bad"));
        Assert.Equal("", stage.Opened(stage.Load));
        stage.Web.Answer = Answer(Overlay(7, frequency));
        Assert.Equal("Campaign", Ask());
    }

    [Fact]
    public void Banners_of_the_shop_count_down_and_go()
    {
        var banners = stage.Get<IShopBannersManager>();
        stage.Web.Answer = Answer(Campaign(7, 6, """{"shop":{"banner":[{"imageURL":"x","urgentTime":2}]}}"""));
        stage.Opened(stage.Load);
        stage.Web.Answer = Answer();
        List<string> told = [];
        banners.OnTickSecond += _ => throw new InvalidOperationException("somebody else's fault");
        banners.OnTickSecond += b => told.Add($"{b.TimeLeft}");
        banners.OnTickUrgentSecond += _ => told.Add("urgent");
        banners.OnTickDone += _ => told.Add("done");
        stage.Wait(9);
        Assert.Equal("5 4 3 2 urgent 1 0 done", string.Join(' ', told));
        Assert.Empty(banners.BannerModels);
    }

    [Theory]
    [InlineData("mobile_bingo_summer_en", "summer")]
    [InlineData("banner_entry", "bannertry")]
    public void Names_of_banners_lose_their_marks(string name, string clean) => Assert.Equal(clean, BannerFactory.Clean(name));

    [Fact]
    public void Banners_stand_in_their_order()
    {
        var banners = stage.Get<IBannersManager>();
        const string action = "\"callToAction\":{\"buttonAction\":{\"openShop\":\"coins\"}}";
        stage.Web.Answer = Answer(Campaign(7, 60, $$$"""
            {"ingamebanner":[{"position":"3","image":"c",{{{action}}} },{"position":"1","image":"a",{{{action}}} },{"position":"2","image":""},
            {"position":"0","image":"d","callToAction":{"buttonAction":{"openCollection":"1"} } }]}
            """));
        stage.Opened(stage.Load);
        Assert.Equal("a c", string.Join(' ', banners.AllowedBannerModels.Select(b => b.Img)));
    }
}
