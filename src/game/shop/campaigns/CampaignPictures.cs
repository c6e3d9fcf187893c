using Orb.Bingo.AssetBundles;
using Orb.Game.Kit.Recipes;

namespace Orb.Bingo.Campaigns;

/// <summary>
/// The pictures that the game brings for banners and campaigns, with their words in the player's language. The server's own ones for
/// overlays and offers are made from these.
/// </summary>
public static class CampaignPictures
{
    public static readonly Sprite
        Sale = new("sale", 300, 112, c => Posters.Sale(c, new(0, 0, 300, 112), Text("LB_BANNER_SALE"), Text("LB_BANNER_SALE_BUTTON"))),
        Turbo = new("turbo", 390, 112, c => Posters.Turbo(c, new(0, 0, 390, 112), Text("LB_BANNER_TURBO"), Text("LB_BANNER_TURBO_LINE"))),
        ShopSale = new("shopsale", 900, 90, c => Posters.ShopSale(c, new(0, 0, 900, 90), Text("LB_BANNER_SALE"))),
        Offer = new("offer", 276, 388,
            c => Posters.Offer(c, new(0, 0, 276, 388), Text("LB_OFFER_TITLE_1"), Text("LB_OFFER_TITLE_2"), cards: false)),
        OfferCards = new("offercards", 276, 388,
            c => Posters.Offer(c, new(0, 0, 276, 388), Text("LB_OFFER_TITLE_1"), Text("LB_OFFER_TITLE_2"), cards: true)),
        Lanterns = new("lanterns", 1334, 750,
            c => Posters.Lanterns(c, new(0, 0, 1334, 750), Text("LB_CAMPAIGN_LANTERNS_1"), Text("LB_CAMPAIGN_LANTERNS_2"),
                Text("LB_CAMPAIGN_LANTERNS_LINE")));

    /// <summary>Offers those for the lobby as an atlas of a bundle.</summary>
    public static void OfferBanners(string bundleName, string atlas)
        => BuiltInBundles.Add(bundleName, new SpriteAtlas(atlas, [Sale, Turbo]));
}
