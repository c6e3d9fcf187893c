using System.Numerics;
using Orb.Common.Client.gui.ugui;
using Orb.Common.Util.support;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Bingo.Casino.Slots;

/// <summary>Draws winning lines over the reels, and the coins that they bring.</summary>
public sealed class WinLinesController
{
    const double DELAY = .05, Shown = 1.5, Fading = .25;
    const float _lineSize = 16;

    /// <summary>Seconds after which a win has been seen, by its type.</summary>
    static readonly float[] _durCount = [.1f, 1, 1.5f, 2, 2];

    /// <summary>How far each line's colour lies from the first one's, in turns of the colour wheel.</summary>
    static readonly float[] lineColors = [0, .2f, .3f, .1f, .65f, .7f, .8f, .4f, .5f, .9f, .6f];

    readonly List<WinLine> lines = [];
    readonly List<Tween> animations = [], lineDelayAnimations = [];
    AbstractSlotMachine? slotMachine;
    WinLineCanvas? canvas;
    int reelsCount, visibleSymbolCount;

    /// <summary>Draws above all symbols of the machine's reels.</summary>
    public void Init(AbstractSlotMachine machine)
    {
        ForceRemoveAllWinLines();
        (slotMachine, reelsCount, visibleSymbolCount) = (machine, machine.ReelCount, machine.VisibleSymbolCount);
        canvas = machine.Factory.CreateWinLine(machine.View!.LinesParent);
        SetAlphaWinAmount(0);
    }

    public void Clear()
    {
        ForceRemoveAllWinLines();
        canvas.Live()?.Node.Destroy();
        (slotMachine, canvas) = (null, null);
    }

    public string GetWinLineIndex(int line) => PayLine.Key(reelsCount, visibleSymbolCount, line);
    public void SetAlphaWinAmount(float alpha) => canvas!.AmountAlpha = alpha;

    float Alpha
    {
        get => canvas is { Destroyed: false } c ? c.Alpha : 0;
        set
        {
            if (canvas is { Destroyed: false } c) c.Alpha = c.AmountAlpha = value;
        }
    }

    public Tween ShowWinLine(int line, string amount, Action? completed, int colorIndex)
    {
        Alpha = 1;
        canvas!.Amount = amount;
        var drawn = new Node($"WinLine_{line}", canvas.Lines).Stretch().Add<WinLine>();
        (drawn.Points, drawn.Thickness, drawn.Tone) =
            (Points(PayLine.GetPatternForLine(GetWinLineIndex(line))!), _lineSize, Tone(colorIndex));
        drawn.Node.Index = 0;
        lines.Add(drawn);
        return Tween.To(() => Alpha, v => Alpha = v, 0, Fading).Delay(Math.Max(0, Shown - DELAY * colorIndex)).OnComplete(() =>
        {
            if (lines.Remove(drawn)) drawn.Node.Destroy();
            completed?.Invoke();
        });
    }

    static SKColor Tone(int colorIndex)
    {
        var first = Reels.LineTones[0];
        first.ToHsl(out var hue, out var saturation, out var light);
        return SKColor.FromHsl((hue + lineColors[colorIndex % lineColors.Length] * 360) % 360, saturation, light);
    }

    /// <summary>All of them, one shortly after the other, each in its own colour.</summary>
    public Tween ShowWinLines(IReadOnlyList<int> numbers, string amount, int winType, Action? completed)
    {
        animations.Clear();
        lineDelayAnimations.Clear();
        for (var i = 0; i < numbers.Count; i++)
        {
            var (number, color) = (numbers[i], i);
            lineDelayAnimations.Add(TweenMax.delayedCall(i * DELAY, () => animations.Add(ShowWinLine(number, amount, null, color))));
        }
        animations.Add(TweenMax.delayedCall(_durCount[winType], completed));
        return Tween.Call(Shown + 3 * Fading, () =>
        {
            foreach (var a in animations.ToArray()) a.Complete();
            ForceRemoveAllWinLines();
        });
    }

    public void ForceRemoveAllWinLines()
    {
        foreach (var pending in lineDelayAnimations) pending.Kill();
        lineDelayAnimations.Clear();
        foreach (var line in lines) line.Node.Destroy();
        lines.Clear();
    }

    /// <summary>Through the middles of the symbols, from one edge of the reels to the other.</summary>
    List<Vector2> Points(int[] pattern)
    {
        var machine = slotMachine!;
        var points = new List<Vector2>();
        float edge = machine.getSymbolWidth(0) / 2f, height = machine.getSymbolHeight(0);
        for (var reel = 0; reel < pattern.Length; reel++)
        {
            var on = machine.GetReelViewByReelID(reel);
            var y = on.Height / 2 - height / 2 - pattern[reel] * height;
            if (reel == 0) Add(-edge);
            Add(0);
            if (reel == pattern.Length - 1) Add(edge);

            void Add(float x) => points.Add(canvas!.Lines.ToLocal(on.ToWorld(new(x, y))) - canvas.Lines.Rect.Min);
        }
        return points;
    }
}

/// <summary>One line: dark at its edge, bright in its middle.</summary>
public sealed class WinLine : LineStrip
{
    SKColor tone;

    public WinLine() => Kept = true;
    public SKColor Tone { get => tone; set => Set(ref tone, value); }
    protected override void Stroke(SKCanvas canvas, SKPath path) => Reels.Line(canvas, path, tone);
    protected override float Bleed => 30;
    protected override SKRect Extent(SKSize size) => SKRect.Inflate(base.Extent(size), 14, 14);
}

/// <summary>What lies over the reels while they pay: the lines, and their coins on a sign.</summary>
public sealed class WinLineCanvas : RectTransformPanel
{
    Node sign = null!;
    Caption amount = null!;

    public Node Lines { get; private set; } = null!;
    public float Alpha { get => Group(Lines).Alpha; set => Group(Lines).Alpha = value; }
    public float AmountAlpha { set { Group(sign).Alpha = amount.Text == "" ? 0 : value; } }
    static CanvasGroup Group(Node node) => node.GetOrAdd<CanvasGroup>();

    public string Amount
    {
        set
        {
            amount.Text = value;
            sign.Size = new(Kit.Measure(value, amount.Style) + 90, 52);
            AmountAlpha = 1;
        }
    }

    [ViewTemplate("Slots/Core/shared_prefabs/WinLine_amount")]
    static Node Build()
    {
        var node = new Node("WinLines").Stretch();
        var view = node.Add<WinLineCanvas>();
        view.Lines = Kit.Group(node, "Lines");
        view.sign = Kit.Sign(node, "Amount", 26, bolts: false).Dock(.5f, 0, 0, -2, 150, 52);
        view.amount = Kit.Caption(view.sign, "coin", "", Fonts.Amount.At(34), Hue.SunLight, iconSize: 38, gap: 6);
        view.amount.Inside(14, 0, 14);
        return node;
    }

    [ViewSample("Slots/Core/shared_prefabs/WinLine_amount")]
    static void Sample(Node node)
    {
        node.At(SlotTheme.Window.Left, SlotTheme.Window.Top, SlotTheme.Window.Width, SlotTheme.Window.Height);
        var view = node.Get<WinLineCanvas>()!;
        view.Amount = "250";
        var line = Kit.Group(view.Lines, "Line").Add<WinLine>();
        (line.Points, line.Thickness, line.Tone) =
            ([new(0, 270), new(200, 270), new(450, 90), new(700, 270), new(900, 270)], 16, Reels.LineTones[0]);
    }
}
