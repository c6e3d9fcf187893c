using System.Globalization;
using System.Text.Json.Serialization;
using Orb.Framework.Core.Signals;
using Orb.Framework.RemoteConfig.Core;

namespace Orb.Framework.Advertising;

/// <summary>The operator's rules for adverts between two moments of play, by the price of a card in whole coins.</summary>
public class InterstitialToken
{
    [JsonPropertyName("hooks")] public Hook[]? Hooks { get; set; }

    public class Hook
    {
        [JsonPropertyName("placementID")] public string? PlacementId { get; set; }
        [JsonPropertyName("room_stake")] public int RoomStake { get; set; }
        [JsonPropertyName("triggers")] public Trigger[]? Triggers { get; set; }
    }

    /// <summary>After the first <see cref="Offset"/> moments of a kind, an advert comes at every <see cref="Step"/>th.</summary>
    public class Trigger
    {
        [JsonPropertyName("eventType")] public string? EventType { get; set; }
        [JsonPropertyName("step")] public int Step { get; set; }
        [JsonPropertyName("offset")] public int Offset { get; set; }
    }
}

public class RemoteConfigRestrictionHandler(IRemoteConfigManager remoteConfig, ISignalSender signals) : IRestrictionHandler, IInitializable
{
    public const string InterstitialConfigKey = "interstitial_config", StakeKey = "STAKE", EventTypeKey = "EVENT_TYPE_KEY";

    readonly Dictionary<string, int> stepCounters = [];
    InterstitialToken? token;

    public void Initialize()
    {
        var signal = signals.GetSignal<RegisterRestrictedAdsHandlerSignal>();
        signal.Handler = this;
        signals.Send(signal);
    }

    public string GetInterstitialPlacementId(IReadOnlyDictionary<string, string> parameters, bool affectStepCounter)
    {
        var stake = !parameters.TryGetValue(StakeKey, out var text) ? -1 :
            long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) ? number : 0;
        return Find(stake, parameters.GetValueOrDefault(EventTypeKey) ?? "", affectStepCounter);
    }

    public bool IsAdsShownNextTime(long stake, string eventType) => Find(stake, eventType, counts: false) != "";

    string Find(long stake, string kind, bool counts)
    {
        if (token == null && !remoteConfig.Deserialize(InterstitialConfigKey, out token))
        {
            OrbLog.Log(LogType.Advertising, "Couldn't get interstitial token from remote config!");
            return "";
        }
        // Where a table names something twice, the first counts.
        if (token!.Hooks?.FirstOrDefault(h => h?.RoomStake == stake) is not { } hook)
        {
            OrbLog.Log(LogType.Advertising, "Couldn't find matching hook: {0}", stake);
            return "";
        }
        if (hook.Triggers?.FirstOrDefault(t => t?.EventType == kind) is not { } trigger)
        {
            OrbLog.Log(LogType.Advertising, "Couldn't find matching event in hook triggers. event: {0}", kind);
            return "";
        }
        var count = stepCounters.GetValueOrDefault(kind + stake);
        OrbLog.Log(LogType.Advertising, "Current step: {0} trigger step: {1} trigger offset: {2}", count, trigger.Step, trigger.Offset);
        if (counts) stepCounters[kind + stake] = count + 1;
        return count >= trigger.Offset && (trigger.Step == 0 || (count - trigger.Offset) % trigger.Step == 0) ? hook.PlacementId ?? "" : "";
    }
}
