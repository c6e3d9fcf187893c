using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Game.Kit;

/// <summary>One cell of a bingo card. All cells that look alike share one picture, so a change costs one small copy.</summary>
public sealed class CellLook : Graphic
{
    int number;
    bool pattern, pressed, bare, treasure, urgent;
    CellState state;
    CardSkin skin = CardSkin.Sea;
    Stamp? dauber;
    SKColor? awaited;
    [NotCopied] Tween? pulse;

    /// <summary>
    /// Seconds of a beat and the rest after it; all cells beat together. The last missing number beats twice, and stronger.
    /// </summary>
    const double Beat = 1.2;
    static readonly Curve heart = new((0, 0), (.09, .12), (.2, 0), (.29, .07), (.42, 0), (1, 0)),
        breath = new((0, 0), (.12, .06), (.34, 0), (1, 0));

    public CellLook() => (Kept, HitTarget) = (true, true);

    /// <summary>0: the free cell; -1: none at all.</summary>
    public int Number { get => number; set => Set(ref number, value); }
    public bool Pattern { get => pattern; set => Set(ref pattern, value); }
    public CardSkin Skin { get => skin; set => Set(ref skin, value); }

    /// <summary>It is down: the pointer holds it, or it waits for its mark.</summary>
    public bool Pressed { get => pressed; set => Set(ref pressed, value); }

    /// <summary>The colour of the mark that it waits for; it tinges the cell while that is down.</summary>
    public SKColor? Awaited { get => awaited; set => Set(ref awaited, value); }

    /// <summary>Without its number: a mark with the number lies on it.</summary>
    public bool Bare { get => bare; set => Set(ref bare, value); }

    /// <summary>Something to collect lies behind the number.</summary>
    public bool Treasure { get => treasure; set => Set(ref treasure, value); }

    /// <summary>Null: the plain round daub in the colour of the skin.</summary>
    public Stamp? Dauber { get => dauber; set => Set(ref dauber, value); }

    public CellState State
    {
        get => state;
        set
        {
            if (state == value) return;
            state = value;
            Repaint();
            if (ActiveAndEnabled) Pulse();
        }
    }

    /// <summary>The last number that is missing; others are lit, but rest.</summary>
    public bool Urgent
    {
        get => urgent;
        set
        {
            if (urgent == value) return;
            urgent = value;
            if (ActiveAndEnabled) Pulse();
        }
    }

    protected override void OnEnable() => Pulse();
    protected override void OnDisable() => pulse?.Kill();

    /// <summary>A number that asks for attention has a heartbeat, but keeps still for the pointer.</summary>
    void Pulse()
    {
        pulse?.Kill();
        Node.Scale = new(1);
        pulse = state == CellState.Waiting || state == CellState.Goal && urgent
            ? Tween.To(() => 0f, _ => Throb(), 1, Beat).Loop().RealTime().On(this)
            : null;
    }

    void Throb()
    {
        var still = !Lively.On || pressed || Node.Get<Button>() is { State: ControlState.Hover };
        var scale = still ? 1 : 1 + (float)Math.Max(0, (state == CellState.Goal ? heart : breath).At(Clock.RealNow / Beat % 1));
        if (Node.Scale.X != scale) Node.Scale = new(scale);
    }

    /// <summary>Marks the number with a stamp that comes down on it.</summary>
    public void Daub()
    {
        if (state == CellState.Daubed) return;
        var mark = new Node("Daub", Node).Stretch();
        mark.Add<Still>().Show(Mark, reach: Node.Size.X / 3);
        mark.Pop(from: 1.25f, seconds: .2).OnComplete(() =>
        {
            State = CellState.Daubed;
            mark.Destroy();
        });
    }

    protected override float Bleed => 3;
    protected override object? PictureKey => (number, pattern, state, skin, dauber, (pressed, bare, treasure, awaited));

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        var cell = new SKRect(0, 0, size.Width, size.Height);
        var k = size.Width / 54.4f;
        if (number < 0)
        {
            BingoCard.Gap(canvas, cell, k);
            return;
        }
        BingoCard.Field(canvas, cell, k, pattern, state is CellState.Waiting or CellState.Goal, pressed, treasure, awaited);
        if (bare) return;
        if (pressed) cell.Offset(0, 2.2f * k);
        if (number == 0) canvas.Icon(skin.Icon, cell.MidX, cell.MidY, Math.Min(cell.Width, cell.Height) * .82f);
        else if (state == CellState.Daubed) Mark(canvas, cell);
        else canvas.Label(number.ToString(), cell, Fonts.Amount.At(27 * k), Hue.Ink);
    }

    void Mark(SKCanvas canvas, SKRect cell)
    {
        var side = Math.Min(cell.Width, cell.Height);
        if (dauber != null)
        {
            dauber.Mark(canvas, cell.MidX, cell.MidY - 1, side * .97f, number);
            return;
        }
        BingoCard.Daub(canvas, cell.MidX, cell.MidY - 1, side * .475f, skin.Daub);
        canvas.Label(number.ToString(), cell, Fonts.Amount.At(27 * cell.Width / 54.4f), SKColors.White);
    }
}
