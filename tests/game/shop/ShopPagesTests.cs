using Orb.Bingo.Shop.Mobile;
using Orb.Bingo.Timer;

namespace Orb.Game.Tests.Shop;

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

    [Theory]
    [InlineData(59, "00:00:59")]
    [InlineData(90061, "25:01:01")]
    [InlineData(400_000, "111:06:40")]
    public void A_sale_counts_all_its_hours(long seconds, string text)
        => Assert.Equal(text, seconds.ConvertToClock());
}
