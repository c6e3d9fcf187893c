using System.Globalization;
using Orb.Framework.Clearable;
using Orb.Framework.Configs.Configs;
using R3;

namespace Orb.Framework.Missions.Core;

/// <summary>The missions of one kind, for whoever shows them.</summary>
public interface IMissionServiceModel
{
    /// <summary>When there will be other missions, in Unix seconds; 0 when nobody knows.</summary>
    ReactiveProperty<long> UpdateMissionsTimestamp { get; }
    List<IMissionGroupData> MissionGroupDataList { get; }

    /// <summary>Rewards that wait to be taken.</summary>
    ReadOnlyReactiveProperty<int> UnclaimedRewardCount { get; }
}

/// <summary>For the service alone.</summary>
public interface IMissionServiceMutableModel
{
    void UpdateUnclaimedRewardCount();
}

public abstract class MissionServiceModel : IMissionServiceModel, IMissionServiceMutableModel, IClearable, IDisposable
{
    readonly ReactiveProperty<int> unclaimed = new();

    protected MissionServiceModel() => OrbLog.Log(LogType.MissionsCore, LogLevel.Debug, "[MISSIONS] {0} ctor", GetType().Name);

    public ReactiveProperty<long> UpdateMissionsTimestamp { get; } = new();
    public List<IMissionGroupData> MissionGroupDataList { get; } = [];
    public ReadOnlyReactiveProperty<int> UnclaimedRewardCount => unclaimed;

    public void UpdateUnclaimedRewardCount() =>
        unclaimed.Value = MissionGroupDataList.Sum(g => g.MissionDataList.Count(m => m.IsCompleted.CurrentValue && !m.IsCollected.Value));

    public virtual void Clear()
    {
        MissionGroupDataList.Clear();
        (unclaimed.Value, UpdateMissionsTimestamp.Value) = (0, 0);
    }

    public virtual void Dispose()
    {
        foreach (var group in MissionGroupDataList) group.ForceExpire();
        OnDispose();
    }

    protected virtual void OnDispose() { }
}

public class MissionsConfig : Config
{
    /// <summary>The switch for all kinds of missions.</summary>
    public ReactiveProperty<bool> IsMissionsEnabled { get; } = new();

    [Config(Name = "ENABLE_MISSIONS")]
    public bool IsMissionsEnabledConfig
    {
        get => IsMissionsEnabled.Value;
        set => IsMissionsEnabled.Value = value;
    }
    [Config(Name = "MISSION_GIVE_UP_DEFAULT_PRICE")] public long MissionGiveUpDefaultPrice { get; set; }

    public List<long> MissionGiveUpPriceList { get; } = [];

    /// <summary>The list as a text: "100;250;500".</summary>
    [Config(Name = "MISSION_GIVE_UP_PRICES")]
    public string? MissionGiveUpPrices
    {
        get => string.Join(';', MissionGiveUpPriceList);
        set
        {
            MissionGiveUpPriceList.Clear();
            if (string.IsNullOrEmpty(value)) return;
            foreach (var price in value.Split(';'))
                MissionGiveUpPriceList.Add(int.Parse(price, NumberStyles.Integer, CultureInfo.InvariantCulture));
        }
    }
}
