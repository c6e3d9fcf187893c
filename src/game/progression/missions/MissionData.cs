using Orb.Framework.Core.Signals.Domain;

namespace Orb.Framework.Missions.Core;

public enum MissionsGroupType { Unknown = 0 }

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
