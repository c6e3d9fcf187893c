using Orb.Bingo.Campaigns;
using Orb.Common.CallToAction;

namespace Orb.Common.Banners;

/// <summary>A campaign's picture in the lobby that leads somewhere.</summary>
public class BannerFeature : Feature
{
    public override FeatureType Type => FeatureType.Banner;
    public int Position { get; init; }

    /// <summary>An address, or the name of a picture that the game has.</summary>
    public string BannerImage { get; init; } = "";
    public CampaignsResponse.CallToAction? CallToAction { get; init; }
    public override string ToString() => $"{base.ToString()}, position: {Position}, image: {BannerImage}";
}

/// <param name="Position">Lower ones come first.</param>
/// <param name="Img">An address, or the name of a picture that the game has.</param>
public record BannerModel(int Position, string Img, ButtonAction? ButtonAction, bool IsAnimated)
{
    /// <summary>It leads to coins for money.</summary>
    public bool IsDeposit => ButtonAction?.openShop == "coins";
    public bool IsCollection => ButtonAction is { openCollection: not null } or { openCollectionTab: not null };

    /// <summary>It leads to rooms of a mode that only the phone's lobby has.</summary>
    public bool IsMode => ButtonAction is { openCarousel: not null };
}

/// <summary>What the lobby advertises.</summary>
public interface IBannersManager
{
    event Action? OnBannersUpdated;
    IReadOnlyList<BannerModel> AllowedBannerModels { get; }

    /// <summary>Makes the banners, perhaps later: their pictures may have to be fetched.</summary>
    void Create(IReadOnlyList<BannerModel> models, Action<List<BannerController>> callback);
}
