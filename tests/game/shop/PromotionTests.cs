/*
 * Feeds the promotions manager made-up web answers on an OfferStage and checks which offers open,
 * when they open, and how long they and the shop's deals last. A test puts JSON into
 * stage.Web.Answer, mostly through Offer and Answer, then runs a manager call inside stage.Opened,
 * which returns the names of what opened, parted by spaces. The answer has to be set before the
 * call that asks for it. The deals manager gets its list from the same answers, so two tests
 * compare both sides.
 */
using Orb.Bingo.Deals;
using Orb.Common.Promotions;
using Orb.Framework.Core.Timers;

namespace Orb.Game.Tests.Shop;

/// <summary>What is offered to one player alone.</summary>
public sealed class PromotionTests : IDisposable
{
    readonly OfferStage stage = new();

    IPromotionsManager Offers => stage.Get<IPromotionsManager>();
    public void Dispose() => stage.Dispose();

    /// <summary>
    /// In a $$$ literal only triple braces insert a value, so the JSON's own braces stand as they
    /// are. The spaces between the closing braces at the end keep them from forming a run of three,
    /// which the literal would not take as text.
    /// </summary>
    static string Offer(int id, string hook, int seconds = 60, int priority = 1, string image = "good") => $$$"""
        {"id":{{{id}}},"deliveryHook":["{{{hook}}}"],"priority":{{{priority}}},"remainingTime":{{{seconds}}},"pricepointID":"coins","layoutSettings":
        {"priceText":"Only <price>","image":"{{{image}}}","virtualCurrency":{"currencyType":"coin","currency":"coins","amount":500} } }
        """;

    void Answer(params string[] offers) => stage.Web.Answer = $$"""{"personalPromotions":[{{string.Join(',', offers)}}]}""";

    /// <summary>
    /// The amount may come as text, and the stake is the number found inside a phrase: "for 250
    /// coins" gives 250, "cheap" gives 0. A membership's text is put together from amount, unit and
    /// name.
    /// </summary>
    [Theory]
    [InlineData("""{"virtualCurrency":{"currencyType":"game_coin","currency":"coins","amount":"500"}}""", Promotion.EType.Coins,
        "500 coins", 0)]
    [InlineData("""{"virtualCurrency":{"currencyType":"bingo_card","currency":"cards","amount":"10","stake":"for 250 coins"}}""",
        Promotion.EType.Cards, "10 cards", 250)]
    [InlineData("""{"virtualCurrency":{"currencyType":"bingo_card","currency":"cards","amount":"10","stake":"cheap"}}""",
        Promotion.EType.Cards, "10 cards", 0)]
    [InlineData("""{"game_item":{"currencyType":"wof_spin_gold"}}""", Promotion.EType.WofSpins, "", 0)]
    [InlineData("""{"membership":{"currencyType":"svip","name":"Super VIP","durationAmount":30,"durationUnit":"days"}}""",
        Promotion.EType.SVip, "30 days Super VIP", 0)]
    [InlineData("null", Promotion.EType.None, "", 0)]
    public void An_offer_says_what_one_gets(string layout, Promotion.EType type, string text, int stake)
    {
        // The layout goes in without quotes, so the case "null" becomes a JSON null; the offer
        // must still be found by its id, with type None.
        stage.Web.Answer = $$"""{"personalPromotions":[{"id":1,"layoutSettings":{{layout}}}]}""";
        stage.Opened(Offers.SendUpdatePromotionsRequest);
        var offer = Offers.GetPromotionById(1)!;
        Assert.Equal((type, text, stake), (offer.type, offer.virtualCurrency, offer.stake));
    }

    [Fact]
    public async Task Offers_come_at_their_moments_and_never_over_a_round_or_twice()
    {
        // Offer 4 waits for shopClose, so two windows are expected from the three offers for
        // "now".
        Answer(Offer(1, "now", priority: 2), Offer(2, "now", image: "bad"), Offer(3, "now", seconds: 0), Offer(4, "shopClose"));
        Assert.Equal("Promotion Promotion", stage.Opened(Offers.ShowGameLoadedPromotions));
        // The <price> mark inside priceText is replaced by the price itself.
        Assert.Equal("Only €5.99", Offers.GetPromotionById(1)!.price);
        Assert.Equal("", stage.Opened(Offers.ShowGameLoadedPromotions)); // both are still on the screen

        // During a round the shopClose offer is held back, not dropped: it opens as soon as
        // Playing turns false.
        stage.Playing = true;
        Assert.Equal("", stage.Opened(() => Offers.ActivatePersonalPromotionsWithHook(DeliveryHookType.shopClose)));
        Assert.Equal("Promotion", stage.Opened(() => stage.Playing = false));

        Offers.CanShowOverlay = false;
        Answer(Offer(5, "shopOpen"));
        stage.Opened(Offers.SendUpdatePromotionsRequest);
        Assert.False(await Offers.ActivatePersonalPromotionsWithHook(DeliveryHookType.shopOpen));
        // Looking again with no new call shows that the refused offer was not merely put off.
        Assert.Equal("", stage.Opened());
    }

    [Fact]
    public void An_offer_has_as_much_time_in_its_window_as_in_the_shop()
    {
        Answer(Offer(1, "shopClose", seconds: 60));
        stage.Opened(Offers.SendUpdatePromotionsRequest);
        stage.Wait(20);
        // The same offer now has 60 - 20 = 40 seconds left, so both answers point to the same end.
        // CalculateRemainingTime counts milliseconds and EndDate seconds, hence the division below
        // and the second of tolerance.
        Answer(Offer(1, "shopClose", seconds: 40));
        Assert.Equal("Promotion", stage.Opened(() => Offers.ActivatePersonalPromotionsWithHook(DeliveryHookType.shopClose)));
        var inShop = stage.Get<IDealsManager>().GetDeals().Single().EndDate - Epoch.Device.GetUtcNow().ToUnixTimeSeconds();
        Assert.InRange(Offers.GetPromotionById(1)!.CalculateRemainingTime() / 1000 - inShop, -1, 1);
        Assert.InRange(inShop, 30, 40);
    }

    [Fact]
    public void A_request_that_fails_is_waited_for_no_longer()
    {
        // No answer is set yet, so both requests fail. Had either left the manager waiting, the
        // plain update below would open the "now" offer.
        for (var i = 0; i < 2; i++) stage.Opened(Offers.ShowGameLoadedPromotions);
        Answer(Offer(1, "now"));
        Assert.Equal("", stage.Opened(Offers.SendUpdatePromotionsRequest));
    }

    [Fact]
    public void Deals_last_until_their_end_or_until_the_player_leaves()
    {
        var deals = stage.Get<IDealsManager>();
        string Listed() => string.Join(' ', deals.GetDeals().Select(d => d.PromotionId + d.CampaignId));
        // Offer 1 ends after 3 seconds and offer 2 after 20, so a wait of 5 takes only offer 1 off
        // the list; campaign 7 stays as well. Clear then empties the list whatever time is left.
        Answer(Offer(1, "now", seconds: 3, priority: 2), Offer(2, "now", seconds: 20));
        stage.Opened(Offers.SendUpdatePromotionsRequest);
        stage.Web.Answer = CampaignTests.Answer(CampaignTests.Overlay(7, "Daily"));
        stage.Load();
        stage.Opened();
        Assert.Equal("7 2 1", Listed());
        stage.Wait(5);
        Assert.Equal("7 2", Listed());
        ((Orb.Framework.Clearable.IClearable)deals).Clear();
        Assert.Equal("", Listed());
    }
}
