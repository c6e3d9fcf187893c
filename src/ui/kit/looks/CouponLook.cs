using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Game.Kit;

public enum CouponState { Running, Done, Next }

/// <summary>
/// A task on a paper slip: what to do, how far it is, and on the stub what it pays. Once it is done it shines and can be cashed;
/// afterwards its place waits for the next one. 128 units high.
/// </summary>
public sealed class CouponLook : Component
{
    public const float Height = 128, Stub = 146;
    const float Left = 116, Side = 22;
    static readonly SKColor[] gold =
            [Hue.Hex(0xFFCF5C), Hue.Hex(0xF7A128)], sea = [Hue.Hex(0x9BE4DE), Hue.Hex(0x55BBC6)],
        rose = [Hue.Hex(0xFBC0D8), Hue.Hex(0xEF8BB4)],
        mint = [Hue.Hex(0xC9EFB4), Hue.Hex(0x86CB79)];

    /// <summary>Colours of the stub.</summary>
    public enum Tone { Gold, Sea, Rose, Mint }

    CouponState state = (CouponState)(-1);
    Tone tone;
    Node running = null!, done = null!, slip = null!, next = null!;
    Still ground = null!;
    Label nextTitle = null!, nextTime = null!;
    PictureLook nextClock = null!;

    public PictureLook Icon { get; private set; } = null!;
    public Label Title { get; private set; } = null!;
    public BarLook Bar { get; private set; } = null!;
    public Button GiveUp { get; private set; } = null!;
    public Label Completed { get; private set; } = null!;
    public Button Collect { get; private set; } = null!;

    /// <summary>What it pays is drawn on this.</summary>
    public Node Pay { get; private set; } = null!;

    /// <summary>How long it runs, or how long its place waits.</summary>
    public IText Time { get; private set; } = null!;
    public string NextTitle
    {
        set
        {
            nextTitle.Text = value;
            Arrange();
        }
    }

    public CouponState State { get => state; set { if (SetField(ref state, value)) Show(); } }
    public Tone Colour { get => tone; set { if (SetField(ref tone, value)) Show(); } }

    public CouponLook Build()
    {
        slip = Kit.Group(Node, "Slip");
        ground = Kit.Piece(slip, "Ground", static (_, _) => { });
        Kit.Piece(slip, "Disc", static (c, r) =>
        {
            c.Disc(r.MidX, r.MidY, 42, Hue.SunLight, Hue.Brass);
            c.Disc(r.MidX, r.MidY, 39, Hue.Hex(0x2A93AD), Hue.Hex(0x0F4A64));
        }, 2, "coupon disc").Centred(58, Height / 2, 84);
        Icon = Kit.Icon(slip, "", shadow: true).Centred(58, Height / 2, 54);
        Title = Kit.Text(slip, "", Fonts.Heading.At(19), Hue.Ink, Align.Left, "Title").Inside(Left, 14, Stub + 14, Height - 42);

        running = Kit.Group(slip, "Running");
        Bar = Kit.Bar(running, 0, Hue.Mint, "", 15).Inside(Left, 52, Stub + Side, Height - 78);
        Kit.Icon(running, "clock", name: "Clock").Centred(Left + 11, Height - 26, 24);
        var time = Kit.Text(running, "", Fonts.Label, Hue.InkSoft, Align.Left, "Time").Inside(Left + 28, Height - 38, Stub + 70, 14);
        GiveUp = Kit.IconButton(running, "trash", ButtonHue.Gray, fill: .68f, name: "GiveUp");
        GiveUp.Node.Dock(1, 0, -(Stub + Side), 7, 36, 36);

        done = Kit.Group(slip, "Done");
        Kit.Icon(done, "check", name: "Check").Centred(Left + 13, Height - 41, 32);
        Completed = Kit.Text(done, "", Fonts.Strong, Hue.Hex(0x0A5C28), Align.Left, "Completed").Inside(Left + 34, 64, Stub + 196, 18);
        Collect = Kit.Button(done, "", ButtonHue.Green, size: 22, name: "Collect");
        Collect.Node.Dock(1, 0, -(Stub + Side), 14, 168, 54);
        Pay = new Node("Pay", slip) { AnchorMin = new(1, 0), AnchorMax = new(1, 1), Pivot = new(1, .5f), SizeDelta = new(Stub, 0) };

        next = Kit.Group(Node, "Next");
        Kit.Piece(next, "Place", static (c, r) => Coupon.Place(c, r), 2, "coupon place");
        nextClock = Kit.Icon(next, "clock", name: "Clock");
        nextTitle = Kit.Text(next, "", Fonts.Heading.At(19), Hue.InkSoft, Align.Left, "Title");
        nextTime = Kit.Text(next, "", Fonts.Amount.At(26), Hue.Ink, Align.Left, "Time");
        Time = new Times(text =>
        {
            time.Text = nextTime.Text = text;
            Arrange();
        });
        State = CouponState.Running;
        return this;
    }

    void Show()
    {
        slip.Active = state != CouponState.Next;
        next.Active = state == CouponState.Next;
        (running.Active, done.Active) = (state == CouponState.Running, state == CouponState.Done);
        var (shines, colours) = (state == CouponState.Done,
            tone switch { Tone.Sea => sea, Tone.Rose => rose, Tone.Mint => mint, _ => gold });
        ground.Show((c, r) =>
        {
            if (shines) c.Glow(r, 16, 1, 14, Hue.Sun.A(.8f));
            Coupon.Draw(c, r, Stub, shines ? [Hue.Hex(0xFFF6D2), Hue.Hex(0xFFE59A)] : [SKColors.White, Hue.Paper100], colours,
                shines ? Hue.Brass : null, shines ? 2.5f : 1.5f);
        }, 22, ("coupon", shines, tone));
    }

    protected override void OnWake() => Arrange();
    protected override void OnRectChanged() => Arrange();

    /// <summary>The words for the next task stand in the middle, whatever their length.</summary>
    void Arrange()
    {
        if (nextTime == null) return;
        float middle = Height / 2, time = Kit.Measure(nextTime.Text, nextTime.Style) + 2, gap = nextTime.Text == "" ? 0 : 12;
        var said = MathF.Min(Kit.Measure(nextTitle.Text, nextTitle.Style) + 2, MathF.Max(0, Node.Size.X - time - 110));
        var left = (Node.Size.X - 58 - said - gap - time) / 2;
        nextClock.Centred(left + 23, middle, 46);
        nextTitle.At(left + 58, 0, said, Height);
        nextTime.At(left + 58 + said + gap, 0, time, Height);
    }

    sealed class Times(Action<string> set) : IText
    {
        string text = "";
        public string Text
        {
            get => text;
            set
            {
                if (text == value) return;
                text = value;
                set(value);
            }
        }
    }
}
