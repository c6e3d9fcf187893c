using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Game.Kit;

/// <summary>
/// A countdown on a large glass ball in a ring that empties. For the last ten seconds it is red and can be heard; without a time it is the
/// golden ball.
/// </summary>
public sealed class ClockLook : Component
{
    const float Rim = .07f;
    Still? glass, shine;
    Arc? ring;
    Label? time;
    bool? soon;
    int shown = -1;

    public ClockLook Build()
    {
        ring = new Node("Ring", Node).Stretch().Add<Arc>();
        glass = Kit.Piece(Node, "Glass", static (_, _) => { });
        time = Kit.Text(Node, "", Fonts.Amount, Hue.Ink, name: "Time");
        shine = Kit.Piece(Node, "Shine", static (c, r) => Ball.Shine(c, r.MidX, r.MidY, r.Width / 2 * (1 - Rim * 2)), 0, "clock shine");
        Show(0, 0);
        return this;
    }

    /// <summary>Shows whole seconds of a span; 0 when nobody knows how long.</summary>
    public void Show(double seconds, double of)
    {
        var whole = Math.Max(0, (int)Math.Ceiling(seconds));
        ring!.Left = of > 0 ? (float)(seconds / of) : 0;
        if (whole == shown) return;
        if (whole == shown - 1 && Node.ActiveInTree && whole is 10 or > 0 and <= 5) Cue.Give(whole == 10 ? "ui/hurry" : "ui/countdown");
        shown = whole;
        time!.Text = whole == 0 ? "" : whole > 99 ? $"{whole / 60}:{whole % 60:00}" : whole.ToString();
        shine!.Node.Active = whole > 0;
        Dress(whole);
        if (soon == true && Lively.On && Node.InWorld)
        {
            time.Node.Scale = new(1.18f);
            time.Node.ScaleTo(1, .35);
        }
    }

    void Dress(int seconds)
    {
        var (late, known) = (seconds <= 10, seconds > 0);
        ring!.Tone = late ? Hue.Soon : Hue.Calm;
        soon = late && known;
        glass!.Show((c, r) =>
        {
            float x = r.MidX, y = r.MidY, radius = r.Width / 2 * (1 - Rim * 2);
            if (!known)
            {
                Ball.Draw(c, x, y, radius, 0);
                return;
            }
            Ball.Glass(c, x, y, radius, late ? 50 : 1);
            c.Disc(x, y, radius * .71f, Hue.Sea950.A(.28f));
            c.Disc(x, y, radius * .68f, Hue.Paper0, Hue.Paper200);
        }, 20, ("clock", late, known));
        Fit();
    }

    protected override void OnWake() => Fit();
    protected override void OnRectChanged() => Fit();
    void Fit()
    {
        if (time != null) time.Style = Fonts.Amount.At(Node.Size.X * (time.Text.Length > 2 ? .2f : .3f));
    }

    sealed class Arc : Graphic
    {
        float left;
        SKColor tone = Hue.Calm;

        public float Left
        {
            get => left;
            set
            {
                value = MathF.Round(Math.Clamp(value, 0, 1) * 360) / 360;
                if (left == value) return;
                left = value;
                Repaint();
            }
        }
        public SKColor Tone { get => tone; set => Set(ref tone, value); }

        protected override void Paint(SKCanvas c, SKSize size)
        {
            float r = size.Width / 2, width = r * Rim * 1.3f;
            var oval = Brush.Rect(width, width, size.Width - width * 2, size.Width - width * 2);
            c.Disc(r, r, r, Hue.SunLight, Hue.Brass);
            c.Disc(r, r, r - 3, Hue.Sea900);
            if (left > 0) c.Arc(oval, -90, 360 * left, width, tone);
        }
    }
}
