using System.Collections;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Bingo.BoardGame;

/// <summary>
/// The button that throws, within a ring that fills towards the next throw. It counts the throws in hand.
/// </summary>
public class DiceGauge : Component
{
    Label? count;
    BadgeLook? badge;
    RingOfPower ring = null!;
    Particles sparks = null!;
    Node tip = null!, dice = null!;
    long shown = -1;

    public Button Button { get; private set; } = null!;

    /// <param name="face">What lies on the button.</param>
    public static DiceGauge Build(Node parent, float x, float y, float radius, Action<Node> face)
    {
        var node = new Node("Throw", parent).Place(x - radius, y - radius, radius * 2, radius * 2);
        var gauge = node.Add<DiceGauge>();
        var k = radius / 103;
        Kit.Piece(node, "Gauge", static (c, r) => Boardwalk.Gauge(c, r), 24, "gauge of power");
        gauge.ring = Kit.Group(node, "Power").Add<RingOfPower>();
        gauge.BuildTip(radius, k);
        gauge.Button = Kit.BareButton<Button>(node, ButtonHue.Green, name: "Throw the dice")
            .At(36 * k, 37 * k, 134 * k, 136 * k);
        gauge.Button.Node.Get<ButtonLook>()!.Radius = 67 * k;
        face(gauge.dice = gauge.Button.Node.Get<ButtonLook>()!.Face);
        gauge.Button.Clicked += () => gauge.StartRoutine(gauge.Rattle());
        if (radius < 80) gauge.badge = Kit.Badge(node, dx: -radius * .3f, dy: -radius * .24f);
        else gauge.BuildSign(radius);
        return gauge;
    }

    void BuildSign(float radius)
    {
        Kit.Piece(Node, "Bolt", static (c, r) =>
        {
            c.Disc(r.MidX, r.MidY, 20, Hue.Sea900);
            c.Disc(r.MidX, r.MidY, 17.5f, Hue.Paper0, Hue.Paper200);
            c.Icon("bolt", r.MidX, r.MidY, 29);
        }).Centred(radius, 17, 40);
        var sign = Kit.Sign(Node, "Count", 14, bolts: false).At(radius - 46, radius * 2 - 29, 92, 46);
        Kit.Icon(sign, "dice").At(12, 7, 32, 32);
        count = Kit.Text(sign, "0", Fonts.Amount.At(29), Hue.SunLight).At(44, 0, 42, 46);
        count.LeastScale = .5f;
    }

    /// <summary>Sparks where the ring grows.</summary>
    void BuildTip(float radius, float k)
    {
        tip = new Node("Tip", Node).Dock(.5f, .5f, 0, 0, 1, 1);
        var point = new Node("Sparks", tip).Dock(.5f, .5f, 0, radius - 17 * k, 1, 1);
        sparks = point.Add<Particles>();
        sparks.Rate = 40;
        sparks.Lifetime = (.25f, .5f);
        sparks.Speed = (30, 120);
        sparks.Size = (4, 10);
        (sparks.Colours, sparks.Growth, sparks.Trailing) = ([Hue.SunLight, SKColors.White, Hue.Sun], .3f, true);
    }

    /// <summary>A throw that takes its time is at least seen to be on its way.</summary>
    IEnumerator Rattle()
    {
        var before = shown;
        yield return Wait.RealSeconds(.2);
        for (var turn = 8; !Button.Interactable && shown == before; turn = -turn)
        {
            dice.Rotation = turn;
            yield return Wait.RealSeconds(.07);
        }
        dice.Rotation = 0;
    }

    public bool Interactable { set => Button.Interactable = value; }

    /// <summary>Whole throws stand on the sign, the rest fills the ring.</summary>
    public void Show(long balance, long price)
    {
        var throws = price > 0 ? balance / price : 0;
        var fill = price > 0 ? (float)(balance % price) / price : 0;
        ring.Fill = fill;
        tip.Rotation = -360 * fill;
        if (shown == throws) return;
        var more = shown >= 0 && throws > shown;
        shown = throws;
        if (badge != null) badge.Count = (int)throws;
        if (count == null) return;
        count.Text = throws.ToString();
        if (more) count.Node.Hop();
    }

    public void EnableParticles(bool enabled)
    {
        if (enabled && Lively.On) sparks.Play();
        else sparks.Stop();
    }

    sealed class RingOfPower : Graphic
    {
        float fill;

        public float Fill
        {
            set
            {
                if (fill == value) return;
                fill = value;
                Repaint();
            }
        }

        protected override void Paint(SKCanvas canvas, SKSize size)
        {
            var r = new SKRect(0, 0, size.Width, size.Height);
            Boardwalk.Power(canvas, r, fill);
        }
    }
}
