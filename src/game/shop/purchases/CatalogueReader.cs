using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using Orb.Bingo.Coins;
using Orb.Framework.Localization.Core;
using Orb.Framework.Purchasing.Core.Products;

namespace Orb.Bingo.IAP;

/// <summary>Turns the operator's catalogue into products. One that can't be read costs no other.</summary>
public class CatalogueReader(ILocalizationManager texts)
{
    const NumberStyles Whole = NumberStyles.Integer;

    /// <summary>Null when the document holds no catalogue.</summary>
    /// <exception cref="XmlException">It isn't well-formed.</exception>
    public (List<OrbaltProduct> Enabled, List<OrbaltProduct> Disabled)? Read(string document)
    {
        using var reader = XmlReader.Create(new StringReader(document.TrimStart('\uFEFF')),
            new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit, XmlResolver = null });
        var root = XDocument.Load(reader).Element("products");
        if (root == null) return null;
        var (enabled, disabled) = (new List<OrbaltProduct>(), new List<OrbaltProduct>());
        foreach (var element in root.Descendants("product"))
            try { Add(Read(element), enabled, disabled); }
            catch (FormatException e)
            {
                OrbLog.LogWarning(LogType.IAP, "Product {0} is passed over: {1}", element.Element("externalId")?.Value, e.Message);
            }
        return (enabled, disabled);
    }

    /// <summary>Packs of cards may share an id, if their cards have other prices.</summary>
    static void Add(OrbaltProduct product, List<OrbaltProduct> enabled, List<OrbaltProduct> disabled)
    {
        var key = product.Type == OrbaltPurchaseType.BingoCards ? $"{product.ProductId}.{product.Stake}" : product.ProductId;
        if (enabled.Exists(p => p.ProductId == key))
        {
            OrbLog.Log(LogType.IAP, "Product with ID {0} exists in product list", key);
            return;
        }
        product.Definition = new ProductDefinition(product.ProductId);
        if (!product.Enabled) OrbLog.LogWarning(LogType.IAP, "Product with id: {0} disabled", product.ProductId);
        (product.Enabled ? enabled : disabled).Add(product);
    }

    OrbaltProduct Read(XElement from)
    {
        var product = new OrbaltProduct();
        ReadKind(product, from);
        product.Enabled = !(Small(from, "disabled") > 0);
        (product.ProductId, product.OriginalPrice, product.DisplayBonus) =
            (Text(from, "externalId") ?? "", Text(from, "originalPrice"), Text(from, "displayBonus"));
        (product.TotalAmount, product.OriginalAmount) = (Large(from, "totalAmount") ?? 0, Large(from, "originalAmount") ?? 0);
        if (from.Element("duration") is { } duration) ReadDuration(product, duration, Text(from, "description"));
        if (Text(from, "imageIdentifier") is { } image) product.SetProductImageIdentifier(image);
        if (product.Type == OrbaltPurchaseType.Coins) product.Text = CoinsExtensions.MoneyToString(product.TotalAmount * 100);
        if (product.Type == OrbaltPurchaseType.SecondaryCurrency) product.Text = (product.TotalAmount * .01).ToString(texts.CurrentCulture);
        return product;
    }

    void ReadKind(OrbaltProduct product, XElement from)
    {
        switch (Text(from, "type"))
        {
            case "playmoney": ReadMoney(product, from, OrbaltPurchaseType.Coins); break;
            case "secondarycurrency": ReadMoney(product, from, OrbaltPurchaseType.SecondaryCurrency); break;
            case "bingo_card":
                product.Type = OrbaltPurchaseType.BingoCards;
                if (Text(from, "stake") != null) product.Stake = Small(from, "stake") ?? throw Unreadable("stake");
                if (Text(from, "includesFreeAmount") != null)
                    product.IncludesFreeAmount = Small(from, "includesFreeAmount") ?? throw Unreadable("includesFreeAmount");
                break;
            case "vip": ReadMembership(product, from, OrbaltPurchaseType.VIP, "LB_VIP_UPPERTEXT", OrbaltProduct.VipImage); break;
            case "svip":
                ReadMembership(product, from, OrbaltPurchaseType.SuperVIP, "LB_SUPERVIP_UPPERTEXT", OrbaltProduct.SuperVipImage); break;
            case "wof_spin":
                (product.Type, product.WheelTypeRaw) = (OrbaltPurchaseType.WheelOfFortune,
                    Text(from, "wheelType") ?? throw Unreadable("wheelType"));
                OrbLog.Log(LogType.IAP, "wof_spin product: WheelTypeRaw - {0}", product.WheelTypeRaw);
                break;
            case "deal":
                product.Type = OrbaltPurchaseType.Deals;
                if (from.Element("tickDuration") is { } tick)
                {
                    product.TickDurationType = Named(tick, product.TickDurationType);
                    product.TickDuration = Small(tick, "value") ?? product.TickDuration;
                }
                product.Hidden = Small(from, "hidden") is not (null or 0);
                break;
        }
    }

    static void ReadMoney(OrbaltProduct product, XElement from, OrbaltPurchaseType type)
    {
        product.Type = type;
        var flag = Text(from, "flag") ?? "";
        (product.BestDeal, product.MostPopular) = (flag.Contains("best_deal"), flag.Contains("popular_choice"));
        foreach (var element in from.Element("bonuses")?.Descendants("bonus") ?? [])
        {
            if (Text(element, "bonusPercentage") == null || Text(element, "bonusAmount") == null || Text(element, "subTotal") == null
                || Text(element, "type") is not { } kind) continue;
            var bonus = new Bonus(Small(element, "bonusPercentage") ?? throw Unreadable("bonusPercentage"),
                Large(element, "bonusAmount") ?? throw Unreadable("bonusAmount"),
                Large(element, "subTotal") ?? throw Unreadable("subTotal"));
            switch (kind)
            {
                case "tier_bonus": product.TierBonus = bonus; break;
                case "vip": product.VipOrSuperVipBonus = bonus; break;
                case "supervip": (product.VipOrSuperVipBonus, product.IsSVipBonus) = (bonus, true); break;
                case "campaign" or "tier_campaign": product.CampaignOrTierCampaignBonus = bonus; break;
            }
        }
    }

    void ReadMembership(OrbaltProduct product, XElement from, OrbaltPurchaseType type, string name, int image)
    {
        (product.Type, product.Text) = (type, texts.GetTextValue(name));
        product.SetProductImageIdentifier(image);
        product.BonusProducts =
        [
            .. (from.Element("bonusProducts")?.Descendants("bonusProduct") ?? []).Select(bonus => new BonusProduct
            {
                Type = Text(bonus, "type") == "playmoney" ? OrbaltPurchaseType.Coins : OrbaltPurchaseType.None,
                TotalAmount = Large(bonus, "totalAmount") ?? throw Unreadable("totalAmount"),
                OriginalAmount = Large(bonus, "originalAmount") ?? throw Unreadable("originalAmount"),
                ImageIdentifier = Text(bonus, "imageIdentifier"),
            })
        ];
    }

    /// <summary>The time stands before the name of what lasts so long.</summary>
    static void ReadDuration(OrbaltProduct product, XElement duration, string? description)
    {
        var text = "";
        if (Text(duration, "type") is { } type)
        {
            text = $"{type} {product.Text}";
            product.DurationType = Named(duration, product.DurationType);
        }
        if (Text(duration, "value") is { } value)
        {
            text = $"{value} {text}";
            product.Duration = Small(duration, "value") ?? product.Duration;
        }
        if (description != null) product.Text = $"{description} {product.Text}";
        else if (text != "") product.Text = text;
    }

    /// <summary>Units of time are written small.</summary>
    static T Named<T>(XElement from, T otherwise) where T : struct, Enum =>
        Text(from, "type") is { } name && Enum.GetNames<T>().FirstOrDefault(n => n.ToLowerInvariant() == name) is { } member
            ? Enum.Parse<T>(member)
            : otherwise;

    static string? Text(XElement from, string name) => from.Element(name)?.Value;
    static int? Small(XElement from, string name)
        => int.TryParse(Text(from, name), Whole, CultureInfo.InvariantCulture, out var value) ? value : null;
    static long? Large(XElement from, string name)
        => long.TryParse(Text(from, name), Whole, CultureInfo.InvariantCulture, out var value) ? value : null;
    static FormatException Unreadable(string name) => new($"{name} can't be read");
}
