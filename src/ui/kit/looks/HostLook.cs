using Orb.Game.Kit.Recipes;

namespace Orb.Game.Kit;

/// <summary>The host of the pier and what he says, in a bubble as tall as the words.</summary>
public sealed class HostLook : Component, IText
{
    public const float Width = 118, Height = 157;

    /// <summary>Room around the words, and for the bubble's tail.</summary>
    public const float Side = 16, Above = 13, Tail = 22;
    const float Mouth = 68;

    Still bubble = null!;

    public Label Words { get; private set; } = null!;
    public string Text
    {
        get => Words.Text;
        set
        {
            Words.Text = value;
            Arrange();
        }
    }

    public HostLook Build(string text, string art)
    {
        Kit.Art(Node, art, name: "Host").At(-4, 0, Width, Height);
        bubble = Kit.Piece(Node, "Speech", static (_, _) => { });
        Words = Kit.Paragraph(Node, text, Fonts.Body, Hue.Ink);
        Words.Upright = Upright.Middle;
        Arrange();
        return this;
    }

    protected override void OnRectChanged()
    {
        if (bubble != null) Arrange();
    }

    void Arrange() => Place(bubble, Words, Width, 0, Node.Size.X - Width, Height);

    /// <summary>How high words are in a bubble that takes so much width with its tail.</summary>
    public static float HeightOf(Label words, float width) => MathF.Max(words.PreferredSize(width - Tail - Side * 2).Y + Above * 2, 54);

    /// <summary>Puts words into a bubble beside the host's beak.</summary>
    public static void Place(Still bubble, Label words, float left, float top, float width, float height)
    {
        if (width < 100) return;
        words.Even = true;
        var high = MathF.Min(HeightOf(words, width), height);
        width = MathF.Min(width, words.PreferredSize(width - Tail - Side * 2).X + 2 + Tail + Side * 2);
        var y = MathF.Max(0, MathF.Min(Mouth - high / 2, height - high));
        var mouth = Math.Clamp(Mouth - y, 24, high - 24);
        bubble.Show((c, r) => Controls.Speech(c, r, mouth), 24, ("speech", mouth)).At(left + Tail, top + y, width - Tail, high);
        words.At(left + Tail + Side, top + y, width - Tail - Side * 2, high);
    }
}
