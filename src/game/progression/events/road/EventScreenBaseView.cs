using Orb.Bingo.Timer;
using Orb.Common.Client;
using Orb.Common.Client.gui.ugui;
using Orb.Common.Missions;
using Orb.Common.Util;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Common.GlobalEvent;

/// <summary>
/// The event's screen: the sea, and above it what the player has and how long it lasts. Derived views lay out the road.
/// </summary>
public abstract class EventScreenBaseView : RectTransformPanel
{
    protected const float Width = 1334;
    const float Aside = 330, TitleWidth = 400;

    Button closeButton = null!, helpButton = null!;
    Label title = null!, eventTimerText = null!;
    PillLook currency = null!;
    EventRankView eventRank = null!;
    Node eventTimer = null!, animationContainer = null!;
    [NotCopied, Inject] readonly IEvolvingRoadManager? _evolvingRoadManager = null;

    // ---- template

    public static EventScreenBaseView? Create()
        => Env.GetPrefab<EventScreenBaseView>("globalEvent/eventScreen", onlyLoad: true);

    protected static T Build<T>() where T : EventScreenBaseView, new()
    {
        var node = new Node("EventScreen").Stretch();
        var view = node.Add<T>();
        // The headland lies outside: the sky belongs to the buttons.
        var far = Kit.Scenery(node, View.Regatta).At(0, 0, Width, 750).Node;
        (far.Pivot, far.AnchoredPosition, far.Scale) = (new(0, 1), new(-Aside, 0), new((Width + Aside) / Width));
        Kit.Piece(node, "Sea", static (c, _) => Regatta.Sea(c), 0, "regatta sea").At(0, 0, Width, 750);
        view.animationContainer = Kit.Group(node, "Boats");
        foreach (var (x, y, size, tone) in new[]
            { (690f, 250f, .30f, 0x2380CFu), (766f, 242f, .24f, 0xE5438Fu), (840f, 256f, .34f, 0x27A348u) })
            Kit.Piece(view.animationContainer, "Boat",
                    (c, r) => Sail.Draw(c, r.MidX, r.Bottom - 14 * size, size, Hue.Hex(tone)), 6,
                    ("far boat", tone)).At(x - 30, y - 40, 60, 40)
                .Node.Add<Bobbing>();
        view.Road(Kit.Group(node, "Road"));

        view.closeButton = Kit.Button(node, "", ButtonHue.DarkBlue, icon: "back", size: 18, name: "Close")
            .At(88, 70, 132, 46);
        view.closeButton.Node.Add<EscapeKey>();
        view.eventRank = EventRankView.Build(node).At(234, 70, 122, 44);
        view.title = Kit.Title(node, "", TitleWidth);
        view.title.Node.Parent!.Dock(.5f, 1, 0, -66, 0, 52);
        view.eventTimer = Kit.Sea(node, "Time", 22, .95f).At(880, 70, 200, 44);
        Kit.Icon(view.eventTimer, "clock").Centred(26, 22, 30);
        view.eventTimerText = Kit.Text(view.eventTimer, "", Fonts.Strong, Hue.Cream, name: "Left").At(44, 0, 146, 44);
        view.eventTimerText.Rich = true;
        view.currency = Kit.Pill(node, "regatta", size: 20, name: "Points").At(1098, 72, 156, 40);
        view.helpButton = Kit.IconButton(node, "help", round: true, name: "Help").Centred(1294, 93, 46);
        return view;
    }

    /// <summary>Builds what the islands stand on.</summary>
    protected abstract void Road(Node place);

    // ---- the road

    public abstract IReadOnlyList<GlobalEventMissionItemView> Items { get; }

    /// <summary>Makes the islands; calls back when they are there.</summary>
    public abstract void EventScreenInit(IReadOnlyList<MissionController> missions, Action ready);
    public abstract void UpdateItemsData(IReadOnlyList<MissionController> missions);
    public abstract void SetOnItemClick(Action<int, MissionController?> clicked);
    public abstract void AnimateToMilestone(int milestone, int count);

    // ---- what stands above it

    public virtual void Init(EventScreen presenter)
    {
        closeButton.SetText(Text("LB_CLOSE"));
        closeButton.Clicked += presenter.Leave;
        helpButton.Clicked += presenter.ShowHelpDialog;
        currency.Node.Add<HitArea>();
        currency.Node.Add<Button>().Clicked += presenter.ShowHelpDialog;
        SetTimer(-1);
        animationContainer.Active = _evolvingRoadManager!.ThemeAnimationsEnable;
        eventRank.Init(presenter.ShowRankDialog);
        _evolvingRoadManager.Updated += SetRank;
        SetRank(_evolvingRoadManager.CurrentRank);
    }

    protected override void OnDestroy()
    {
        if (_evolvingRoadManager != null) _evolvingRoadManager.Updated -= SetRank;
    }

    public void SetTitle(string name) => title.Retitle(name, TitleWidth);

    /// <param name="seconds">Below 0 there is nothing to tell.</param>
    public void SetTimer(int seconds)
    {
        eventTimer.Active = seconds >= 0;
        eventTimerText.Text = seconds < 0
            ? ""
            : $"<size=14><color=#B9DCE3>{Text("LB_COLLECTIONS_TIMER_ENDS_IN")}</color></size> "
            + seconds.ConvertToNotatedTime();
    }

    void SetRank(int rank)
    {
        eventRank.Node.Active = _evolvingRoadManager is { Enable: true, MaxRank: > 0 };
        eventRank.SetRank(rank, _evolvingRoadManager!.MaxRank, _evolvingRoadManager.DisplayRank);
    }

    public void SetCurrencyBalance(string points) => currency.Text = points;

    /// <summary>Rocks on the waves, in steps as the rest of the scenery.</summary>
    sealed class Bobbing : Component
    {
        const double Steps = 12;
        double shown;

        protected override void OnUpdate()
        {
            var now = Math.Floor(Clock.RealNow * Steps) / Steps;
            if (now == shown || !Lively.On) return;
            shown = now;
            Node.Rotation = 5 * (float)Math.Sin(now * 1.4 + Node.Index);
        }
    }
}
