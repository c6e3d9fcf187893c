using Orb.Framework.Core.Signals;

namespace Orb.Framework.Advertising;

/// <summary>What the program needs of a network that shows adverts. Whoever works with another one implements this, too.</summary>
public interface IAdNetwork
{
    event Action? VideoOpened, VideoClosed, InterstitialReady, InterstitialOpened, InterstitialShown, InterstitialClicked,
        InterstitialClosed;
    event Action<bool>? VideoAvailabilityChanged;

    /// <summary>With the placement.</summary>
    event Action<string>? VideoRewarded;

    /// <summary>With a description and a code.</summary>
    event Action<string, int>? VideoShowFailed, InterstitialLoadFailed, InterstitialShowFailed;

    bool IsVideoReady(string placement);
    bool IsInterstitialReady(string placement);

    /// <summary>Once for each player who signs in.</summary>
    void Init(string userId);
    void LoadInterstitial();
    void ShowVideo(string placement);
    void ShowInterstitial(string placement);
}

/// <summary>Turns what a network says into signals of the game.</summary>
public class AdvertisingAdapter(IAdNetwork network, ISignalSender signals) : IDisposable
{
    Action<AdvertisingResult>? CachedResultCallback;

    /// <param name="userId">As the network knows the player.</param>
    public void Init(string userId)
    {
        network.VideoOpened += signals.SendEmpty<RewardedVideoAdOpenedSignal>;
        network.VideoClosed += OnVideoClosed;
        network.VideoAvailabilityChanged += OnAvailability;
        network.VideoRewarded += OnRewarded;
        network.VideoShowFailed += OnVideoFailed;
        network.InterstitialReady += signals.SendEmpty<InterstitialAdReadySignal>;
        network.InterstitialOpened += signals.SendEmpty<InterstitialAdOpenedSignal>;
        network.InterstitialShown += signals.SendEmpty<InterstitialAdShowSucceededSignal>;
        network.InterstitialClicked += signals.SendEmpty<InterstitialAdClickedSignal>;
        network.InterstitialClosed += OnInterstitialClosed;
        network.InterstitialLoadFailed += OnLoadFailed;
        network.InterstitialShowFailed += OnShowFailed;
        network.Init(userId);
        LoadInterstitial();
    }

    public void Dispose()
    {
        network.VideoOpened -= signals.SendEmpty<RewardedVideoAdOpenedSignal>;
        network.VideoClosed -= OnVideoClosed;
        network.VideoAvailabilityChanged -= OnAvailability;
        network.VideoRewarded -= OnRewarded;
        network.VideoShowFailed -= OnVideoFailed;
        network.InterstitialReady -= signals.SendEmpty<InterstitialAdReadySignal>;
        network.InterstitialOpened -= signals.SendEmpty<InterstitialAdOpenedSignal>;
        network.InterstitialShown -= signals.SendEmpty<InterstitialAdShowSucceededSignal>;
        network.InterstitialClicked -= signals.SendEmpty<InterstitialAdClickedSignal>;
        network.InterstitialClosed -= OnInterstitialClosed;
        network.InterstitialLoadFailed -= OnLoadFailed;
        network.InterstitialShowFailed -= OnShowFailed;
    }

    public bool IsAvailable(AdvertisingType type, string placement) => type == AdvertisingType.Interstitial
        ? network.IsInterstitialReady(placement)
        : network.IsVideoReady(placement);
    public void LoadInterstitial()
    {
        if (!network.IsInterstitialReady("")) network.LoadInterstitial();
    }

    public void Show(AdvertisingType type, string placement, Action<AdvertisingResult>? callback)
    {
        CachedResultCallback = callback;
        if (type == AdvertisingType.Interstitial) network.ShowInterstitial(placement);
        else
        {
            network.ShowVideo(placement);
            signals.SendEmpty<RewardedVideoClickedSignal>();
        }
    }

    void Tell(AdvertisingResult result)
    {
        var callback = CachedResultCallback;
        CachedResultCallback = null;
        callback?.Invoke(result);
    }

    void OnVideoClosed()
    {
        signals.SendEmpty<RewardedVideoAdClosedSignal>();
        Tell(new(AdvertisingType.RewardedVideo, true));
    }

    void OnAvailability(bool available)
    {
        var signal = signals.GetSignal<VideoAvailabilityChangedSignal>();
        signal.IsAvailable = available;
        signals.Send(signal);
    }

    void OnRewarded(string placement)
    {
        var signal = signals.GetSignal<RewardedVideoAdRewardedInternalSignal>();
        signal.PlacementName = placement;
        signals.Send(signal);
    }

    void OnVideoFailed(string description, int code)
    {
        Fail<RewardedVideoShowFailSignal>(description, code);
        Tell(new(AdvertisingType.RewardedVideo, false, $"{code}:{description}"));
    }

    void OnInterstitialClosed()
    {
        signals.SendEmpty<InterstitialAdClosedSignal>();
        Tell(new(AdvertisingType.Interstitial, true));
        LoadInterstitial();
    }

    void OnLoadFailed(string description, int code)
    {
        Fail<InterstitialAdLoadFailedSignal>(description, code);
        Tell(new(AdvertisingType.Interstitial, false, $"{code}:{description}"));
    }

    void OnShowFailed(string description, int code)
    {
        Fail<InterstitialAdShowFailedSignal>(description, code);
        Tell(new(AdvertisingType.Interstitial, false, $"{code}:{description}"));
        LoadInterstitial();
    }

    void Fail<T>(string description, int code) where T : ErrorSignal
    {
        var signal = signals.GetSignal<T>();
        (signal.ErrorDescription, signal.ErrorCode) = (description, code);
        signals.Send(signal);
    }
}
