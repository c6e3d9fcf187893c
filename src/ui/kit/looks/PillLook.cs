namespace Orb.Game.Kit;

/// <summary>A value in a well, behind its icon.</summary>
public sealed class PillLook : Component
{
    PictureLook? icon;
    float size;
    bool wideEnd;

    public Label Label { get; private set; } = null!;
    public Node Picture => icon!.Node;
    public Button? More { get; private set; }
    public string Text { get => Label.Text; set => Label.Text = value; }

    /// <summary>Something wider than the plus stands at its end: the text makes room.</summary>
    public bool WideEnd
    {
        set
        {
            wideEnd = value;
            Arrange();
        }
    }

    public string Icon { set => icon!.Source = "icons/" + value; }

    public PillLook Build(string picture, string text, Action? more, float textSize)
    {
        size = textSize;
        Kit.Well(Node, "Well", 99, Hue.Sea950.A(.85f));
        icon = Kit.Icon(Node, picture, shadow: true);
        Label = Kit.Text(Node, text, new TextStyle(Faces.Black, size), Hue.Cream);
        if (more != null) More = Kit.IconButton(Node, "plus", ButtonHue.Green, more, round: true, name: "More");
        Arrange();
        return this;
    }

    protected override void OnWake() => Arrange();
    protected override void OnRectChanged() => Arrange();

    void Arrange()
    {
        if (icon == null) return;
        float w = Node.Size.X, h = Node.Size.Y;
        icon.Centred(h * .42f, h / 2, h * 1.12f);
        Label.At(h + 2, 0, w - h - 2 - (wideEnd ? 50 : More.Exists() ? h + 2 : 12), h);
        More?.At(w - h + 2, 1.5f, h - 2, h - 2);
    }
}
