using Orb.Framework.Core.MVC;
using Orb.Framework.Core.Signals;
using Orb.Framework.WindowSystem;

namespace Orb.Framework.Missions.Core.UI;

/// <summary>Opens the items of a list of missions.</summary>
public interface IMissionListItemManager : IViewManager
{
    IMissionListItemController OpenMissionItem(Node parent, IItemData data);
}

public class MissionsPopUpModel : WindowModel;

public abstract class MissionsPopUpView<TModel> : WindowView<TModel> where TModel : MissionsPopUpModel, new()
{
    /// <summary>Items hang on this.</summary>
    public Node MissionItemsParent { get; protected set; } = null!;
}

/// <summary>The window with all missions of one service. Rewards that wait come first, what is done comes last.</summary>
[WindowLayer(WindowLayer.PopUp)]
public abstract class MissionsPopUpController<TView, TModel> : WindowController<TView, TModel> where TView : MissionsPopUpView<TModel>
    where TModel : MissionsPopUpModel, new()
{
    readonly List<IMissionListItemController> MissionItemsList = [];

    [Inject] protected ISignalSubscriber SignalSubscriber { get; private set; } = null!;

    protected abstract IMissionListItemManager ListItemManager { get; }
    protected abstract IMissionService MissionService { get; }
    protected abstract IMissionServiceModel MissionServiceModel { get; }

    protected override void OnApplyView(TView view)
    {
        UpdateMissionItems();
        SignalSubscriber.Subscribe<MissionGroupsUpdatedSignal>(OnGroupsUpdated);
        SignalSubscriber.Subscribe<MissionRewardClaimedSignal>(OnRewardClaimed);
    }

    protected override void OnCloseView(TView view)
    {
        SignalSubscriber.UnsubscribeAll(this);
        for (var i = MissionItemsList.Count - 1; i >= 0; i--) MissionItemsList[i].Close();
    }

    void OnGroupsUpdated(MissionGroupsUpdatedSignal signal)
    {
        if (signal.MissionsGroupType == MissionService.ServiceType) UpdateMissionItems();
    }

    void OnRewardClaimed(MissionRewardClaimedSignal signal)
    {
        if (signal.MissionsGroupType == MissionService.ServiceType) UpdateMissionItems();
    }

    void UpdateMissionItems()
    {
        var missions = GetMissionDataList(MissionServiceModel.MissionGroupDataList);
        for (var i = MissionItemsList.Count - 1; i >= 0; i--)
            if (!missions.Exists(m => MissionItemsList[i].Shows(m)))
                MissionItemsList[i].Close();
        foreach (var mission in missions)
            if (!MissionItemsList.Exists(item => item.MissionIdentifier == mission.Identifier))
                OpenMissionItem(mission);
        SortMissionItem(missions);
    }

    void OpenMissionItem(IMissionData mission)
    {
        var item = ListItemManager.OpenMissionItem(View!.MissionItemsParent, new MissionListItemData(mission));
        item.OnCloseEvent += OnMissionItemCloseEvent;
        MissionItemsList.Add(item);
    }

    void OnMissionItemCloseEvent(IMissionListItemController item)
    {
        item.OnCloseEvent -= OnMissionItemCloseEvent;
        MissionItemsList.Remove(item);
    }

    void SortMissionItem(List<IMissionData> missions)
    {
        for (var i = 0; i < missions.Count; i++)
            MissionItemsList.Find(item => item.MissionIdentifier == missions[i].Identifier)?.SetHierarchyIndex(i);
    }

    /// <summary>All missions in the order of the list, with places for those that are still to come.</summary>
    public static List<IMissionData> GetMissionDataList(IEnumerable<IMissionGroupData> groups)
    {
        var missions = new List<IMissionData>();
        foreach (var group in groups)
        {
            var known = group.MissionDataList;
            missions.AddRange(known);
            var end = group.EndDate.ToUnixTimeSeconds();
            var free = known.Count == 0 ? group.MaxActiveMissionsAtOnce : group.MinActiveMissionsAtOnce - known.Count;
            for (var i = 0; i < free && end > 0; i++) missions.Add(Place(end, -(end * 100 + missions.Count)));
        }
        return [.. missions.OrderBy(m => !m.IsCompleted.CurrentValue ? 1 : m.IsCollected.Value ? 2 : 0)];
    }

    /// <summary>Its number stays the same, so that it needn't be shown again with each update.</summary>
    static MissionData Place(long end, long identifier)
    {
        var place = new MissionData { Identifier = identifier };
        (place.IsCollected.Value, place.EndOfLifeTimestamp.Value) = (true, (int)end);
        return place;
    }
}
