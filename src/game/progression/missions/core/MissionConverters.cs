using GrantedReward = com.orbalt.common.nio.cmd.data.MissionRewardData;
using Instance = com.orbalt.common.nio.cmd.SMissions.MissionData;
using Slot = com.orbalt.common.nio.cmd.data.MissionGroupData;

namespace Orb.Framework.Missions.Core;

/// <summary>
/// Makes client records of the server's missions, which come as templates, groups, phases, slots and instances that name each other.
/// </summary>
public interface IMissionDataConverterFacade
{
    /// <summary>Null when the message has no missions of the player.</summary>
    List<IMissionGroupData>? ConvertMissionsSync(SMissions sync);
    IMissionGroupData ConvertMissionInfoSync(SMissionInfo sync);
}

/// <summary>The state of a conversion, from step to step.</summary>
public class MissionDataConverterModel
{
    public MissionGroupPhaseData PhaseData = null!;
    public MissionGroup ServerGroup = null!;
    public List<Mission> Missions = [];
    public List<Instance> MissionDatas = [];
    public IMissionGroupData ClientGroupData = null!;
    public MissionsGroupType GroupType;

    /// <summary>The mission that is being converted, with its parts.</summary>
    public Instance MissionData = null!;
    public Mission Mission = null!;
    public List<Instance> SubMissionDatas = [];
    public List<Mission> SubMissions = [];

    /// <summary>Rewards that wait to be taken; null when the message tells nothing of them.</summary>
    public List<GrantedReward?>? RewardDataList;
    public List<MissionReward?> Rewards = [];
}

/// <summary>One step of the conversion. A kind of group can have a converter of its own; the one for Unknown serves all others.</summary>
public interface IConverter
{
    MissionsGroupType ConverterMissionGroupType { get; }
}

public interface IGroupConverter : IConverter
{
    /// <summary>The group of the current phase, out of the list or added to it.</summary>
    IMissionGroupData GetMissionGroupData(List<IMissionGroupData> groups, MissionDataConverterModel model);
}

public interface IMissionConverter : IConverter
{
    void FillMissionGroupData(Slot slot, MissionDataConverterModel model);
}

public interface IRewardConverter : IConverter
{
    void FillMissionRewardFields(IMissionData mission, MissionDataConverterModel model);
}

/// <summary>Adds what a mission pays.</summary>
public interface IMissionRewardsFiller
{
    void FillRewards(IMissionData mission, Mission template, MissionReward? reward);
}

/// <summary>Finds the texts of missions by their numbers.</summary>
public interface ILocalizationKeyProvider
{
    string GetMissionNameKey(int id);
    string GetMissionDescriptionKey(int id);
}

public class MissionDataConverterFacade(IConverterHolder _converterHolder) : IMissionDataConverterFacade
{
    public List<IMissionGroupData>? ConvertMissionsSync(SMissions sync)
    {
        if (sync.groupData == null) return null;
        var result = new List<IMissionGroupData>();
        var model = new MissionDataConverterModel
        {
            Missions = sync.missions ?? [], MissionDatas = sync.missionData ?? [], Rewards = sync.rewards ?? [],
            RewardDataList = sync.rewardData ?? [],
        };
        foreach (var phase in sync.groupPhaseData ?? [])
        {
            if (sync.groups?.Find(g => g?.id == phase.groupId) is not { } group)
            {
                OrbLog.LogError(LogType.MissionsCore, "Couldn't find mission group with id {0}", phase.groupId);
                continue;
            }
            Begin(model, phase, group, result);
            foreach (var slot in sync.groupData.Where(s => s.groupPhaseLogId == phase.id))
                _converterHolder.GetMissionConverter(model.GroupType).FillMissionGroupData(slot, model);
        }
        OrbLog.Log(LogType.MissionsCore, "[MISSIONS] MissionDataConverter.ConvertMissionsSync() result groups {0}",
            string.Join(';', result.Select(g => $"id:{g.GroupId} type:{g.GroupType} mission_count:{g.MissionDataList.Count}")));
        return result;
    }

    public IMissionGroupData ConvertMissionInfoSync(SMissionInfo sync)
    {
        var model = new MissionDataConverterModel
        { Missions = sync.missions ?? [], MissionDatas = sync.missionData ?? [], Rewards = sync.rewards ?? [] };
        Begin(model, sync.groupPhaseData!, sync.group!, []);
        _converterHolder.GetMissionConverter(model.GroupType).FillMissionGroupData(sync.groupData!, model);
        return model.ClientGroupData;
    }

    void Begin(MissionDataConverterModel model, MissionGroupPhaseData phase, MissionGroup group, List<IMissionGroupData> groups)
    {
        (model.PhaseData, model.ServerGroup, model.GroupType) = (phase, group, ConvertGroupType(group.type));
        model.ClientGroupData = _converterHolder.GetGroupConverter(model.GroupType).GetMissionGroupData(groups, model);
    }

    public static MissionsGroupType ConvertGroupType(int type)
        => Enum.IsDefined((MissionsGroupType)type) ? (MissionsGroupType)type : MissionsGroupType.Unknown;
}

/// <summary>Knows who converts which kind of group.</summary>
public interface IConverterHolder
{
    IGroupConverter GetGroupConverter(MissionsGroupType type);
    IMissionConverter GetMissionConverter(MissionsGroupType type);
    IRewardConverter GetRewardConverter(MissionsGroupType type);
}

public class ConverterHolder(Container _container) : IConverterHolder
{
    public IGroupConverter GetGroupConverter(MissionsGroupType type) => Get<IGroupConverter>(type);
    public IMissionConverter GetMissionConverter(MissionsGroupType type) => Get<IMissionConverter>(type);
    public IRewardConverter GetRewardConverter(MissionsGroupType type) => Get<IRewardConverter>(type);

    T Get<T>(MissionsGroupType type) where T : IConverter
    {
        var all = _container.All<T>();
        return all.FirstOrDefault(c => c.ConverterMissionGroupType == type)
            ?? all.First(c => c.ConverterMissionGroupType == MissionsGroupType.Unknown);
    }
}

public abstract class Converter : IConverter
{
    public virtual MissionsGroupType ConverterMissionGroupType => MissionsGroupType.Unknown;
}

public class GroupConverter : Converter, IGroupConverter
{
    public IMissionGroupData GetMissionGroupData(List<IMissionGroupData> groups, MissionDataConverterModel model)
    {
        var phase = model.PhaseData;
        if (groups.Find(g => g.GroupId == phase.groupId) is not { } group)
            groups.Add(group = new MissionGroupData(phase.groupId, model.GroupType, phase.endDate));
        (group.MissionAlreadySkippedCount, group.MaxMissionSkipCount) =
            (phase.missionsSkipped, model.ServerGroup.maxSkippedMissionsPerPhase);
        (group.MinActiveMissionsAtOnce, group.MaxActiveMissionsAtOnce) =
            (model.ServerGroup.minActiveMissions, model.ServerGroup.maxActiveMissions);
        group.SetPeriod(DateTimeOffset.FromUnixTimeSeconds(phase.startDate), DateTimeOffset.FromUnixTimeSeconds(phase.endDate));
        return group;
    }
}

public class MissionConverter(IConverterHolder _converterHolder, ILocalizationKeyProvider _keyProvider) : Converter, IMissionConverter
{
    public void FillMissionGroupData(Slot slot, MissionDataConverterModel model)
    {
        if (model.MissionDatas.Find(d => d.groupLogId == slot.id && d.missionId == slot.missionId) is not { } instance)
        {
            OrbLog.LogError(LogType.MissionsCore, "Couldn't find mission data with mission id {0}", slot.missionId);
            return;
        }
        if (model.Missions.Find(m => m.id == slot.missionId) is not { } template)
        {
            OrbLog.LogError(LogType.MissionsCore, "Couldn't find mission template {0}", slot.missionId);
            return;
        }
        (model.MissionData, model.Mission) = (instance, template);
        model.SubMissions = [.. (template.submissions ?? []).Select(id => model.Missions.Find(m => m.id == id)).OfType<Mission>()];
        model.SubMissionDatas =
        [
            .. model.SubMissions.SelectMany(s
                => model.MissionDatas.Where(d => d.missionId == s.id && d.mainMissionLogId == instance.mainMissionLogId))
        ];
        if (model.SubMissions.Count == 0 || model.SubMissionDatas.Count == 0)
        {
            OrbLog.LogError(LogType.MissionsCore, "Mission {0} has nothing to do", slot.missionId);
            return;
        }
        var mission = new MissionData();
        SetMissionFields(mission, model);
        _converterHolder.GetRewardConverter(model.GroupType).FillMissionRewardFields(mission, model);
        model.ClientGroupData.AddMissionDataToList(mission);
    }

    void SetMissionFields(MissionData mission, MissionDataConverterModel model)
    {
        var (template, part, done) = (model.Mission, model.SubMissions[0], model.SubMissionDatas[0]);
        SetIdentifier(mission, model);
        mission.Type = part.sourceType;
        mission.EndOfLifeTimestamp.Value = model.PhaseData.endDate;
        mission.IconAssetName = part.icon.ToString();
        (mission.MinStake, mission.MaxStake) = (template.minStake, template.maxStake);
        mission.Objective = (int)part.targetValue;
        mission.Progress.OnNext((int)done.value);
        (mission.NameKey, mission.DescriptionKey) = (_keyProvider.GetMissionNameKey(template.name),
            _keyProvider.GetMissionDescriptionKey(template.description));
        mission.IsDeleteAllowed = mission.DeleteAvailable.Value = template.canBeSkipped;
    }

    protected virtual void SetIdentifier(MissionData mission, MissionDataConverterModel model)
        => mission.Identifier = model.MissionData.mainMissionLogId;
}

/// <summary>The server names missions of teams by two numbers.</summary>
public class TeamsMissionConverter(MissionsGroupType _type, IConverterHolder converterHolder, ILocalizationKeyProvider keyProvider)
    : MissionConverter(converterHolder, keyProvider)
{
    public override MissionsGroupType ConverterMissionGroupType => _type;

    protected override void SetIdentifier(MissionData mission, MissionDataConverterModel model)
    {
        base.SetIdentifier(mission, model);
        (mission.MainMissionIdentifier, mission.MissionId) = (model.MissionData.mainMissionLogId, model.MissionData.missionId);
    }
}

public class RewardConverter(IMissionRewardsFiller _missionRewardsFiller) : Converter, IRewardConverter
{
    /// <summary>What isn't paid for the whole mission is paid for its first part.</summary>
    public void FillMissionRewardFields(IMissionData mission, MissionDataConverterModel model)
    {
        var (template, instance) = (model.Mission, model.MissionData);
        var reward = model.Rewards.Find(r => r?.id == template.rewardId);
        if (reward == null && model.Rewards.Find(r => r?.id == model.SubMissions[0].rewardId) is { } ofPart)
            (reward, template, instance) = (ofPart, model.SubMissions[0], model.SubMissionDatas[0]);
        mission.RewardExpirationTime = template.rewardExpirationTime;
        _missionRewardsFiller.FillRewards(mission, template, reward);
        if (model.RewardDataList?.Find(r
                => r != null && r.mainMissionLogId == instance.mainMissionLogId
                && (r.missionId == 0 || r.missionId == instance.missionId)) is { } waits)
            (mission.RewardId.Value, mission.RewardExpirationDate) = (waits.id, waits.expirationDate);
        mission.IsCollected.Value = mission.IsCompleted.CurrentValue && mission.RewardId.Value == 0;
    }
}

public class MissionDataConverterInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<MissionDataConverterFacade>();
        Container.Bind<ConverterHolder>();
        Container.Bind<GroupConverter>();
        Container.Bind<MissionConverter>();
        foreach (var type in new[] { MissionsGroupType.Team, MissionsGroupType.TeamDaily })
            Container.Bind<TeamsMissionConverter>().With(type);
        Container.Bind<RewardConverter>();
    }
}
