using SkiaSharp;
using Orb.Game.Kit.Recipes;

namespace Orb.Game.Kit;

/// <summary>A golden ticket with the price of the card that it pays.</summary>
public sealed class VoucherLook : Graphic, IText
{
    string text = "";
    float turn;

    public VoucherLook() => Kept = true;

    public string Text { get => text; set => Set(ref text, value); }

    /// <summary>In degrees.</summary>
    public float Turn { get => turn; set => Set(ref turn, value); }

    protected override float Bleed => 16;
    protected override object? PictureKey => (typeof(VoucherLook), text, turn);
    protected override void Paint(SKCanvas canvas, SKSize size) => Voucher.Draw(canvas, size.Width / 2, size.Height / 2,
        Math.Min(size.Width / 200, size.Height / 112), text, turn);
}
