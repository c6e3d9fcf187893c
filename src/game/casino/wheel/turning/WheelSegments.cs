using Orb.Bingo.Coins;
using Orb.Common.Client.gui.ugui;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Common.WheelOfFortune;

/// <summary>One prize of the wheel. Its node lies on the wheel's middle and is turned.</summary>
public class WheelOfFortuneWheelSegment : RectTransformPanel
{
    public const string Template = "WheelOfFortune/prizeCoins";

    protected Label label = null!;
    protected Still wedge = null!, light = null!;

    /// <summary>How long it wants to be looked at before the result comes.</summary>
    protected float completionDelay = .4f;
    public float CompletionDelay => completionDelay;
    protected virtual SectorExtra Extra => SectorExtra.None;

    [ViewTemplate(Template)] static Node Make() => Build<WheelOfFortuneWheelSegment>().Node;

    protected static T Build<T>() where T : WheelOfFortuneWheelSegment, new()
    {
        var segment = new Node("Segment") { SizeDelta = new(0) }.Add<T>();
        segment.wedge = Kit.Piece(segment.Node, "Wedge", static (_, _) => { });
        segment.light = Kit.Piece(segment.Node, "Light", static (_, _) => { });
        segment.light.Node.Active = false;
        segment.label = Kit.Text(segment.Node, "", FortuneWheel.Value(200), Hue.Ink, name: "Value");
        return segment;
    }

    /// <param name="step">Its width in degrees.</param>
    /// <param name="doubles">Its win can be doubled on another wheel.</param>
    public virtual void Shape(float radius, float step, int index, WheelMetal metal, bool doubles)
    {
        var half = step >= 180 ? radius : radius * MathF.Sin(step / 2 * MathF.PI / 180);
        var extra = doubles ? SectorExtra.Double : Extra;
        wedge.Show((c, r) => FromMiddle(c, r, () => metal.Paint(c, () => FortuneWheel.Sector(c, radius, step, index, extra))), 2,
            ("sector", radius, step, index % 4, extra, metal.Name)).At(-half, -radius, half * 2, radius);
        light.Show((c, r) => FromMiddle(c, r, () => FortuneWheel.WinnerLight(c, radius, step, extra)), 8,
            ("sector light", radius, step, extra)).At(-half, -radius, half * 2, radius);
        (label.Style, label.Ink) = (FortuneWheel.Value(radius), FortuneWheel.ValueInk(index, metal));
        var box = FortuneWheel.ValueBox(radius);
        label.At(box.Left, box.Top, box.Width, box.Height);
    }

    /// <summary>Draws where the wheel's middle, at the foot of the box, is the origin.</summary>
    internal static void FromMiddle(SkiaSharp.SKCanvas c, SkiaSharp.SKRect r, Action draw)
    {
        c.Save();
        c.Translate(r.MidX, r.Bottom);
        draw();
        c.Restore();
    }

    public virtual void UpdateSegment(int sectorType, long sectorValue) => label.Text = (WOFSectorType)sectorType switch
    {
        WOFSectorType.upgrade => "upgrade",
        WOFSectorType.credits => CoinsExtensions.MoneyToString(sectorValue),
        WOFSectorType.vip => $"vip: {sectorValue}",
        WOFSectorType.svip => $"svip: {sectorValue}",
        WOFSectorType.voucher => $"voucher: {sectorValue}",
        _ => label.Text,
    };

    /// <summary>The wheel will stop here in this many seconds.</summary>
    public virtual void DoLandEffect(float secondsUntilLanding) { }

    public void ShowWon(bool won)
    {
        light.Node.Active = won;
        if (won) label.Node.Hop();
    }
}

/// <summary>A prize that brings something besides: its picture blinks when the wheel stops there.</summary>
public abstract class BlinkingSegment : WheelOfFortuneWheelSegment
{
    const string Blink = "blink";
    const float animationTriggerTimeOffset = .1f;

    Animator animator = null!;

    protected static T BuildBlinking<T>() where T : BlinkingSegment, new()
    {
        var segment = Build<T>();
        segment.completionDelay = .9f;
        segment.animator = segment.Node.Add<Animator>();
        segment.animator.State("still");
        var blink = segment.animator.State(Blink, .8);
        foreach (var part in (Node[])[segment.wedge.Node, segment.light.Node])
            blink.Scale(part, Ease.InOutSine, (0, 1), (.2, 1.05f), (.4, 1), (.6, 1.05f), (.8, 1));
        return segment;
    }

    public override void DoLandEffect(float secondsUntilLanding) => Delay.Call(animationTriggerTimeOffset + secondsUntilLanding, () =>
    {
        if (!Destroyed) animator.Trigger(Blink);
    });
}

public class WheelOfFortuneWheelRespinSegment : BlinkingSegment
{
    public new const string Template = "WheelOfFortune/prizeCoins_respin";
    protected override SectorExtra Extra => SectorExtra.Respin;
    [ViewTemplate(Template)] static Node Make() => BuildBlinking<WheelOfFortuneWheelRespinSegment>().Node;
}

public class WheelOfFortuneWheelSpinwinSegment : BlinkingSegment
{
    public new const string Template = "WheelOfFortune/prizeCoins_spinwin";
    protected override SectorExtra Extra => SectorExtra.Spins;
    [ViewTemplate(Template)] static Node Make() => BuildBlinking<WheelOfFortuneWheelSpinwinSegment>().Node;
}

/// <summary>What may become of a win that was staked.</summary>
public class WheelOfFortuneDonSegment : WheelOfFortuneWheelSegment
{
    public new const string Template = "WheelOfFortune/DoubleOrNothing/prizeCoins_DoN";

    Label doubleLabel = null!, evenLabel = null!;
    WOFSectorType kind;

    protected override SectorExtra Extra => kind switch
    {
        WOFSectorType.doubleReward => SectorExtra.Doubled,
        WOFSectorType.even => SectorExtra.Kept,
        _ => SectorExtra.Lost,
    };

    [ViewTemplate(Template)]
    static Node Make()
    {
        var segment = Build<WheelOfFortuneDonSegment>();
        segment.doubleLabel = Kit.Text(segment.Node, "", Fonts.Strong, Hue.Ink, name: "Double");
        segment.evenLabel = Kit.Text(segment.Node, "", Fonts.Strong, Hue.Ink, name: "Even");
        segment.doubleLabel.Localize("LB_WOF_DOUBLE");
        segment.evenLabel.Localize("LB_WOF_EVEN");
        (segment.doubleLabel.Node.Active, segment.evenLabel.Node.Active) = (false, false);
        return segment.Node;
    }

    public override void UpdateSegment(int sectorType, long sectorValue)
    {
        kind = (WOFSectorType)sectorType;
        (doubleLabel.Node.Active, evenLabel.Node.Active) = (kind == WOFSectorType.doubleReward, kind == WOFSectorType.even);
        label.Text = kind switch
        {
            WOFSectorType.doubleReward => CoinsExtensions.MoneyToString(sectorValue * 2),
            WOFSectorType.even => CoinsExtensions.MoneyToString(sectorValue),
            WOFSectorType.nothing => CoinsExtensions.MoneyToString(0),
            _ => label.Text,
        };
    }

    public override void Shape(float radius, float step, int index, WheelMetal metal, bool doubles)
    {
        base.Shape(radius, step, index, metal, doubles);
        foreach (var word in new[] { doubleLabel, evenLabel })
        {
            (word.Style, word.Ink) = (Fonts.Strong.At(radius * .09f), label.Ink);
            word.At(-radius * .3f, -radius * .7f, radius * .6f, radius * .13f);
        }
    }
}

/// <summary>The bar and the pin between two prizes.</summary>
public class WheelOfFortuneWheelSeparator : RectTransformPanel
{
    const string Template = "WheelOfFortune/separator_";

    Still bar = null!;

    [ViewTemplate(Template + "classic")] static Node Classic() => Build("classic");
    [ViewTemplate(Template + "silver")] static Node Silver() => Build("silver");
    [ViewTemplate(Template + "diamond")] static Node Diamond() => Build("diamond");

    static Node Build(string metal)
    {
        var separator = new Node("Separator") { SizeDelta = new(0) }.Add<WheelOfFortuneWheelSeparator>();
        separator.bar = Kit.Piece(separator.Node, metal, static (_, _) => { });
        return separator.Node;
    }

    public static WheelOfFortuneWheelSeparator Create(Node parent, string assetName, float radius)
    {
        var path = Template + assetName;
        var separator = Templates.Build(Templates.Has(path) ? path : Template + nameof(WoFType.classic), parent)!
            .Get<WheelOfFortuneWheelSeparator>()!;
        var (bar, metal) = (separator.bar, WheelMetal.Of(separator.bar.Node.Name));
        var half = radius * .05f;
        bar.Show((c, r) => WheelOfFortuneWheelSegment.FromMiddle(c, r, () => metal.Paint(c, () => FortuneWheel.Pin(c, radius))), half, ("wheel pin", radius, metal.Name)).At(-half, -radius, half * 2, radius);
        return separator;
    }
}
