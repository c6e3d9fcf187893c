using Orb.Framework.Core.Url;
using Orb.Framework.RateUs.Configs;

// For builds that go into a store; the desktop's own is the one that the game binds.
namespace Orb.Framework.RateUs.Adapters;

public enum LogType { RateUs = 0 }

public enum ReviewError { NoError = 0, Failed = 1, NotAvailable = 2 }

/// <summary>A store's own question for stars, which it shows inside the game.</summary>
public interface IInAppReview
{
    Task<ReviewError> RequestReviewFlow();

    /// <summary>Ends without a word on what the player has answered.</summary>
    Task<ReviewError> LaunchReviewFlow();
}

public class AndroidRateUsAdapter(IUrlHelper urlHelper, RateUsConfig config, RateUsSettings settings)
    : RateUsAdapter(urlHelper, config, settings)
{
    protected override string GetRateUsLink => "market://details?id={0}";
}

public class AmazonRateUsAdapter(IUrlHelper urlHelper, RateUsConfig config, RateUsSettings settings)
    : AndroidRateUsAdapter(urlHelper, config, settings);

public class GooglePlayRateUsAdapter(
    IUrlHelper urlHelper,
    RateUsConfig config,
    RateUsSettings settings,
    IInAppReview _review) : AndroidRateUsAdapter(urlHelper, config, settings)
{
    public override bool IsNativeRateUsPopupAvailable => true;

    public override async void ShowNativeRateUsPopup()
    {
        try
        {
            if (await _review.RequestReviewFlow() is var request and not ReviewError.NoError)
                OrbLog.LogError(LogType.RateUs, "RequestReviewFlow completed with error {0}", request);
            else if (await _review.LaunchReviewFlow() is var launch and not ReviewError.NoError)
                OrbLog.LogError(LogType.RateUs, "LaunchReviewFlow completed with error {0}", launch);
        }
        catch (Exception e) { OrbLog.LogException(e); }
    }
}

/// <summary>The store of Windows asks by itself.</summary>
public class UwpRateUsAdapter(IUrlHelper urlHelper, RateUsConfig config, RateUsSettings settings)
    : RateUsAdapter(urlHelper, config, settings)
{
    public override bool IsNativeRateUsPopupAvailable => true;
    protected override string GetRateUsLink => "ms-windows-store://pdp/?ProductId={0}";
}
