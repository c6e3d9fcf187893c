using Orb.Common.Client.gui.scripts;
using Orb.Common.Missions;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

// Other ways to lay out the road, for events that bring a screen of their own.

namespace Orb.Common.GlobalEvent;

/// <summary>All stages one below the other.</summary>
public class EventScreenViewPuzzle : EventScreenBaseView
{
    GlobalEventPaginationScreenList globalEventPaginationScreenList = null!;
    [NotCopied] EventScreen _presenter = null!;

    [ViewTemplate("globalEvent/eventScreenPuzzle")]
    static Node Make() => Build<EventScreenViewPuzzle>().Node;

    protected override void Road(Node place)
    {
        const int rows = 3, height = 470;
        var strip = ScrollView.On(Kit.Group(place, "Strip").Inside(top: 130));
        strip.Content!.Height = rows * height;
        globalEventPaginationScreenList = place.Add<GlobalEventPaginationScreenList>();
        globalEventPaginationScreenList.stage =
        [
            .. Enumerable.Range(0, rows).Select(row => GlobalEventStage.On(
                Kit.Group(strip.Content, "Stage" + (row + 1)),
                [
                    .. Enumerable.Range(0, Regatta.Islands)
                        .Select(i => new Node("Anchor" + (i + 1), strip.Content).At(Regatta.Island(i).X,
                            (row + .5f) * height, 0, 0))
                ]))
        ];
    }

    public override void Init(EventScreen presenter)
    {
        base.Init(presenter);
        _presenter = presenter;
    }

    public override IReadOnlyList<GlobalEventMissionItemView> Items => globalEventPaginationScreenList.Items;
    public override void SetOnItemClick(Action<int, MissionController?> clicked)
        => globalEventPaginationScreenList.OnItemClick += clicked;
    public override void EventScreenInit(IReadOnlyList<MissionController> missions, Action ready)
        => globalEventPaginationScreenList.Init(missions, ready);
    public override void UpdateItemsData(IReadOnlyList<MissionController> missions)
        => globalEventPaginationScreenList.UpdateItemsData(missions, _presenter.GetCurrencyBalance());
    public override void AnimateToMilestone(int milestone, int count) { }

    [ViewSample("globalEvent/eventScreenPuzzle")]
    static void Sample(Node node) => EventSamples.Show(node.Get<EventScreenBaseView>()!);
}

/// <summary>Pages side by side, turned with a swipe or with a button for each.</summary>
public class EventScreenViewSnapScroll : EventScreenBaseView
{
    const int MaxTabs = 3;

    GlobalEventSnapScreenList globalEventSnapScreenList = null!;
    readonly Button[] pageButton = new Button[MaxTabs];
    SnapScroll snapScroll = null!;

    [ViewTemplate("globalEvent/eventScreenSnap")]
    static Node Make()
    {
        var view = Build<EventScreenViewSnapScroll>();
        for (var i = 0; i < MaxTabs; i++)
        {
            var page = i;
            view.pageButton[i] = Kit.Button(view.Node, (i + 1).ToString(), ButtonHue.DarkBlue, () => view.SetPage(page),
                    name: "Page" + (i + 1))
                .At(Width / 2 - 90 + i * 62, 696, 56, 44);
        }
        return view.Node;
    }

    protected override void Road(Node place)
    {
        var strip = Kit.Group(place, "Strip");
        snapScroll = SnapScroll.On(strip);
        List<Node> anchors = [];
        for (var page = 0; page < MaxTabs; page++)
        {
            var holder = new Node("Page" + (page + 1)) { Size = new(Width, 750) };
            for (var i = 0; i < Regatta.Islands; i++)
                anchors.Add(new Node("Anchor", holder).At(Regatta.Island(i).X, Regatta.Middle, 0, 0));
            snapScroll.AddScreenHolder(holder);
        }
        globalEventSnapScreenList = place.Add<GlobalEventSnapScreenList>();
        globalEventSnapScreenList.milestone = [.. anchors];
    }

    public override void Init(EventScreen presenter)
    {
        base.Init(presenter);
        snapScroll.OnScreenChanged += OnSnapScreenChanged;
        OnSnapScreenChanged(0);
    }

    public void SetPage(int page) => snapScroll.SnapScreen(page);

    void OnSnapScreenChanged(int page)
    {
        for (var i = 0; i < MaxTabs; i++)
            pageButton[i].Node.Get<ButtonLook>()!.Colour = i == page ? ButtonHue.Orange : ButtonHue.DarkBlue;
    }

    public override IReadOnlyList<GlobalEventMissionItemView> Items => globalEventSnapScreenList.Items;
    public override void SetOnItemClick(Action<int, MissionController?> clicked)
        => globalEventSnapScreenList.OnItemClick += clicked;
    public override void EventScreenInit(IReadOnlyList<MissionController> missions, Action ready)
        => globalEventSnapScreenList.Init(missions, ready);
    public override void UpdateItemsData(IReadOnlyList<MissionController> missions)
        => globalEventSnapScreenList.UpdateItemsData(missions);
    public override void AnimateToMilestone(int milestone, int count) => SetPage(0);

    [ViewSample("globalEvent/eventScreenSnap")]
    static void Sample(Node node) => EventSamples.Show(node.Get<EventScreenBaseView>()!);
}

/// <summary>One long strip that scrolls towards the player's island.</summary>
public class EventScreenViewParallax : EventScreenBaseView
{
    GlobalEventParallaxScreenList globalEventParallaxScreenList = null!;
    ScrollView scrollRect = null!;

    /// <summary>Seconds.</summary>
    public float snapDuration = 1.5f;

    /// <summary>Islands that stay in sight before the player's own.</summary>
    public int animClamp = 2;

    [ViewTemplate("globalEvent/eventScreenParallax")]
    static Node Make() => Build<EventScreenViewParallax>().Node;

    protected override void Road(Node place)
    {
        var strip = Kit.Group(place, "Strip").Inside(top: 240);
        scrollRect = ScrollView.On(strip, sideways: true);
        var list = globalEventParallaxScreenList = strip.Add<GlobalEventParallaxScreenList>();
        (list.IsHorizontal, list.CellSize, list.ChildAlignment) =
            (true, new(GlobalEventMissionItemView.Width, GlobalEventMissionItemView.Height), Alignment.Center);
    }

    public override IReadOnlyList<GlobalEventMissionItemView> Items => globalEventParallaxScreenList.Items;
    public override void SetOnItemClick(Action<int, MissionController?> clicked)
        => globalEventParallaxScreenList.OnItemClick += clicked;
    public override void EventScreenInit(IReadOnlyList<MissionController> missions, Action ready)
        => globalEventParallaxScreenList.Init(missions, ready);
    public override void UpdateItemsData(IReadOnlyList<MissionController> missions)
        => globalEventParallaxScreenList.UpdateItemsData(missions);

    public override void AnimateToMilestone(int milestone, int count)
        => AnimToValue(Math.Clamp((milestone - animClamp) / (float)Math.Max(1, count - 1), 0, 1));

    public void AnimToValue(float value) =>
        Tween.To(() => scrollRect.HorizontalPosition, v => scrollRect.HorizontalPosition = v, value, snapDuration)
            .Ease(Ease.OutSine).On(this);

    [ViewSample("globalEvent/eventScreenParallax")]
    static void Sample(Node node) => EventSamples.Show(node.Get<EventScreenBaseView>()!);
}
