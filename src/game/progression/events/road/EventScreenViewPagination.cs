using Orb.Common.Missions;
using Orb.Common.Util;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Common.GlobalEvent;

/// <summary>The road in stages, of which one is seen at a time. A boat shows how far the player has come.</summary>
public class EventScreenViewPagination : EventScreenBaseView
{
    const int Stages = 3;

    GlobalEventPaginationScreenList globalEventPaginationScreenList = null!;
    Button prevButton = null!, nextButton = null!;
    Node paginationContainer = null!;
    Label paginationLabel = null!;
    RegattaCourse[] courses = [];
    [NotCopied] EventScreen _presenter = null!;
    int _currentStage;

    [ViewTemplate("globalEvent/eventScreen")]
    static Node Make()
    {
        var view = Build<EventScreenViewPagination>();
        var pages = view.paginationContainer = new Node("Pages", view.Node).At(Width / 2 - 232, 694, 464, 46);
        view.prevButton = Kit.Button(pages, "", ButtonHue.DarkBlue, view.OnPrevious, "back", 17, name: "Previous")
            .At(0, 0, 150, 46);
        view.nextButton = Kit.Button(pages, "", ButtonHue.DarkBlue, view.OnNext, "next", 17, name: "Next")
            .At(314, 0, 150, 46);
        view.paginationLabel =
            Kit.Text(Kit.Sea(pages, "Page", 19, .95f).At(166, 3, 132, 38), "", Fonts.Strong, Hue.Cream)
                .Inside(10, 0, 10);
        return view.Node;
    }

    protected override void Road(Node place)
    {
        globalEventPaginationScreenList = place.Add<GlobalEventPaginationScreenList>();
        var stages = Enumerable.Range(0, Stages).Select(i => Kit.Group(place, "Stage" + (i + 1))).ToArray();
        courses = [.. stages.Select(s => s.Add<RegattaCourse>().Build())];
        globalEventPaginationScreenList.stage =
            [.. stages.Zip(courses, (s, course) => GlobalEventStage.On(s, course.Anchors))];
    }

    public override void Init(EventScreen presenter)
    {
        base.Init(presenter);
        _presenter = presenter;
        prevButton.SetText(Text("LB_GLOBAL_MISSION_EVENT_PREV_STAGE_BUTTON"));
        nextButton.SetText(Text("LB_GLOBAL_MISSION_EVENT_NEXT_STAGE_BUTTON"));
        SetStage(0);
    }

    public void SetVisibilityOfPaginationContainer(bool visible) => paginationContainer.Active = visible;

    // ---- the islands

    public override IReadOnlyList<GlobalEventMissionItemView> Items => globalEventPaginationScreenList.Items;
    public override void SetOnItemClick(Action<int, MissionController?> clicked)
        => globalEventPaginationScreenList.OnItemClick += clicked;
    public override void EventScreenInit(IReadOnlyList<MissionController> missions, Action ready)
        => globalEventPaginationScreenList.Init(missions, ready);

    public override void UpdateItemsData(IReadOnlyList<MissionController> missions)
    {
        globalEventPaginationScreenList.UpdateItemsData(missions, _presenter.GetCurrencyBalance());
        var done = missions.TakeWhile(m => m.IsFinishedOrCompleted).Count();
        var way = done + (done < missions.Count ? missions[done].GetProgress() : 0);
        for (var i = 0; i < courses.Length; i++) courses[i].Sailed = way - i * Regatta.Islands;
    }

    // ---- stages

    public void SetStage(int number)
    {
        if (number is < 0 or >= Stages) return;
        prevButton.Node.Active = number > 0;
        nextButton.Node.Active = number < Stages - 1;
        paginationLabel.Text = $"{Text("LB_PAGE")} {number + 1} / {Stages}";
        globalEventPaginationScreenList.SetStage(number);
        _currentStage = number;
    }

    public void OnPrevious() => SetStage(_currentStage - 1);
    public void OnNext() => SetStage(_currentStage + 1);

    /// <summary>The stage that holds an island; -1 when all are done.</summary>
    public int GetRecommendedPage(int milestone) => globalEventPaginationScreenList.StageOf(milestone);
    public override void AnimateToMilestone(int milestone, int count) => SetStage(GetRecommendedPage(milestone));

    [ViewSample("globalEvent/eventScreen")]
    static void Sample(Node node) => EventSamples.Show(node.Get<EventScreenBaseView>()!);
}

/// <summary>The way between the islands of one screen, and the boat at the last one that was reached.</summary>
sealed class RegattaCourse : Component
{
    Still way = null!;
    Node boat = null!;
    float sailed = -1;

    public Node[] Anchors { get; private set; } = [];

    public RegattaCourse Build()
    {
        way = Kit.Group(Node, "Way").At(0, 0, 1334, 750).Add<Still>();
        // The lower islands lie before the upper ones.
        Anchors =
        [
            .. Enumerable.Range(0, Regatta.Islands).Select(i
                => new Node("Anchor" + (i + 1), Node).At(Regatta.Island(i).X, Regatta.Middle, 0, 0))
        ];
        foreach (var upper in Anchors.Where((_, i) => i % 2 == 1).Reverse()) upper.Index = way.Node.Index + 1;
        boat = Kit.Piece(Node, "Boat", static (c, r) => Sail.Draw(c, r.MidX, r.Bottom - 20, 1, crew: "puffin-cheer"), 8,
                "regatta boat")
            .At(0, 0, 100, 124).Node;
        Sailed = 0;
        return this;
    }

    /// <summary>
    /// In islands: at 1 the boat has reached the first one. It may be on an earlier or a later screen.
    /// </summary>
    public float Sailed
    {
        set
        {
            // This many pictures are enough for the eye.
            var step = MathF.Round(Math.Clamp(value, 0, Regatta.Islands + 1) * 8) / 8;
            var island = (int)MathF.Floor(value);
            boat.Active = island is >= 0 and <= Regatta.Islands;
            var harbour = island < 1
                ? new(-56, Regatta.Middle - Regatta.Tack)
                : Regatta.Island(Math.Min(island, Regatta.Islands) - 1);
            // Beyond the last island the window ends.
            boat.At(harbour.X + (island == Regatta.Islands ? -158 : 58), harbour.Y - 96, 100, 124);
            if (step == sailed) return;
            sailed = step;
            way.Show((c, _) => Regatta.Way(c, step), 0, ("regatta way", step));
        }
    }
}
