using Orb.Bingo.Room;
using Orb.Common.Build;
using Orb.Common.CallToAction;
using Orb.Common.CurrentUser;
using Orb.Framework.Core.Timers;
using Orb.Framework.HttpClient.Rest;
using Orb.Framework.HttpClient.Signals;
using Orb.Framework.Localization.Core;
using Map = System.Collections.Generic.Dictionary<string, string?>;

namespace Orb.Bingo.Campaigns;

/// <summary>The campaigns that run for this player, as the operator's web service words them.</summary>
public class CampaignsResponse
{
    public CampaignDTO[]? campaigns;

    /// <summary>What the game's own coins are called among the sales.</summary>
    public string? defaultGameCurrency;

    public class CampaignDTO
    {
        public int id;

        /// <summary>Seconds.</summary>
        public int timeLeft;

        /// <summary>In Unix seconds.</summary>
        public int endDate;
        public Features? features;
    }

    public class Features
    {
        public Overlay[]? ingameoverlay;
        public Banner[]? ingamebanner;
        public LiveBingo? livebingo;
        public Shop? shop;
        public Dictionary<string, Sale>? sales;
    }

    public class Sale
    {
        public string? bonusAmount;
        public bool isSaleActive;
    }

    public class Overlay
    {
        public string? overlayName, overlayImage, showFrequency;
        public bool hasClaimedCard;
        public CallToAction? callToAction;
    }

    public class Banner
    {
        public string? position, image;
        public CallToAction? callToAction;
    }

    public class LiveBingo
    {
        public int secondsToStart;
        public CallToAction? callToAction;
    }

    public class Shop
    {
        public ShopBanner[]? banner;
    }

    public class ShopBanner
    {
        public string? imageURL, name, imagesetName;
        public bool showTimer;

        /// <summary>From this many seconds on the countdown is urgent.</summary>
        public int urgentTime;
        public CallToAction? callToAction;
    }

    /// <summary>A button in the operator's content.</summary>
    public class CallToAction
    {
        public string? buttonType, buttonText;
        public ButtonAction? buttonAction;
    }
}

public class CampaignsRequest : HttpRequestSignal;

/// <summary>What became of an overlay.</summary>
public enum TrackingLogType { Queue = 0, Trigger = 1, Decline = 2, Accept = 3 }

public class CampaignsTrackingLogRequest : HttpRequestSignal
{
    public string Prefix { get; set; } = "";
    public TrackingLogType EventName { get; set; }
    public int CampaignId { get; set; }

    public override void Clear() => (Prefix, EventName, CampaignId) = ("", TrackingLogType.Queue, 0);
}

public class CampaignsProxy : AccessTokenProxy
{
    [Inject] readonly ICurrentUserManager _currentUserManager = null!;
    [Inject] readonly IBingoRoomManager _roomsManager = null!;
    [Inject] readonly ILocalizationManager _localizationManager = null!;

    public Action<CampaignsResponse>? OnCampaignsRequestSucceed;

    protected override void OnInitialize()
    {
        SignalSubscriber.Subscribe<CampaignsRequest>(Fetch);
        SignalSubscriber.Subscribe<CampaignsTrackingLogRequest>(Report);
    }

    void Fetch(CampaignsRequest request)
    {
        var player = _currentUserManager.Id;
        var parameters = new Map
        {
            ["clientVersion"] = BuildConfig.ReleaseInfo, ["port"] = _roomsManager.CurrentPort.ToString(),
            ["gameId"] = Protocol.GAME_ID_BINGO.ToString(),
            ["lang"] = _localizationManager.CurrentCulture?.TwoLetterISOLanguageName,
        };
        // An answer for somebody who has signed out meanwhile is nobody's.
        GetRequestWithToken<CampaignsResponse>($"users/{player}/campaigns", parameters, null, answer =>
        {
            if (player == _currentUserManager.Id) OnCampaignsRequestSucceed?.Invoke(answer);
        }, LogError);
    }

    void Report(CampaignsTrackingLogRequest request)
    {
        var parameters = new Map
        {
            ["campaignid"] = request.CampaignId.ToString(), ["eventname"] = request.EventName.ToString(), ["prefix"] = request.Prefix,
            ["logtime"] = Epoch.Device.GetUtcNow().ToUnixTimeSeconds().ToString(),
        };
        PostRequestWithToken($"users/{_currentUserManager.Id}/campaignstrackinglog", parameters, null, null, LogError);
    }

    static void LogError(IErrorInfo error) => OrbLog.LogError(LogType.Campaigns, "{0}", error);
}
