using Orb.Bingo.Timer;
using Orb.Common.Util;
using Orb.Framework.Advertising;
using Orb.Framework.Core.Signals;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;

namespace Orb.Bingo.Advertisement.Mobile;

/// <summary>Makes a button offer a video: it says what one gets, or how long it takes until the next one.</summary>
public class AdvertisementVideoButtonMobileView : Component
{
    const string Unknown = "--:--";

    IAdvertisementManager _advertisementManager = null!;
    IAdvertisingManager _advertisingManager = null!;
    ISignalSubscriber _signals = null!;
    bool listens;

    public Button videoBtn = null!;

    /// <summary>What it pays, if that isn't said elsewhere.</summary>
    public IText? videoCoinsLbl;

    /// <summary>On what the amount stands.</summary>
    public Node? coinsPlate;

    /// <summary>The key of what the button says while there is a video.</summary>
    public string Words { get; set; } = "LB_WATCH_AD";
    public PlacementName PlacementName { get; private set; } = PlacementName.None;

    string Place => PlacementName.ToString();

    public void Init(PlacementName placement)
    {
        PlacementName = placement;
        // Alone, in the gallery, there is nobody to ask.
        if (Container.Root?.TryResolve<IAdvertisingManager>() is not { } advertising) return;
        (_advertisingManager, _advertisementManager, _signals) = (advertising, Container.Root.Resolve<IAdvertisementManager>(),
            Container.Root.Resolve<ISignalSubscriber>());
        Node.Active = _advertisementManager.Enabled;
        if (!_advertisementManager.Enabled || listens) return;
        listens = true;
        _signals.Subscribe<RewardedVideoAdAvailableSignal>(OnAvailable);
        _signals.Subscribe<AdTimerTickSignal>(OnTick);
        videoBtn.Clicked += () => _advertisementManager.ShowRewardedVideo(PlacementName);
        Show(_advertisingManager.IsAdAvailable(AdvertisingType.RewardedVideo, Place),
            _advertisingManager.Rewards.GetValueOrDefault(Place)?.Rewards);
    }

    protected override void OnDestroy()
    {
        if (!listens) return;
        _signals.Unsubscribe<RewardedVideoAdAvailableSignal>(OnAvailable);
        _signals.Unsubscribe<AdTimerTickSignal>(OnTick);
    }

    void OnAvailable(RewardedVideoAdAvailableSignal signal)
    {
        if (signal.PlacementName == Place) Show(signal.IsAvailable, signal.Rewards);
    }
    void OnTick(AdTimerTickSignal signal)
    {
        if (signal.PlacementName == Place) SetText(signal.TimeLeft.ConvertToNotatedTime(), false);
    }

    void Show(bool available, IReadOnlyList<RewardData>? rewards)
    {
        if (coinsPlate != null) coinsPlate.Active = available;
        videoCoinsLbl.SetTextSafe(available && rewards != null ? rewards.Sum(r => r.RewardValue).ToString() : "");
        SetText(available ? LocalizationManager.Instance.GetTextValue(Words) : Unknown, available);
    }

    void SetText(string text, bool enabled)
    {
        videoBtn.SetText(text);
        videoBtn.Interactable = enabled;
    }
}
