/*
 * Checks the shop page's scrolling and the clock of a sale. Aim is tested as plain arithmetic,
 * while the drawing test builds a real page on a Stage, moves its ScrollView and reads each
 * offer's alpha after one frame.
 */
using Orb.Bingo.Shop.Mobile;
using Orb.Bingo.Timer;
using Orb.Game.Kit;
using Orb.Tests.Kits;

namespace Orb.Game.Tests.Shop;

/// <summary>
/// Aim gives a scroll position from 0 to 1: right from offer 4 by three of ten leads to .6, by one
/// to .4. Steps beyond either end stop at 0 or 1, and an empty page gives 0.
/// </summary>
public class ShopPagesTests
{
    /// <summary>Of ten offers, 2 to 4 are in sight.</summary>
    [Theory]
    [InlineData(4, false, 3, 10, .6f)]
    [InlineData(2, true, 3, 10, 0)]
    [InlineData(5, true, 3, 10, .3f)]
    [InlineData(4, false, 1, 10, .4f)]
    [InlineData(7, false, 3, 10, 1)]
    [InlineData(8, false, 3, 10, 1)]
    [InlineData(0, false, 3, 0, 0)]
    public void An_arrow_leads_on_by_some_offers(int edge, bool left, int deviation, int count, float aim) =>
        Assert.Equal(aim, ScrollShopPageView<CoinsShopPageModel>.Aim(edge, left, deviation, count), .0001f);

    /// <summary>Of six offers, five fit.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void An_offer_is_drawn_from_the_frame_in_which_it_comes_into_sight(bool arrows)
    {
        using var stage = new Stage();
        var place = new Node("Page", stage.Canvas).At(0, 0, 1334, 534);
        var page = Templates.Build(CoinsShopPageView.Template, place)!.Get<CoinsShopPageView>()!;
        for (var i = 0; i < 6; i++) _ = new Node("Offer", page.Items) { SizeDelta = new(230, 506) };
        page.Show(new(), new() { EnableShopScrollArrows = arrows }, 6);
        var scroll = place.GetInChildren<ScrollView>()!;
        Assert.Equal("111110", Drawn());
        // At 3000 units a second one frame moves about 50, enough to bring the sixth offer into
        // sight.
        scroll.Velocity = new(-3000, 0);
        Assert.Equal("111111", Drawn());
        scroll.HorizontalPosition = 1;
        Assert.Equal("011111", Drawn());

        // Each call first steps the world by one frame, then joins the alphas, 1 for drawn and 0
        // for not.
        string Drawn()
        {
            stage.World.Step(1 / 60.0);
            return string.Concat(page.Items.Children.Select(offer => offer.Get<CanvasGroup>()!.Alpha));
        }
    }

    /// <summary>
    /// Hours don't turn over at 24: 90061 = 25 × 3600 + 61 gives 25:01:01.
    /// </summary>
    [Theory]
    [InlineData(59, "00:00:59")]
    [InlineData(90061, "25:01:01")]
    [InlineData(400_000, "111:06:40")]
    public void A_sale_counts_all_its_hours(long seconds, string text)
        => Assert.Equal(text, seconds.ConvertToClock());
}
