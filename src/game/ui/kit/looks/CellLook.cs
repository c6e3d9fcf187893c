using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Game.Kit;

/// <summary>One cell of a bingo card. All cells that look alike share one picture, so a change costs one small copy.</summary>
public sealed class CellLook : Graphic
{
    int number;
    bool pattern, pressed, bare, treasure;
    CellState state;
    CardSkin skin = CardSkin.Sea;
    Stamp? dauber;
    [NotCopied] Tween? pulse;

    public CellLook() => (Kept, HitTarget) = (true, true);

    /// <summary>0: the free cell; -1: none at all.</summary>
    public int Number { get => number; set => Set(ref number, value); }
    public bool Pattern { get => pattern; set => Set(ref pattern, value); }
    public CardSkin Skin { get => skin; set => Set(ref skin, value); }

    /// <summary>The pointer holds it down.</summary>
    public bool Pressed { get => pressed; set => Set(ref pressed, value); }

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

    protected override void OnEnable() => Pulse();
    protected override void OnDisable() => pulse?.Kill();

    /// <summary>A number that asks for attention breathes.</summary>
    void Pulse()
    {
        pulse?.Kill();
        Node.Scale = new(1);
        pulse = state is CellState.Waiting or CellState.Goal ? Node.ScaleTo(1.06f, .6).Ease(Ease.InOutSine).PingPong().RealTime() : null;
        // A stretched picture of the number would be blurred.
        Kept = pulse == null;
    }

    /// <summary>Marks the number with a stamp that comes down on it.</summary>
    public void Daub()
    {
        if (state == CellState.Daubed) return;
        var mark = new Node("Daub", Node).Stretch();
        mark.Add<Still>().Show(Mark, reach: Node.Size.X / 3);
        mark.Scale = new(1.5f);
        mark.ScaleTo(1, .18).Ease(Ease.OutBack).RealTime().OnComplete(() => { State = CellState.Daubed; mark.Destroy(); });
    }

    void Set<T>(ref T field, T value) { if (EqualityComparer<T>.Default.Equals(field, value)) return; field = value; Repaint(); }

    protected override float Bleed => 3;
    protected override object? PictureKey => (number, pattern, state, skin, dauber, (pressed, bare, treasure));

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        var cell = new SKRect(0, 0, size.Width, size.Height);
        var k = size.Width / 54.4f;
        if (number < 0) { BingoCard.Gap(canvas, cell, k); return; }
        BingoCard.Field(canvas, cell, k, pattern, state is CellState.Waiting or CellState.Goal, pressed, treasure);
        if (bare) return;
        if (pressed) cell.Offset(0, 2.2f * k);
        if (number == 0) canvas.Icon(skin.Icon, cell.MidX, cell.MidY, Math.Min(cell.Width, cell.Height) * .82f);
        else if (state == CellState.Daubed) Mark(canvas, cell);
        else canvas.Label(number.ToString(), cell, Fonts.Amount.At(27 * k), Hue.Ink);
    }

    void Mark(SKCanvas canvas, SKRect cell)
    {
        var side = Math.Min(cell.Width, cell.Height);
        if (dauber != null) { dauber.Mark(canvas, cell.MidX, cell.MidY - 1, side * .97f, number); return; }
        BingoCard.Daub(canvas, cell.MidX, cell.MidY - 1, side * .475f, skin.Daub);
        canvas.Label(number.ToString(), cell, Fonts.Amount.At(27 * cell.Width / 54.4f), SKColors.White);
    }
}
