namespace Orb.Bingo.IAP.UWP;

// What the Windows store says of a product, in its own words, so that any JSON reader fills these. A member of type object may be anything.

public class ExtendedJsonData
{
    public List<LocalizedProperty>? LocalizedProperties { get; set; }
    public List<MarketProperty>? MarketProperties { get; set; }
    public string? ProductId { get; set; }
    public Properties? Properties { get; set; }
    public string? ProductKind { get; set; }
    public List<DisplaySkuAvailability>? DisplaySkuAvailabilities { get; set; }
}

public class LocalizedProperty
{
    public string? DeveloperName { get; set; }
    public string? PublisherName { get; set; }
    public object? PublisherWebsiteUri { get; set; }
    public object? SupportUri { get; set; }
    public EligibilityProperties? EligibilityProperties { get; set; }
    public List<Image>? Images { get; set; }
    public List<object>? Videos { get; set; }
    public string? ProductDescription { get; set; }
    public string? ProductTitle { get; set; }
    public List<object>? SearchTitles { get; set; }
    public string? Language { get; set; }
    public string? SkuDescription { get; set; }
    public string? SkuTitle { get; set; }
    public string? SkuButtonTitle { get; set; }
    public List<object>? SkuDisplayRank { get; set; }
    public LegalText? LegalText { get; set; }
}

public class EligibilityProperties
{
    public List<Remediation>? Remediations { get; set; }
    public List<object>? Affirmations { get; set; }
}

public class Remediation
{
    public string? RemediationId { get; set; }
    public string? Description { get; set; }
}

public class Image
{
    public object? BackgroundColor { get; set; }
    public object? Caption { get; set; }
    public object? ForegroundColor { get; set; }
    public int Height { get; set; }
    public string? ImagePurpose { get; set; }
    public string? Uri { get; set; }
    public int Width { get; set; }
}

public class LegalText
{
    public string? Copyright { get; set; }
    public string? CopyrightUri { get; set; }
    public string? PrivacyPolicy { get; set; }
    public string? PrivacyPolicyUri { get; set; }
    public string? Tou { get; set; }
    public string? TouUri { get; set; }
}

public class MarketProperty
{
    public List<RelatedProduct>? RelatedProducts { get; set; }
}

public class RelatedProduct
{
    public string? RelatedProductId { get; set; }
    public string? RelationshipType { get; set; }
}

public class Properties
{
    public object? PackageFamilyName { get; set; }

    /// <summary>By this the game knows the product.</summary>
    public string? InAppOfferToken { get; set; }
    public string? CustomDeveloperData { get; set; }
    public int ConsumableQuantity { get; set; }
    public object? FulfillmentType { get; set; }
    public object? BundledSkus { get; set; }
    public bool IsRepurchasable { get; set; }
    public int SkuDisplayRank { get; set; }
    public bool IsTrial { get; set; }
}

public class DisplaySkuAvailability
{
    public Sku? Sku { get; set; }
    public List<Availability>? Availabilities { get; set; }
}

public class Sku
{
    public List<LocalizedProperty>? LocalizedProperties { get; set; }
    public Properties? Properties { get; set; }
    public string? SkuId { get; set; }
    public object? RecurrencePolicy { get; set; }
    public CollectionData? CollectionData { get; set; }
}

public class Availability
{
    public List<string>? Actions { get; set; }
    public string? AvailabilityId { get; set; }
    public Conditions? Conditions { get; set; }
    public OrderManagementData? OrderManagementData { get; set; }
    public int DisplayRank { get; set; }
    public bool RemediationRequired { get; set; }
}

public class Conditions
{
    public DateTime EndDate { get; set; }
}

public class OrderManagementData
{
    public Price? Price { get; set; }
}

public class Price
{
    public string? CurrencyCode { get; set; }
    public double ListPrice { get; set; }
    public double MSRP { get; set; }
}

/// <summary>What the player owns of it.</summary>
public class CollectionData
{
    public DateTime acquiredDate { get; set; }
    public bool autoRenew { get; set; }
    public List<object>? additionalIds { get; set; }
    public string? devOfferId { get; set; }
    public List<object>? effectiveBeneficiaries { get; set; }
    public DateTime endDate { get; set; }
    public List<object>? externalReferences { get; set; }
    public List<object>? fulfillmentData { get; set; }
    public string? inAppOfferToken { get; set; }
    public bool isCacheable { get; set; }
    public string? itemId { get; set; }
    public string? localTicketReference { get; set; }
    public DateTime modifiedDate { get; set; }
    public List<object>? musicTracksInfo { get; set; }
    public string? orderId { get; set; }
    public string? orderLineItemId { get; set; }
    public string? ownershipType { get; set; }
    public string? productFamily { get; set; }
    public string? productId { get; set; }
    public string? productKind { get; set; }
    public string? purchasedCountry { get; set; }
    public uint quantity { get; set; }
    public string? skuId { get; set; }
    public string? skuType { get; set; }
    public string? sharingSource { get; set; }
    public DateTime startDate { get; set; }
    public string? status { get; set; }
    public List<object>? tags { get; set; }
    public string? transactionId { get; set; }
}
