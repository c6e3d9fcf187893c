using System.Globalization;
using Orb.Bingo.Advertisement;
using Orb.Bingo.Coins;
using Orb.Bingo.CurrentUser.Membership.Expiration;
using Orb.Bingo.IAP;
using Orb.Common.Client;
using Orb.Common.Client.gui.ugui;
using Orb.Common.Util;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Bingo.Shop.Mobile;

/// <summary>One offer of the classic shop window.</summary>
public abstract class ShopItemViewBase : RectTransformPanel
{
    public const float Width = 284, Height = 240;

    protected OrbaltPurchaseType type;
    protected Action<string>? onProductBuyClick;
    protected OfferTileLook Look = null!;

    public OrbaltPurchaseType Type => type;

    public abstract void Init(OrbaltProduct product);

    public void Dispose()
    {
        if (Destroyed) OrbLog.LogError(LogType.Shop, "Destroying already destroyed shop item: {0}", GetType().Name);
        else Node.Destroy();
    }

    protected static T Build<T>(string icon, float width = Width) where T : ShopItemViewBase, new()
    {
        var node = new Node(typeof(T).Name) { Size = new(width, Height) };
        var view = node.Add<T>();
        view.Look = Kit.OfferTile(node, icon).Inside();
        return view;
    }

    protected void Sell(OrbaltProduct product) => Look.Buy.Clicked = () => onProductBuyClick?.Invoke(product.Definition.Id);

    /// <summary>The catalogue counts hundredths of a coin.</summary>
    protected static string Money(long amount) => CoinsExtensions.MoneyToString(amount * 100);
}

/// <summary>Coins, or a membership.</summary>
public class ShopItemViewPhone : ShopItemViewBase
{
    const int ICON_COINS_DEFAULT = 4, ICON_SECONDARY_CURRENCY_DEFAULT = 12;
    const string CoinsTemplate = "PaymentDialog/ShopItem", MembershipTemplate = "PaymentDialog/MembershipItem";

    static readonly string[] piles =
        [.. Enumerable.Range(0, 22).Select(i => i < 12 ? $"art/coins-{Math.Min(i + 1, 5)}" : "art/symbol-eggs")];

    MultiImage coinsIcon = null!;
    Caption? extraBonusCoins;
    bool enableSummary;
    Action<OrbaltProduct>? onHelpClick;
    MembershipExpirationConfig? MembershipExpirationConfig;

    [ViewTemplate(CoinsTemplate)]
    static Node BuildCoins() => Build("coin", piles, Width);

    [ViewTemplate(MembershipTemplate)]
    static Node BuildMembership()
    {
        var node = Build("", ["icons/vip", "icons/crown"], 212);
        var view = node.Get<ShopItemViewPhone>()!;
        view.extraBonusCoins = Kit.Caption(node, "coin", "", Fonts.Label, Hue.Ink, iconSize: 20, gap: 4, name: "ExtraCoins")
            .At(92, 48, 108, 26);
        view.extraBonusCoins.Node.Active = false;
        return node;
    }

    static Node Build(string icon, string[] sprites, float width)
    {
        var view = Build<ShopItemViewPhone>(icon, width);
        view.coinsIcon = Kit.Group(view.Look.Picture, "Icon").Add<MultiImage>();
        (view.coinsIcon.KeepAspect, view.coinsIcon.sprites) = (true, [.. sprites.Select(Pictures.Get)]);
        return view.Node;
    }

    public static ShopItemViewPhone Create(OrbaltProduct product, bool enableSummary, Action<string> onProductBuyClick,
        Action<OrbaltProduct> onHelpClick, MembershipExpirationConfig config)
    {
        var view = Templates.Build(product.Type is OrbaltPurchaseType.Coins or OrbaltPurchaseType.SecondaryCurrency
            ? CoinsTemplate
            : MembershipTemplate)!.Get<ShopItemViewPhone>()!;
        view.enableSummary = enableSummary;
        view.onProductBuyClick = onProductBuyClick;
        view.onHelpClick = onHelpClick;
        view.MembershipExpirationConfig = config;
        view.Init(product);
        return view;
    }

    public override void Init(OrbaltProduct product)
    {
        type = product.Type;
        var money = type is OrbaltPurchaseType.Coins or OrbaltPurchaseType.SecondaryCurrency;
        Look.Info.Node.Active = enableSummary && money;
        Look.Info.Clicked = () => onHelpClick?.Invoke(product);
        Look.Buy.SetText(product.ProductMetadata?.LocalizedPriceString is { Length: > 0 } price ? price : Text("LB_BUY"));
        Sell(product);
        Look.Tone = Math.Max(0, product.ProductImageId);
        (Look.More, Look.Before) = ("", "");
        switch (type)
        {
            case OrbaltPurchaseType.VIP or OrbaltPurchaseType.SuperVIP:
                coinsIcon.SetSpriteIndex(type == OrbaltPurchaseType.VIP ? 0 : 1);
                (Look.Amount, Look.Tone) = (product.Text, type == OrbaltPurchaseType.VIP ? 0 : 5);
                ShowExtraCoins(product);
                break;
            case OrbaltPurchaseType.SecondaryCurrency:
                coinsIcon.SetSpriteIndex(product.ProductImageId < 0 ? ICON_SECONDARY_CURRENCY_DEFAULT : product.ProductImageId);
                Look.Amount = (product.TotalAmount * .01).ToString(CultureInfo.CurrentCulture);
                break;
            case OrbaltPurchaseType.Coins:
                coinsIcon.SetSpriteIndex(product.ProductImageId < 0 ? ICON_COINS_DEFAULT : product.ProductImageId);
                Look.Amount = Money(product.TotalAmount);
                break;
        }
        if (money && !product.HasCampaignBonus)
        {
            if (product.BestDeal) Look.Sticker(Text("LB_BEST_DEAL"));
            else if (product.MostPopular) Look.Sticker(Text("LB_MOST_POPULAR"));
            Look.Glows = product.BestDeal;
        }
        if (!product.HasDisplayBonus && !product.HasCampaignBonus) return;
        if (product.HasDisplayBonus) Look.More = product.DisplayBonus!;
        if (product.HasCampaignBonus) Look.Flag($"+{product.CampaignBonusString}%");
        Look.Before = Money(product.OriginalAmount);
    }

    void ShowExtraCoins(OrbaltProduct product)
    {
        if (MembershipExpirationConfig?.EnableMembershipExtraCoins != true || product.BonusProducts?.FirstOrDefault() is not
            { Type: OrbaltPurchaseType.Coins } extra) return;
        // The picture makes room.
        Look.More = " ";
        extraBonusCoins!.Text = "+" + Money(extra.TotalAmount);
        extraBonusCoins.Node.Active = true;
    }

    [ViewSample(CoinsTemplate)]
    static void Sample(Node node)
    {
        (node.Get<ShopItemViewPhone>()!.enableSummary, node.Size) = (true, new(Width, Height));
        node.Get<ShopItemViewPhone>()!.Init(SampleProducts.Coins[4]);
    }

    [ViewSample(MembershipTemplate)]
    static void SampleMembership(Node node)
    {
        node.Get<ShopItemViewPhone>()!.MembershipExpirationConfig = new() { EnableMembershipExtraCoins = true };
        node.Get<ShopItemViewPhone>()!.Init(SampleProducts.Memberships(OrbaltPurchaseType.VIP)[1]);
    }
}

/// <summary>A pack of bingo cards.</summary>
public class ShopItemViewCard : ShopItemViewBase
{
    const int Shining = 1;
    const string Template = "PaymentDialog/DiscountItem";

    Still fan = null!;
    Label oldPrice = null!;
    int index, stake;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var view = Build<ShopItemViewCard>("");
        view.fan = Kit.Piece(view.Look.Picture, "Cards", static (_, _) => { });
        view.oldPrice = Kit.Text(view.Node, "", Fonts.Label, Hue.Ink, name: "OldPrice").At(150, 96, 120, 22);
        view.Look.Info.Node.Active = false;
        return view.Node;
    }

    public static ShopItemViewCard Create(OrbaltProduct product, int index, Action<string> onProductBuyClick)
    {
        OrbLog.Log(LogType.Shop, "Creation of ShopItemViewCard: {0} | index: {1}", product.Definition.Id, index);
        var view = Templates.Build(Template)!.Get<ShopItemViewCard>()!;
        (view.index, view.onProductBuyClick) = (index, onProductBuyClick);
        view.Init(product);
        return view;
    }

    public override void Init(OrbaltProduct product)
    {
        (type, stake) = (product.Type, product.Stake);
        Sell(product);
        (Look.Tone, Look.Glows) = (index, index > Shining);
        var (cards, free) = ((int)Math.Min(product.TotalAmount, 6), product.IncludesFreeAmount > 0 ? 1 : 0);
        fan.Show((c, r) => CardPile.Fan(c, r, cards, free), 24, ("shop cards", cards, free));
        Look.More = $"{product.TotalAmount}x";
        Look.Amount = $"{Text("LB_SHOP_BINGO_CARDS")} ({CoinsExtensions.MoneyToString(stake * 10_000L)})";
        if (product.IncludesFreeAmount > 0)
            Kit.FreeTag(Node, $"{Text("LB_SHOP_INCL")} {product.IncludesFreeAmount} {Text("LB_SHOP_FREE")}");
        if (product.HasDisplayBonus) Look.Flag(product.DisplayBonus!);
        Look.Buy.SetText(GetPrice(product));
        (oldPrice.Text, oldPrice.Node.Active) = (product.OriginalPrice ?? "", !string.IsNullOrEmpty(product.OriginalPrice));
        if (oldPrice.Node.Active) Strike();
    }

    void Strike()
    {
        var width = Kit.Measure(oldPrice.Text, Fonts.Label) + 6;
        Kit.Piece(oldPrice.Node, "Line", static (c, r) => c.Round(r, 1, Hue.CoralDeep), 0, "struck price")
            .At((120 - width) / 2, 10, width, 2.2f);
    }

    static string GetPrice(OrbaltProduct product) =>
        product.ProductMetadata?.LocalizedPriceString is { Length: > 0 } price ? price :
        Features.Service<IIAPManagerMobile>().GetLocalPrice(product.Definition.Id) is { Length: > 0 } local ? local : Text("LB_BUY");

    [ViewSample(Template)]
    static void Sample(Node node)
    {
        (node.Size, node.Get<ShopItemViewCard>()!.index) = (new(Width, Height), 3);
        node.Get<ShopItemViewCard>()!.Init(SampleProducts.Cards[2]);
    }
}

/// <summary>A coin booster.</summary>
public class ShopItemViewDeal : ShopItemViewBase
{
    const string Template = "PaymentDialog/deals_item";

    Node greyedOut = null!;
    Label dealDescription = null!;
    Action<int, string, string>? onDealsUpdate;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var view = Build<ShopItemViewDeal>("coin");
        Kit.Icon(view.Look.Picture, "booster", shadow: true).Inside(14, 6, 14, 2);
        view.dealDescription = Kit.Paragraph(view.Node, "", Fonts.Strong, Hue.Ink, Align.Center, "Description").At(146, 26, 128, 76);
        view.dealDescription.Upright = Upright.Middle;
        view.Look.Info.Node.Active = false;
        view.greyedOut = Kit.Piece(view.Node, "GreyedOut", static (c, r) => c.Round(r, 18, Hue.Sea950.A(.55f)), 0, "grey tile").Node;
        return view.Node;
    }

    /// <param name="onDealsUpdate">Told how long the booster lasts, as a number and its unit, and how often it gives coins.</param>
    public static ShopItemViewDeal Create(OrbaltProduct product, Action<string> onProductBuyClick,
        Action<int, string, string>? onDealsUpdate)
    {
        var view = Templates.Build(Template)!.Get<ShopItemViewDeal>()!;
        (view.onProductBuyClick, view.onDealsUpdate) = (onProductBuyClick, onDealsUpdate);
        view.Init(product);
        return view;
    }

    public override void Init(OrbaltProduct product)
    {
        type = product.Type;
        Look.Buy.Interactable = !product.Hidden;
        Look.Buy.Clicked = null;
        if (!product.Hidden) Sell(product);
        Look.Tone = product.ProductImageId + 1;
        Look.More = " ";
        Look.Buy.SetText(product.ProductMetadata?.LocalizedPriceString is { Length: > 0 } price ? price : Text("LB_BUY"));
        Look.Amount = Text("LB_SHOP_COINS", new KeyValuePair("coins", Money(product.TotalAmount)));
        var tick = BaseBoosterShopItemView.Tick(product);
        dealDescription.Text = Text("LB_SHOP_INFO_COINS", new KeyValuePair("tickDuration", tick));
        onDealsUpdate?.Invoke(product.Duration,
            GetDynamicDurationType(product.Duration, product.DurationType.ToString().ToLowerInvariant()), tick);
        greyedOut.Active = product.Hidden;
    }

    static string GetDynamicDurationType(int value, string unit) => BaseBoosterShopItemView.GetDynamicDurationType(value, unit);

    [ViewSample(Template)]
    static void Sample(Node node)
    {
        node.Size = new(Width, Height);
        node.Get<ShopItemViewDeal>()!.Init(SampleProducts.Boosters[1]);
    }
}

/// <summary>Coins for a video.</summary>
static class VideoItem
{
    public const string Template = "PaymentDialog/VideoItem";

    [ViewTemplate(Template)]
    static Node Build()
    {
        var node = new Node("VideoItem") { Size = new(ShopItemViewBase.Width, ShopItemViewBase.Height) };
        var look = Kit.OfferTile(node).Inside();
        Kit.Art(look.Picture, "telescope").Inside(0, 4, 0, 2);
        look.Tone = 0;
        look.More = " ";
        var words = Kit.Paragraph(node, "", Fonts.Heading.At(18), Hue.Ink, Align.Center, "Words").At(144, 22, 134, 76);
        words.Upright = Upright.Middle;
        words.Localize("LB_FREE_COINS_DIALOG_TITLE");
        look.Info.Node.Active = false;
        var video = node.Add<AdvertisementVideoButtonMobileView>();
        (video.videoBtn, video.videoCoinsLbl) = (look.Buy, look.Sum);
        return node;
    }

    [ViewSample(Template)]
    static void Sample(Node node)
    {
        var video = node.Get<AdvertisementVideoButtonMobileView>()!;
        video.videoCoinsLbl!.Text = "50";
        video.videoBtn.SetText(Text(video.Words));
    }
}

/// <summary>What members have that others haven't.</summary>
public class AdvantageItemView : Component
{
    const string Template = "PaymentDialog/AdvantageItem";
    Label text = null!;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var node = new Node("Advantage") { Size = new(400, 25) };
        var view = node.Add<AdvantageItemView>();
        Kit.Icon(node, "star").At(4, 2, 20, 20);
        view.text = Kit.Text(node, "", Fonts.Strong, Hue.Ink, Align.Left).Inside(32);
        return node;
    }

    /// <param name="enabled">Numbers of texts, from 1 on; others are passed over.</param>
    public static void AddAdvantages(IReadOnlyList<int> enabled, IReadOnlyList<string> texts, Node parent)
    {
        foreach (var number in enabled.Where(n => n >= 1 && n <= texts.Count))
            Templates.Build(Template, parent)!.Get<AdvantageItemView>()!.text.Text = texts[number - 1];
    }

    [ViewSample(Template)]
    static void Sample(Node node)
    {
        Kit.Paper(node).Inside(-12, -12, -12, -12).Index = 0;
        node.Get<AdvantageItemView>()!.text.Text = Text("LB_VIP_ADVANTAGE_1");
    }
}
