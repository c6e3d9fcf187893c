namespace com.orbalt.common.nio.cmd.data;

public class Mission : IRecord
{
    /// <summary>The size that peers expect; nothing here needs it.</summary>
    public const int SIZE = 337;

    public long id, groupId, parentMissionId, minStake, maxStake, rewardId, rewardValue, fallbackRewardId, fallbackRewardValue, targetValue;
    public int name, description, icon, duration, cooldownPeriod, skipCooldown, sortWeight, rewardInitialStockAmount,
        rewardExpirationTime, sourceType, minLevel, maxLevel;
    public bool canBeFailed, canBeSkipped, individual, instantReward, recurrent;
    public short minCompetitors;
    public Scope scope;
    public double contributionCoeff;
    public string? stakeContributionMultipliers;
    public HashSet<long>? sourceKeys;
    public Junction submissionJunction;
    public long[]? submissions;

    public void Fields(Codec c)
    {
        if (c.In(0))
        {
            c.F(ref id); c.F(ref name); c.F(ref description); c.F(ref icon); c.F(ref groupId); c.F(ref parentMissionId);
            c.F(ref duration); c.F(ref cooldownPeriod); c.F(ref canBeFailed); c.F(ref canBeSkipped); c.F(ref skipCooldown);
            c.F(ref minStake); c.F(ref maxStake); c.F(ref minCompetitors); c.F(ref sortWeight); c.F(ref individual);
            c.F(ref rewardId); c.F(ref rewardValue);
        }
        if (c.In(1))
        {
            c.F(ref rewardInitialStockAmount); c.F(ref fallbackRewardId); c.F(ref fallbackRewardValue);
        }
        if (c.In(0))
        {
            c.F(ref instantReward); c.F(ref rewardExpirationTime); c.F(ref recurrent); c.Enum(ref scope); c.F(ref targetValue);
            c.F(ref sourceType); c.F(ref contributionCoeff);
        }
        if (c.In(8)) c.Ascii(ref stakeContributionMultipliers);
        if (c.In(0))
        {
            c.Set(ref sourceKeys, Item.Int64, true); c.Enum(ref submissionJunction); c.F(ref submissions, true);
        }
        if (c.In(2))
        {
            c.F(ref minLevel); c.F(ref maxLevel);
        }
    }

    public enum Scope { unknown = 0, round = 1, step = 2, tick = 3 }

    public enum Junction { unknown = 0, none = 1, oneByOne = 2, all = 3, any = 4, oneRandom = 5 }
}

public class MissionGroup : IRecord
{
    public const int SIZE = 111;

    public long id, missionGiver;
    public int name, description, icon, gameId, type, startDate, endDate, joinGracePeriod, phaseDuration, cooldownPeriod,
        accountRequirement;
    public Target target;
    public Picker picker;
    public Timer timer;
    public sbyte minActiveMissions, maxActiveMissions, maxSkippedMissionsPerPhase;

    public void Fields(Codec c)
    {
        if (c.In(0))
        {
            c.F(ref id); c.F(ref name); c.F(ref description); c.F(ref icon); c.F(ref gameId);
        }
        if (c.In(3)) c.F(ref type);
        if (c.In(0))
        {
            c.Enum(ref target); c.F(ref startDate); c.F(ref endDate); c.Enum(ref picker); c.Enum(ref timer);
            c.F(ref joinGracePeriod); c.F(ref phaseDuration); c.F(ref cooldownPeriod);
        }
        if (c.In(5)) c.F(ref minActiveMissions);
        if (c.In(0))
        {
            c.F(ref maxActiveMissions); c.F(ref accountRequirement);
        }
        if (c.In(2))
        {
            c.F(ref missionGiver); c.F(ref maxSkippedMissionsPerPhase);
        }
    }

    public enum Target { unknown = 0, team = 1, player = 2, clan = 3 }

    public enum Picker { unknown = 0, sorted = 1, random = 2, randomSorted = 3, weightedRandom = 4, weightedRandomSorted = 5, trigger = 6 }

    public enum Timer { unknown = 0, @global = 1, individual = 2, globallyIndividual = 3 }

    /// <summary>The values of <see cref="type"/>.</summary>
    public enum Type { unknown = 0, daily = 1, weekly = 2, @event = 3, road = 4, clan = 5, team = 6, teamDaily = 7, evolvingRoad = 8, story = 9 }
}

public class MissionGroupData : IRecord
{
    public long id, targetId, groupPhaseLogId, groupId, missionId;
    public sbyte targetType, skippedMissions;
    public int startDate, endDate;

    public void Fields(Codec c)
    {
        if (c.In(0))
        {
            c.F(ref id); c.F(ref targetType); c.F(ref targetId);
        }
        if (c.In(5)) c.F(ref groupPhaseLogId);
        if (c.In(0))
        {
            c.F(ref groupId); c.F(ref missionId); c.F(ref startDate); c.F(ref endDate); c.F(ref skippedMissions);
        }
    }
}

public class MissionGroupPhaseData : IRecord
{
    public long id, groupId;
    public int startDate, endDate, missionsCompleted, missionsSkipped;

    public void Fields(Codec c)
    {
        c.F(ref id); c.F(ref groupId); c.F(ref startDate); c.F(ref endDate); c.F(ref missionsCompleted); c.F(ref missionsSkipped);
    }
}

public class MissionReward : IRecord
{
    public const int SIZE = 170;

    public long id;
    public int name, description, icon;
    public bool secret;
    public Type type;
    public string? settings;

    public void Fields(Codec c)
    {
        c.F(ref id); c.F(ref name); c.F(ref description); c.F(ref icon); c.F(ref secret); c.Enum(ref type); c.F(ref settings);
    }

    public enum Type
    {
        unknown = 0, teamPoints = 1, wofSpins = 2, coins = 3, gems = 4, energy = 5, stamps = 6, booklets = 7, xp = 8, item = 9,
        component = 10, voucher = 11, chest = 12, mission = 13, physicalPrize = 14, vip = 15, svip = 16, gameShopProduct = 17,
    }
}

public class MissionRewardData : IRecord
{
    public const int SIZE = 53;

    public long id, targetId, missionId, mainMissionLogId, rewardId, rewardValue;
    public sbyte targetType;
    public int expirationDate;

    public void Fields(Codec c)
    {
        c.F(ref id); c.F(ref targetType); c.F(ref targetId); c.F(ref missionId); c.F(ref mainMissionLogId); c.F(ref rewardId);
        c.F(ref rewardValue); c.F(ref expirationDate);
    }
}
