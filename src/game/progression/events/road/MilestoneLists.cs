using Orb.Common.Client.list.list;
using Orb.Common.Missions;

namespace Orb.Common.GlobalEvent;

/// <summary>The islands of a road, each at an anchor of the screen's view.</summary>
public abstract class MilestoneList : Component
{
    protected const string ItemName = "event_milestone_group";

    readonly List<GlobalEventMissionItemView> _itemsView = [];
    [Inject] readonly Container _container = null!;
    [Inject] readonly IGlobalEventManager _globalEventManager = null!;

    public event Action<int, MissionController?>? OnItemClick;

    public IReadOnlyList<GlobalEventMissionItemView> Items => _itemsView;

    /// <summary>Makes the islands once; calls back when they are there.</summary>
    public abstract void Init(IReadOnlyList<MissionController> missions, Action ready);

    protected void SpawnItems(IReadOnlyList<MissionController> missions, IReadOnlyList<Node> anchors, Action ready) =>
        _globalEventManager.GlobalEventFactory!.LoadEventItem<GlobalEventMissionItemView>(ItemName, template =>
        {
            if (template == null || Destroyed) return;
            for (var i = 0; i < Math.Min(missions.Count, anchors.Count); i++)
            {
                var item = template.Node.Clone().Get<GlobalEventMissionItemView>()!;
                _container.InjectTree(item.Node);
                item.Name = "item_" + i;
                item.CurrentIndex = i;
                item.Node.SetParent(anchors[i]);
                item.InitData(missions[i], selected: false);
                item.OnClickEvent += index => OnItemClick?.Invoke(index, item.Data);
                _itemsView.Add(item);
            }
            template.Node.Destroy();
            ready();
        });

    protected void InitItems(IReadOnlyList<MissionController> missions)
    {
        for (var i = 0; i < Math.Min(missions.Count, _itemsView.Count); i++)
            _itemsView[i].InitData(missions[i], selected: false);
    }
}

/// <summary>Some islands that are seen together, and the way between them.</summary>
public class GlobalEventStage : Component
{
    public Node[] Milestone { get; private set; } = [];

    public static GlobalEventStage On(Node node, Node[] milestone)
    {
        var stage = node.Add<GlobalEventStage>();
        stage.Milestone = milestone;
        return stage;
    }

    public void SetActive(bool on) => Node.Active = on;
}

/// <summary>The road in stages.</summary>
public class GlobalEventPaginationScreenList : MilestoneList
{
    public GlobalEventStage[] stage = [];
    long _currencyBalance;

    public override void Init(IReadOnlyList<MissionController> missions, Action ready)
    {
        Node[] anchors = [.. stage.SelectMany(s => s.Milestone)];
        if (anchors.Length == missions.Count) SpawnItems(missions, anchors, ready);
        else
            OrbLog.LogWarning(LogType.GlobalEvent,
                "ValidateMilestones: There are {0} MissionControllers, Milestones: {1}", missions.Count,
                anchors.Length);
    }

    public void UpdateItemsData(IReadOnlyList<MissionController> missions, long balance)
    {
        _currencyBalance = balance;
        InitItems(missions);
        UpdateItemsView();
    }

    public void SetStage(int number)
    {
        for (var i = 0; i < stage.Length; i++) stage[i].SetActive(i == number);
    }

    /// <summary>-1 past the end of the road.</summary>
    public int StageOf(int milestone)
    {
        var end = 0;
        return Array.FindIndex(stage, s => milestone < (end += s.Milestone.Length));
    }

    void UpdateItemsView()
    {
        var done = 0;
        for (var i = 0; i < Items.Count; i++)
        {
            var (item, mission) = (Items[i], Items[i].Data);
            if (mission.IsFinishedOrCompleted) done++;
            if (mission.IsCompleted) item.SetClaimed(mission.IsRewardClaimed());
            else if (i == done) item.SetNext(_currencyBalance);
            else item.SetIdle();
        }
    }
}

/// <summary>The road on a strip of pages.</summary>
public class GlobalEventSnapScreenList : MilestoneList
{
    public Node[] milestone = [];

    public override void Init(IReadOnlyList<MissionController> missions, Action ready)
    {
        if (missions.Count != milestone.Length)
            OrbLog.LogWarning(LogType.GlobalEvent, "SpawnItems: There are {0} MissionControllers, Milestones: {1}",
                missions.Count,
                milestone.Length);
        SpawnItems(missions, milestone, ready);
    }

    public void UpdateItemsData(IReadOnlyList<MissionController> missions) => InitItems(missions);
}

/// <summary>The road as one long strip, with as many views as are seen at once.</summary>
public class GlobalEventParallaxScreenList : ListController<GlobalEventMissionItemView, MissionController>
{
    const string ItemName = "event_milestone_group";

    GlobalEventMissionItemView globalEventListItemPrefab = null!;
    [Inject] readonly Container container = null!;
    [Inject] readonly IGlobalEventManager globalEventManager = null!;

    public void Init(IReadOnlyList<MissionController> missions, Action ready) =>
        globalEventManager.GlobalEventFactory!.LoadEventItem<GlobalEventMissionItemView>(ItemName, template =>
        {
            if (template == null || Destroyed) return;
            globalEventListItemPrefab = template;
            Init(missions);
            ready();
        });

    protected override GlobalEventMissionItemView CreateItem()
    {
        var item = globalEventListItemPrefab.Node.Clone();
        container.InjectTree(item);
        return item.Get<GlobalEventMissionItemView>()!;
    }
}
