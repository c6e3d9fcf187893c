using SkiaSharp;

namespace Orb.Game.Kit;

/// <summary>One line centred on its capitals, or wrapped text from the top.</summary>
public sealed class Label : Graphic
{
    string text = "";
    TextStyle style = Fonts.Body;
    Ink ink = Hue.Ink;
    Align align = Align.Center;
    bool wrap;

    public Label() => Kept = true;
    public string Text { get => text; set { if (text == value) return; text = value; Repaint(); } }
    public TextStyle Style { get => style; set { style = value; Repaint(); } }
    public Ink Ink { get => ink; set { ink = value; Repaint(); } }
    public Align Align { get => align; set { align = value; Repaint(); } }
    public bool Wrap { get => wrap; set { wrap = value; Repaint(); } }

    protected override float Bleed => ink.EdgeWidth + ink.Drop + style.Size * .35f;

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        var r = new SKRect(0, 0, size.Width, size.Height);
        if (wrap) canvas.Paragraph(text, r, style, ink, align); else canvas.Label(text, r, style, ink, align);
    }
}
