using Orb.Framework.Core.Signals.Domain;

namespace Orb.Framework.Missions.Core;

public enum MissionsGroupType { Unknown = 0 }

/// <summary>How the server answered the wish for a reward; Undefined is a number without a name.</summary>
public enum MissionClaimRewardResult : sbyte
{
    Undefined = -128, Success = 0, UnknownReward = 1, UnknownRewardType = 2, RewardExpired = 3, RewardNotAvailable = 4, InternalError = 5, OutOfStock = 6,
}

/// <summary>How the server answered the wish to give a mission up.</summary>
public enum MissionGiveUpResult : sbyte
{
    Undefined = -128, Success = 0, InternalError = 1, UnknownMission = 10, NotAllowed = 11, AlreadyRequested = 12, MaxSkipAttemptsReached = 13, NotEnoughMoney = 14,
}

public interface IMissionData { List<MissionRewardData> RewardList { get; } }

public class MissionData : IMissionData { public List<MissionRewardData> RewardList { get; } = []; }

/// <summary>What a mission pays; its currency is its type.</summary>
public sealed record MissionRewardData(int Currency, int Description, int Icon, long Amount, string Settings)
{
    public const int Voucher = 11;
    public string Name => Currency.ToString(System.Globalization.CultureInfo.InvariantCulture);
}

/// <summary>The player has taken the reward of a mission.</summary>
public class MissionRewardClaimedSignal : Signal
{
    public MissionsGroupType MissionsGroupType { get; set; }
    public IMissionData? MissionData { get; set; }
    public bool IsNeedToDelete { get; set; }

    public override void Clear() => (MissionsGroupType, MissionData, IsNeedToDelete) = (default, null, false);
}
