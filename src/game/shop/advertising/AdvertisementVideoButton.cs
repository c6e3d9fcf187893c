using Orb.Bingo.Timer;
using Orb.Common.Util;
using Orb.Framework.Advertising;
using Orb.Framework.Core.Signals;

namespace Orb.Bingo.Advertisement;

/// <summary>Makes a button offer a video: it says what the player gets, or how long it takes until the next one.</summary>
public abstract class AdvertisementVideoButtonBaseView : Component
{
    const string Unknown = "--:--";

    IAdvertisementManager _advertisementManager = null!;
    ISignalSubscriber _signals = null!;
    bool _listens;

    public Button videoBtn = null!;

    /// <summary>What it pays, if that isn't said elsewhere.</summary>
    public IText? videoCoinsLbl;

    /// <summary>On what the amount stands.</summary>
    public Node? coinsPlate;

    /// <summary>The key of what the button says while there is a video.</summary>
    public string Words { get; set; } = "LB_WATCH_AD";
    public PlacementName PlacementName { get; private set; } = PlacementName.None;

    protected string Place => PlacementName.ToString();

    public void Init(PlacementName placement)
    {
        PlacementName = placement;
        // Alone, in the gallery, there is nobody to ask.
        if (Container.Root?.TryResolve<IAdvertisementManager>() is not { } manager) return;
        (_advertisementManager, _signals) = (manager, Container.Root.Resolve<ISignalSubscriber>());
        Node.Active = _advertisementManager.Enabled;
        if (!_advertisementManager.Enabled || _listens) return;
        _listens = true;
        _signals.Subscribe<RewardedVideoAdAvailableSignal>(OnAvailable);
        _signals.Subscribe<AdTimerTickSignal>(OnTick);
        videoBtn.Clicked += () => _advertisementManager.ShowRewardedVideo(PlacementName);
        ShowPresent();
    }

    /// <summary>What is known before anybody tells more.</summary>
    protected abstract void ShowPresent();

    protected override void OnDestroy()
    {
        if (!_listens) return;
        _signals.UnsubscribeAll(this);
    }

    void OnAvailable(RewardedVideoAdAvailableSignal signal)
    {
        if (signal.PlacementName == Place) Show(signal.IsAvailable, signal.Rewards);
    }
    void OnTick(AdTimerTickSignal signal)
    {
        if (signal.PlacementName == Place) SetText(signal.TimeLeft.ConvertToNotatedTime(), false);
    }

    protected void Show(bool available, IReadOnlyList<RewardData>? rewards)
    {
        if (coinsPlate != null) coinsPlate.Active = available;
        videoCoinsLbl.SetTextSafe(available && rewards != null ? rewards.Sum(r => r.RewardValue).ToString() : "");
        SetText(available ? Text(Words) : Unknown, available);
    }

    void SetText(string text, bool enabled)
    {
        videoBtn.SetText(text);
        videoBtn.Interactable = enabled;
    }
}

public class AdvertisementVideoButtonMobileView : AdvertisementVideoButtonBaseView
{
    protected override void ShowPresent()
    {
        var advertising = Container.Root!.Resolve<IAdvertisingManager>();
        Show(advertising.IsAdAvailable(AdvertisingType.RewardedVideo, Place), advertising.Rewards.GetValueOrDefault(Place)?.Rewards);
    }
}

/// <summary>A hosting page has to say first that it has a video.</summary>
public class AdvertisementVideoButtonWebView : AdvertisementVideoButtonBaseView
{
    protected override void ShowPresent() => Show(available: false, null);
}
