using R3;

namespace Orb.Framework.Missions.Core;

public enum LogType { MissionsCore = 0 }

public enum MissionsGroupType { Unknown = 0, Daily = 1, Weekly = 2, Event = 3, Road = 4, Clan = 5, Team = 6, TeamDaily = 7 }

public enum MissionState { None = 0, Start = 1, InProcess = 2, Completed = 3, Waiting = 4, Collected = 5 }

/// <summary>How the server answered the wish for a reward; Undefined is a number without a name.</summary>
public enum MissionClaimRewardResult : sbyte
{
    Undefined = -128, Success = 0, UnknownReward = 1, UnknownRewardType = 2, RewardExpired = 3, RewardNotAvailable = 4, InternalError = 5,
    OutOfStock = 6,
}

/// <summary>How the server answered the wish to give a mission up.</summary>
public enum MissionGiveUpResult : sbyte
{
    Undefined = -128, Success = 0, InternalError = 1, UnknownMission = 10, NotAllowed = 11, AlreadyRequested = 12,
    MaxSkipAttemptsReached = 13, NotEnoughMoney = 14,
}

/// <summary>One mission of the player, or of his team. Windows follow its observable values.</summary>
public interface IMissionData
{
    /// <summary>The server's number of this mission of this player.</summary>
    long Identifier { get; set; }

    /// <summary>With <see cref="MissionId"/> it names a mission of a team; other missions leave both at 0.</summary>
    long MainMissionIdentifier { get; set; }
    long MissionId { get; set; }

    /// <summary>What is counted.</summary>
    int Type { get; set; }
    sbyte Status { get; set; }

    /// <summary>In Unix seconds.</summary>
    ReactiveProperty<int> EndOfLifeTimestamp { get; }
    string NameKey { get; set; }
    string DescriptionKey { get; set; }
    string IconAssetName { get; set; }
    ReactiveProperty<long> Progress { get; }

    /// <summary>Set it before <see cref="Progress"/>, which alone decides again whether the mission is completed.</summary>
    int Objective { get; set; }

    /// <summary>The reward that waits to be taken, or 0.</summary>
    ReactiveProperty<long> RewardId { get; }

    /// <summary>In Unix seconds; 0 is never.</summary>
    int RewardExpirationDate { get; set; }
    long MinStake { get; set; }
    long MaxStake { get; set; }
    int RewardExpirationTime { get; set; }
    ITimer? RewardExpirationTimer { get; set; }
    List<IMissionRewardData> RewardList { get; }
    ReactiveProperty<bool> IsCollected { get; }
    ReadOnlyReactiveProperty<bool> IsCompleted { get; }

    /// <summary>Others have heard that it is completed.</summary>
    bool NotifiedCompleted { get; set; }
    bool IsDeleteAllowed { get; set; }

    /// <summary>The player may give it up now.</summary>
    ReactiveProperty<bool> DeleteAvailable { get; }
    List<IMissionData> SubMissionDatas { get; }

    /// <summary>What each member of a clan has done for it.</summary>
    Dictionary<long, long> Contributions { get; }

    /// <summary>1 is the whole mission; there may be more.</summary>
    float GetProgress();
    bool IsMissionFinishedOrCompleted();
    long GetContribution(long memberId);
}

public class MissionData : IMissionData, IDisposable
{
    readonly ReactiveProperty<bool> completed = new();
    readonly IDisposable progress;

    public MissionData() => progress = Progress.Subscribe(value => completed.Value = value >= Objective);

    public long Identifier { get; set; }
    public long MainMissionIdentifier { get; set; }
    public long MissionId { get; set; }
    public int Type { get; set; }
    public sbyte Status { get; set; }
    public ReactiveProperty<int> EndOfLifeTimestamp { get; } = new();
    public string NameKey { get; set; } = "";
    public string DescriptionKey { get; set; } = "";
    public string IconAssetName { get; set; } = "";
    public ReactiveProperty<long> Progress { get; } = new();
    public int Objective { get; set; }
    public ReactiveProperty<long> RewardId { get; } = new();
    public int RewardExpirationDate { get; set; }
    public long MinStake { get; set; }
    public long MaxStake { get; set; }
    public int RewardExpirationTime { get; set; }
    public ITimer? RewardExpirationTimer { get; set; }
    public List<IMissionRewardData> RewardList { get; } = [];
    public ReactiveProperty<bool> IsCollected { get; } = new();
    public ReadOnlyReactiveProperty<bool> IsCompleted => completed;
    public bool NotifiedCompleted { get; set; }
    public bool IsDeleteAllowed { get; set; }
    public ReactiveProperty<bool> DeleteAvailable { get; } = new();
    public List<IMissionData> SubMissionDatas { get; } = [];
    public Dictionary<long, long> Contributions { get; } = [];

    public float GetProgress() => (float)Progress.Value / Objective;
    public bool IsMissionFinishedOrCompleted() => (MissionState)Status is MissionState.Completed or MissionState.Collected;
    public long GetContribution(long memberId)
        => Contributions.GetValueOrDefault(memberId) + SubMissionDatas.Sum(m => m.GetContribution(memberId));
    public void Dispose() => progress.Dispose();
}

/// <summary>One thing that a mission pays.</summary>
public interface IMissionRewardData
{
    /// <summary>The number of its type.</summary>
    string Name { get; }
    int Description { get; }
    int Icon { get; }
    long Currency { get; }
    long Amount { get; }

    /// <summary>More about some types: the price of the cards that a voucher is for, in ten-thousandths of a coin.</summary>
    string Settings { get; }
}

public class MissionRewardData : IMissionRewardData
{
    public MissionRewardData(MissionReward.Type type, int description, int icon, long amount, string? settings)
    {
        Name = type.ToString("D");
        Currency = (long)type;
        Description = description;
        Icon = icon;
        Amount = amount;
        Settings = settings ?? "";
    }

    /// <summary>A part of a bundle of the shop.</summary>
    public MissionRewardData(long currency, long amount)
    {
        Name = "";
        Currency = currency;
        Amount = amount;
        Settings = "";
    }

    public string Name { get; }
    public int Description { get; }
    public int Icon { get; }
    public long Currency { get; }
    public long Amount { get; }
    public string Settings { get; }
}
