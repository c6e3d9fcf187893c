namespace Orb.Game.Kit;

/// <summary>An icon and a line of text side by side, placed together in the node's rectangle. Either may be missing.</summary>
public sealed class Caption : Component, IText
{
    string text = "", icon = "";
    TextStyle style = Fonts.Button;
    Ink ink = Hue.Ink;
    Align align = Align.Center;
    float gap = 7, iconSize;
    bool off;
    Label? label;
    PictureLook? picture;

    public string Text { get => text; set { if (SetField(ref text, value)) Arrange(); } }

    /// <summary>An icon's name without its folder.</summary>
    public string Icon { get => icon; set { if (SetField(ref icon, value)) Arrange(); } }
    public TextStyle Style { get => style; set { if (SetField(ref style, value)) Arrange(); } }
    public Ink Ink { get => ink; set { if (SetField(ref ink, value)) Arrange(); } }
    public Align Align { get => align; set { if (SetField(ref align, value)) Arrange(); } }
    public float Gap { get => gap; set { if (SetField(ref gap, value)) Arrange(); } }

    /// <summary>0: one and a half times the letters, as far as the node is high enough.</summary>
    public float IconSize { get => iconSize; set { if (SetField(ref iconSize, value)) Arrange(); } }

    /// <summary>Shown as on a control that can't be used now.</summary>
    public bool Off { get => off; set { if (SetField(ref off, value)) Arrange(); } }

    public Label? Label => label;
    public PictureLook? Picture => picture;

    protected override void OnWake() => Arrange();
    protected override void OnRectChanged() => Arrange();

    void Arrange()
    {
        if (text != "" && label == null) label = new Node("Text", Node).Add<Label>();
        if (icon != "" && picture == null) picture = new Node("Icon", Node).Add<PictureLook>();
        var size = Node.Size;
        var box = icon == "" ? 0 : iconSize > 0 ? iconSize : Math.Min(size.Y * .68f, style.Size * 1.5f);
        var between = icon != "" && text != "" ? gap : 0;
        var room = Math.Max(0, size.X - box - between);
        var width = text == "" ? 0 : Math.Min(Kit.Measure(text, style) + 1, room);
        var left = align switch
        {
            Align.Left => 0,
            Align.Center => (size.X - box - between - width) / 2,
            _ => size.X - box - between - width
        };
        if (picture != null)
        {
            picture.Node.Active = icon != "";
            picture.Source = icon == "" ? "" : "icons/" + icon;
            picture.Alpha = off ? .55f : 1;
            picture.Node.Place(left, (size.Y - box) / 2, box, box);
        }
        if (label == null) return;
        label.Text = text;
        label.Style = style;
        label.Ink = off ? ButtonHue.Off.Ink : ink;
        label.Align = Align.Left;
        label.Node.Place(left + box + between, 0, width, size.Y);
    }
}
