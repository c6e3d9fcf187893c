using Orb.Bingo.Timer;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Common.GlobalEvent;

/// <summary>
/// The way to the event at the foot of the lobby: what it is called, how long it lasts, and how far the next island is.
/// </summary>
public class GlobalEventButton : Component
{
    const float Width = 390, Height = 112;

    Button button = null!;
    Picture buttonImage = null!;
    Label title = null!, time = null!;
    BarLook progress = null!;
    BadgeLook buttonEventNotification = null!;
    [NotCopied] IGlobalEventManager _eventManager = null!;

    /// <summary>It has come or gone.</summary>
    public event Action? Changed;

    public static GlobalEventButton Build(Node parent)
    {
        var node = new Node("GlobalEvent", parent) { Size = new(Width, Height), Active = false };
        var view = node.Add<GlobalEventButton>();
        Kit.Banner(node, Banner.Regatta, "Ground");
        view.button = node.Add<Button>();
        node.Add<HitArea>();
        view.buttonImage = new Node("Picture", node).At(14, 10, 40, 40).Add<Picture>();
        view.buttonImage.KeepAspect = true;
        view.title = Kit.Text(node, "", Fonts.Subtitle.At(25), new Ink(Hue.SunLight, Drop: 2, DropColor: Hue.Sea950),
                Align.Left, "Title")
            .At(60, 12, 180, 36);
        // Long names end before the boat.
        view.title.LeastScale = .7f;
        Kit.Icon(node, "clock").At(24, 50, 22, 22);
        view.time = Kit.Text(node, "", Fonts.Strong.At(15), Hue.Cream, Align.Left, "Time").At(52, 50, 180, 22);
        view.progress = Kit.Bar(node, 0, Hue.Mint, textSize: 14, name: "Progress").At(22, 78, 200, 22);
        view.buttonEventNotification = Kit.Badge(node, dx: -10, dy: -6);
        return view;
    }

    public void Init(IGlobalEventManager eventManager)
    {
        _eventManager = eventManager;
        _eventManager.OnChangeEventStatus += EventStatusChanged;
        _eventManager.OnRewardClaimed += UpdateCount;
        _eventManager.OnTimerChange += ShowTime;
        _eventManager.OnTimerEnd += OnTimeEnd;
        button.Clicked += OnButtonClick;
        EventStatusChanged();
    }

    protected override void OnDestroy()
    {
        if (_eventManager == null) return;
        _eventManager.OnChangeEventStatus -= EventStatusChanged;
        _eventManager.OnRewardClaimed -= UpdateCount;
        _eventManager.OnTimerChange -= ShowTime;
        _eventManager.OnTimerEnd -= OnTimeEnd;
    }

    void EventStatusChanged()
    {
        if (!_eventManager.Enabled)
        {
            Activate(false);
            return;
        }
        var road = _eventManager.CurrentMission!;
        title.Text = road.Name;
        ShowTime(road.GetRemainingTime());
        var next = road.GetSubmissions().Find(m => !m.IsFinishedOrCompleted);
        progress.Node.Active = next != null;
        if (next != null)
            (progress.Value, progress.Text) =
                (next.GetProgress(), $"{next.GetTotalTargetValue():0}/{next.GetTargetValue()}");
        UpdateCount(0);
        if (Node.Active) return;
        // It comes with its picture.
        if (_eventManager.GlobalEventFactory is { } pictures) pictures.GetEventSprite(Show, inHeader: false);
        else Activate(true);
    }

    void Show(Sprite? picture)
    {
        if (Destroyed || !_eventManager.Enabled) return;
        buttonImage.Sprite = picture;
        Activate(true);
    }

    public void Activate(bool on)
    {
        if (Node.Active == on) return;
        Node.Active = on;
        Changed?.Invoke();
    }

    void ShowTime(int seconds)
        => time.Text = Text("LB_GLOBAL_MISSION_EVENT_TIME_LEFT",
            [new("time", seconds.ConvertToNotatedTime())]);

    void UpdateCount(long claimed) => buttonEventNotification.Count = _eventManager.ReadyToClaimedMissionsCount;
    void OnTimeEnd() => Activate(false);

    void OnButtonClick()
    {
        if (_eventManager.Enabled) _eventManager.OpenEventScreen();
    }
}
