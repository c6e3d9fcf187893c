namespace Orb.Game.Kit;

/// <summary>
/// A window: frame, awning, title on its sign, perhaps a close button, and the area for what it holds.
/// Its animator has the flag "Open" between the states "Open" and "Closed".
/// </summary>
public sealed class WindowLook : Component
{
    static readonly List<WindowLook> shown = [];
    bool good;
    Label? title;
    Node? sign;

    public Node Content { get; private set; } = null!;
    public Button? Close { get; private set; }
    public Animator Motion { get; private set; } = null!;

    public string Title
    {
        get => title!.Text;
        set
        {
            title!.Text = value;
            Fit();
        }
    }

    /// <param name="good">Good news: a dark frame with running bulbs. Nothing else may have it.</param>
    public WindowLook Build(string words, Action? close, bool good)
    {
        this.good = good;
        // The whole frame grows and fades; the window's own node keeps its place and size for whoever lays it out.
        var frame = new Node("Frame", Node).Stretch();
        frame.Add<Flattened>();
        const float rim = Recipes.Marquee.Width;
        if (good)
        {
            Kit.Piece(frame, "Stall", static (c, r) => Recipes.Marquee.Frame(c, r), 62, "marquee").Inside(-rim, -rim, -rim, -rim);
            new Node("Bulbs", frame).Stretch(-rim, -rim, -rim, -rim).Add<BulbsLook>()
                .Show(
                    static (c, r, step) => Recipes.Marquee.Bulbs(c, Brush.Inset(r, rim * .54f), Unit.RadiusL + rim * .46f, 27, 4.2f, step),
                    "marquee");
        }
        else Kit.Piece(frame, "Stall", static (c, r) => Recipes.Panel.Stall(c, r, drop: 14, blur: 30), 62, "window");
        // A press beside the controls must not reach what lies below.
        frame.Find("Stall")!.Get<Still>()!.HitTarget = true;
        title = Kit.Title(frame, words, 1000);
        sign = title.Node.Parent!;
        sign.AnchoredPosition = new(0, good ? 22 : 16);
        if (close != null)
        {
            Close = Kit.IconButton(frame, "close", ButtonHue.Red, close, round: true, fill: .56f, name: "Close");
            Close.TabOrder = 1;
            Close.Node.Dock(1, 1, good ? 7 : 3, good ? 13 : 7, 42, 42);
        }
        Content = new Node("Content", frame).Stretch(24, 24, 24, 64);
        Motion = Node.Add<Animator>().Flag("Open", on: "Open", off: "Closed").Intro("Open");
        Motion.RealTime = true;
        // Good news have a sound of their own.
        Motion.State("Closed", .16).Call(0, static () => Cue.Give("ui/window_close")).Fade(frame, 0, Ease.InQuad)
            .Scale(frame, .92f, Ease.InQuad);
        Motion.State("Open", .28).Call(0, () =>
            {
                if (!good) Cue.Give("ui/window_open");
            })
            .Fade(frame, 1, time: .1).Scale(frame, Ease.OutBack, (0, .86f), (.28, 1));
        Fit();
        return this;
    }

    /// <summary>Some window is on the screen.</summary>
    public static bool Any => shown.Count > 0;

    /// <summary>Some window brings good news, which nothing else may talk over.</summary>
    public static bool Celebrates => shown.Exists(w => w.good);

    protected override void OnEnable() => shown.Add(this);
    protected override void OnDisable() => shown.Remove(this);
    protected override void OnWake() => Fit();
    protected override void OnRectChanged() => Fit();

    void Fit()
    {
        if (sign == null) return;
        sign.Active = title!.Text != "";
        var room = Node.Size.X > 0 ? Node.Size.X - (Close == null ? 32 : 96) : 1000;
        sign.Size = new(MathF.Min(Kit.Measure(title.Text, title.Style) + 76, room), 52);
    }
}
