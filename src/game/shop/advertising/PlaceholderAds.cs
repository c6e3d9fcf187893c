using Orb.Framework.HttpClient.Rest;
using Orb.Framework.WindowSystem;

namespace Orb.Framework.Advertising;

/// <summary>
/// Stands in for an advertising network: in the place of each advert comes a card that says so. Who watches a video to its end is paid
/// by the game's own server, which gives out a ticket at the beginning and takes it once, not too early.
/// </summary>
public class PlaceholderAds(IWindowManager windows, PlaceholderAdsProxy proxy) : IAdNetwork
{
    const int InterstitialSeconds = 5;

    bool busy;

    public event Action? VideoOpened, VideoClosed, InterstitialReady, InterstitialOpened, InterstitialShown, InterstitialClosed;
    public event Action<bool>? VideoAvailabilityChanged;
    public event Action<string>? VideoRewarded;
    public event Action<string, int>? VideoShowFailed, InterstitialShowFailed;

    // A card can't be clicked, and there is nothing to load.
    public event Action? InterstitialClicked { add { } remove { } }
    public event Action<string, int>? InterstitialLoadFailed { add { } remove { } }

    public bool IsVideoReady(string placement) => !busy;
    public bool IsInterstitialReady(string placement) => !busy;
    public void Init(string userId) => VideoAvailabilityChanged?.Invoke(!busy);
    public void LoadInterstitial() => InterstitialReady?.Invoke();

    void Turn(bool on)
    {
        busy = on;
        VideoAvailabilityChanged?.Invoke(!on);
    }

    public void ShowVideo(string placement)
    {
        Turn(true);
        proxy.Begin(placement, video =>
        {
            if (video?.ticket == null || Open(video.seconds, coins: true) is not { } card)
            {
                VideoShowFailed?.Invoke("There is no video at present", 0);
                Turn(false);
                return;
            }
            VideoOpened?.Invoke();
            card.Watched += () => proxy.End(video.ticket, paid =>
            {
                card.Tell(paid);
                if (paid) VideoRewarded?.Invoke(placement);
            });
            card.Gone += () =>
            {
                VideoClosed?.Invoke();
                Turn(false);
            };
        });
    }

    public void ShowInterstitial(string placement)
    {
        if (Open(InterstitialSeconds, coins: false) is not { } card)
        {
            InterstitialShowFailed?.Invoke("There is no place for an advert", 0);
            return;
        }
        busy = true;
        InterstitialOpened?.Invoke();
        InterstitialShown?.Invoke();
        card.Gone += () =>
        {
            busy = false;
            InterstitialClosed?.Invoke();
        };
    }

    WindowPlaceholderAdController? Open(int seconds, bool coins)
        => windows.Open<WindowPlaceholderAdController>(new WindowPlaceholderAdParameters { Seconds = seconds, Coins = coins });
}

/// <summary>Talks to the server that pays for watched cards.</summary>
public class PlaceholderAdsProxy : AccessTokenProxy
{
    public class Video
    {
        public string? ticket;
        public int seconds;
    }

    class Paid
    {
        public bool result { get; set; }
    }

    /// <param name="answer">Null when there is no video.</param>
    public void Begin(string placement, Action<Video?> answer) =>
        PostRequestWithToken<Video>($"users/{WebAuthInfo.UserId}/rewards/video/tickets",
            new Dictionary<string, string?> { ["placementID"] = placement }, null, answer, _ => answer(null));

    public void End(string ticket, Action<bool> answer) =>
        PostRequestWithToken<Paid>($"users/{WebAuthInfo.UserId}/rewards/video/watched",
            new Dictionary<string, string?> { ["ticket"] = ticket }, null, a => answer(a.result), _ => answer(false));
}
