using System.Collections;
using Orb.Bingo.Javascript.Request;
using Orb.Framework.Advertising;
using Orb.Framework.Core.Signals;

namespace Orb.Bingo.Advertisement.Web;

public interface IAdvertisementManagerWeb : IAdvertisementManager
{
    /// <summary>Nothing is known any more of where there are videos.</summary>
    void ClearSessionValues();
}

/// <summary>The hosting page plays the videos, and is asked now and then whether it has any.</summary>
public class AdvertisementManagerWeb(
    ISignalSender _signalSender,
    IJavascriptRequestManager _javascriptRequestManager,
    AdvertisementConfig _advertisementConfig) : IAdvertisementManagerWeb, IDisposable
{
    /// <summary>Seconds between two questions.</summary>
    const int VideoUpdateTimeSec = 120;

    /// <summary>Coins.</summary>
    const int Reward = 30;

    static readonly PlacementName[] places = [PlacementName.SHOP, PlacementName.START_SCREEN, PlacementName.ROOM_LIST];

    readonly Dictionary<PlacementName, bool> ready = [];
    Routine? asking;

    public IReadOnlyDictionary<PlacementName, bool> RewardedVideoReady => ready;
    public bool Enabled => _advertisementConfig.EnableVideoAds;

    /// <summary>The page has its own.</summary>
    public string? AdvertisementId => null;

    public void InitAdvertisement() { }

    public void Init()
    {
        ClearSessionValues();
        asking?.Stop();
        asking = Routines.Run(AskAgainAndAgain());
    }

    public void Dispose() => asking?.Stop();

    IEnumerator AskAgainAndAgain()
    {
        while (Enabled)
        {
            RewardedVideoRequest();
            yield return Wait.Seconds(VideoUpdateTimeSec);
        }
    }

    public void RewardedVideoRequest()
    {
        OrbLog.Log(LogType.Advertisement, "Video request");
        _javascriptRequestManager.CallJsFunction("Orb.getModule('User/Reward').isAvailable('video', "
            + $"{{placementID: [{string.Join(", ", places.Select(p => (int)p))}], flashCallbackEventName: 'setVideoAdEnabled'}});");
    }

    public void ShowRewardedVideo(PlacementName placement)
    {
        OrbLog.Log(LogType.Advertisement, LogLevel.Info, "Show rewarded video");
        _signalSender.SendEmpty<RewardedVideoClickedSignal>();
        ClearSessionValues();
        _javascriptRequestManager.CallJsFunction($"Orb.VideoController.show({{placementID: {(int)placement}}});");
    }

    public void ClearSessionValues()
    {
        foreach (var place in places) ready[place] = false;
    }

    public void UpdateVideo(IReadOnlyDictionary<string, object?> data)
    {
        var placement = PlacementName.None;
        if (data.TryGetValue("placementID", out var place)) _ = Enum.TryParse(place?.ToString(), out placement);
        if (placement == PlacementName.None)
        {
            ClearSessionValues();
            return;
        }
        var available = data.GetValueOrDefault("enabled")?.ToString()?.ToLowerInvariant() is "true" or "1" or "yes";
        ready[placement] = available;
        var signal = _signalSender.GetSignal<RewardedVideoAdAvailableSignal>();
        (signal.PlacementName, signal.IsAvailable, signal.Rewards) = (placement.ToString(), available, [new RewardData("", Reward)]);
        _signalSender.Send(signal);
    }
}
