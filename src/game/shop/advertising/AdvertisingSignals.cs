using Orb.Bingo.Logger.Network;
using Orb.Framework.Core.Signals.Domain;

namespace Orb.Framework.Advertising;

public enum AdvertisingType { RewardedVideo = 0, Interstitial = 1 }

/// <summary>How an advert ended, for whoever wants to know.</summary>
public record AdvertisingResult(AdvertisingType AdvertisingType, bool IsSuccess, string? Description = null);

public record RewardData(string RewardType, int RewardValue);

/// <summary>What the operator pays for a video at one place: now, or when the time is over.</summary>
public class PlacementData
{
    public Core.Timers.IntervalTimer.IIntervalTimer<string>? Timer { get; set; }
    public IReadOnlyList<RewardData> Rewards { get; init; } = [];
}

/// <summary>There is a video now, or none for a while.</summary>
public class RewardedVideoAdAvailableSignal : Signal
{
    public string PlacementName { get; set; } = "";
    public bool IsAvailable { get; set; }
    public IReadOnlyList<RewardData>? Rewards { get; set; }
    public override void Clear() => (PlacementName, IsAvailable, Rewards) = ("", false, null);
}

/// <summary>Comes with each second until the next video. The log would have no room for anything else.</summary>
public class AdTimerTickSignal : Signal, IEmptyLogSignal
{
    public string PlacementName { get; set; } = "";
    public long TimeLeft { get; set; }
}

/// <summary>The player has watched a video to its end.</summary>
public class RewardedVideoAdRewardedSignal : Signal
{
    public string PlacementName { get; set; } = "";
    public IReadOnlyList<RewardData> Rewards { get; set; } = [];
}

// What the network tells.
public class RewardedVideoAdRewardedInternalSignal : Signal
{
    public string PlacementName { get; set; } = "";
}

public class RewardedVideoAdOpenedSignal : Signal;

public class RewardedVideoAdClosedSignal : Signal;

public class RewardedVideoClickedSignal : Signal;

public class VideoAvailabilityChangedSignal : Signal
{
    public bool IsAvailable { get; set; }
    public override void Clear() => IsAvailable = false;
}

public abstract class ErrorSignal : Signal
{
    public string ErrorDescription { get; set; } = "";
    public int ErrorCode { get; set; }
}

public class RewardedVideoShowFailSignal : ErrorSignal;

public class InterstitialAdLoadFailedSignal : ErrorSignal;

public class InterstitialAdShowFailedSignal : ErrorSignal;

public class InterstitialAdReadySignal : Signal;

public class InterstitialAdOpenedSignal : Signal;

public class InterstitialAdClickedSignal : Signal;

public class InterstitialAdShowSucceededSignal : Signal;

public class InterstitialAdClosedSignal : Signal;

public class RegisterRestrictedAdsHandlerSignal : Signal
{
    public IRestrictionHandler? Handler { get; set; }
    public override void Clear() => Handler = null;
}

/// <summary>A moment at which an advert may come, if the handler of this name agrees.</summary>
public class ShowRestrictedInterstitialSignal : Signal
{
    public string RestrictionHandlerName { get; set; } = "";
    public Dictionary<string, string> Parameters { get; } = [];

    public override void Clear()
    {
        RestrictionHandlerName = "";
        Parameters.Clear();
    }
}
