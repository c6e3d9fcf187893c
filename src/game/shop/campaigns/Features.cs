using Orb.Framework.Core.Timers;

namespace Orb.Bingo.Campaigns;

/// <summary>Something that the operator celebrates for a time.</summary>
public class Campaign
{
    long _startTime, _remainingTime;

    public int Id { get; init; }

    /// <summary>In Unix seconds.</summary>
    public long EndDate { get; init; }

    static long Now => Epoch.Device.GetUtcNow().ToUnixTimeMilliseconds();

    /// <summary>Seconds; runs down to 0 from what it was set to.</summary>
    public int TimeLeft
    {
        get => (int)Math.Max(0, Math.Ceiling((_remainingTime * 1000 + _startTime - Now) / 1000d));
        set => (_startTime, _remainingTime) = (Now, value);
    }

    public override string ToString() => $"id: {Id}, timeLeft: {TimeSpan.FromSeconds(TimeLeft)}, endDate: {EndDate}";
}

public enum FeatureType { Banner = 0, LiveBingo = 1, Overlay = 2, Sales = 3, ShopBanner = 4 }

/// <summary>What a campaign brings along.</summary>
public abstract class Feature
{
    public int CampaignId { get; init; }
    public abstract FeatureType Type { get; }
    public override string ToString() => $"campaignId: {CampaignId}, type: {Type}";
}

public class SaleFeature : Feature
{
    public override FeatureType Type => FeatureType.Sales;
    public SaleFeatureType SaleType { get; init; }
    public bool IsActive { get; init; }
    public string Bonus { get; init; } = "";
    public override string ToString() => $"{base.ToString()}, saleType: {SaleType}, isActive: {IsActive}, bonus: {Bonus}";
}

/// <summary>How often an overlay comes up by itself.</summary>
public enum FrequencyType { Debug = 0, Daily = 1, OncePerCampaign = 2, LiveBingo = 3, OnLogin = 4 }

/// <summary>A picture over the whole screen, with one button.</summary>
public class OverlayFeature : Feature
{
    public override FeatureType Type => FeatureType.Overlay;
    public string OverlayName { get; init; } = "";
    public string OverlayImage { get; init; } = "";

    /// <summary>In Unix seconds.</summary>
    public int EndDate { get; init; }
    public int TimeLeft { get; init; }
    public CampaignsResponse.CallToAction? CallToAction { get; init; }
    public FrequencyType ShowFrequency { get; init; }
    public bool Displayed { get; set; }

    /// <summary>The player has his card for the live game already.</summary>
    public bool HasClaimedCard { get; init; }

    public override string ToString() =>
        $"{base.ToString()}, frequencyType: {ShowFrequency}, overlayName: {OverlayName}, displayed: {Displayed}, hasClaimedCard: {HasClaimedCard}";
}
