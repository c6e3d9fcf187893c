using Orb.Common.Missions;
using Orb.Framework.Core.Signals.Domain;

namespace Orb.Common.GlobalEvent;

public enum LogType { GlobalEvent = 0 }

/// <summary>
/// The event that all players take part in: for some days everybody collects points on a road of islands, each of which
/// has a reward. <see cref="IMissionsListener.CurrentMission"/> is the player's road.
/// </summary>
public interface IGlobalEventManager : IMissionsListener
{
    /// <summary>More islands are reached: how many by now.</summary>
    event Action<int, MissionController>? OnGlobalEventRewardReceived;

    /// <summary>There are more points: how many more.</summary>
    event Action<float>? OnGlobalEventPointReceived;

    /// <summary>The event may have been switched on or off, or looks different.</summary>
    Action? OnChangeEventStatus { get; set; }

    /// <summary>The mission of the island whose reward the player has now.</summary>
    Action<long>? OnRewardClaimed { get; set; }

    /// <summary>The road is done.</summary>
    Action? OnLastRewardClaimed { get; set; }

    /// <summary>Seconds.</summary>
    Action<int>? OnTimerChange { get; set; }
    Action? OnTimerEnd { get; set; }

    bool Enabled { get; }
    int MissionsCount { get; }
    GlobalEventResourceManager? GlobalEventFactory { get; }

    /// <summary>The player's points.</summary>
    float AllProgressValue { get; }
    int ReadyToClaimedMissionsCount { get; }
    bool IsAllSubmissionsClaimed { get; }

    /// <summary>Whether a window at the end of the round tells that this many islands are reached, or has told it.</summary>
    bool ShowsReward(int islands);

    /// <summary>Asks the server for a reward.</summary>
    void ClaimReward(long rewardLogId);

    /// <summary>How many points it takes from the beginning of the road to the end of this mission.</summary>
    long GetTotalMissionTargetValue(MissionController mission);

    /// <summary>The reward of the whole road is there for whoever has all others.</summary>
    void TryToClaimMainMissionReward();

    /// <summary>The player goes on to the road of the next rank.</summary>
    void RankUpdated();
    void OpenEventScreen();
}

/// <summary>The event's screen is open. A board makes way for it.</summary>
public class GlobalEventOpenedSignal : Signal;
