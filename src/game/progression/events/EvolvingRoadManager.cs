using Orb.Framework.Clearable;
using Rank = com.orbalt.common.nio.cmd.SMissionEvolvingRoadCfg.Rank;

namespace Orb.Common.GlobalEvent;

/// <summary>The ranks of the event: each has a road of its own, and whoever finishes it sails the next one.</summary>
public class SMissionEvolvingRoadCfgSync : Message, IMessageSync
{
    public bool Global;
    public long StartDate, EndDate, CurrentMissionId;

    /// <summary>From the lowest to the highest.</summary>
    public List<Rank>? Ranks;
}

public class SMissionEvolvingRoadCfgHandler()
    : PlatformSyncHandler<SMissionEvolvingRoadCfgSync, SMissionEvolvingRoadCfg>(Protocol.S_MISSION_EVOLVING_ROAD_CFG)
{
    protected override void Fill(SMissionEvolvingRoadCfgSync to, SMissionEvolvingRoadCfg from)
    {
        (to.Global, to.StartDate, to.EndDate) = (from.global, from.startDate, from.endDate);
        (to.CurrentMissionId, to.Ranks) = (from.currentMissionId, from.ranks);
    }
}

public interface IEvolvingRoadManager
{
    /// <summary>The player's rank, when it has changed or the server has confirmed it.</summary>
    event Action<int>? Updated;

    /// <summary>The server has said which ranks there are.</summary>
    bool Enable { get; }
    bool DisplayRank { get; }

    /// <summary>-1 when there is none.</summary>
    int CurrentRank { get; }
    int MaxRank { get; }
    bool IsLastRank { get; }
    bool ThemeAnimationsEnable { get; }
    void UpdateEvolvingRoad(SMissionEvolvingRoadCfgSync message);

    /// <summary>
    /// The player has finished a road. The server only confirms it when the game loads the next time.
    /// </summary>
    void LevelUp();
}

public class EvolvingRoadManager : IEvolvingRoadManager, IClearable
{
    const int None = -1;

    readonly GlobalEventConfig _globalEventConfig;

    public event Action<int>? Updated;

    public EvolvingRoadManager(GlobalEventConfig globalEventConfig, IMessageSubscriber messageSubscriber)
    {
        _globalEventConfig = globalEventConfig;
        messageSubscriber.Subscribe<SMissionEvolvingRoadCfgSync>(UpdateEvolvingRoad);
    }

    public bool Enable { get; private set; }
    public int CurrentRank { get; private set; } = None;
    public int MaxRank { get; private set; } = None;
    public bool IsLastRank => CurrentRank == MaxRank;
    public bool DisplayRank => _globalEventConfig.EnableRoadRankLabel;
    public bool ThemeAnimationsEnable => _globalEventConfig.EnableThemeAnimations;

    public void UpdateEvolvingRoad(SMissionEvolvingRoadCfgSync message)
    {
        if (message.Ranks is not { } ranks)
        {
            OrbLog.LogError(LogType.GlobalEvent, "Ranks is null");
            return;
        }
        var current = ranks.FindLastIndex(r => r.missionId == message.CurrentMissionId);
        if (current >= 0) CurrentRank = current;
        (MaxRank, Enable) = (ranks.Count - 1, true);
        Updated?.Invoke(CurrentRank);
    }

    public void LevelUp()
    {
        if (IsLastRank)
        {
            OrbLog.LogWarning(LogType.GlobalEvent, "LevelUp error. Current rank {0}, Max rank {1}", CurrentRank,
                MaxRank);
            return;
        }
        CurrentRank++;
        Updated?.Invoke(CurrentRank);
    }

    public void Clear() => (Enable, CurrentRank, MaxRank) = (false, None, None);
}
