using Orb.Game.Kit.Recipes;

namespace Orb.Game.Kit;

/// <summary>A golden tag that tells of something free; as wide as its words, hung askew by its upper right corner.</summary>
public sealed class FreeTagLook : Component
{
    const float Height = 38, Most = 220;
    Label? label;

    public string Text
    {
        get => label!.Text;
        set
        {
            label!.Text = value;
            Arrange();
        }
    }

    public FreeTagLook Build(string text)
    {
        Kit.Piece(Node, "Ground", static (c, r) => CardPile.Tag(c, r), 14, "free tag");
        label = Kit.Text(Node, text, Fonts.Button.At(19), ButtonHue.Orange.Text).Inside(10, 0, 10);
        Node.Rotation = -5;
        Arrange();
        return this;
    }

    void Arrange() => Node.Dock(1, 1, 4, 14, Math.Min(Most, Kit.Measure(Text, Fonts.Button.At(19)) + 30), Height);
}
