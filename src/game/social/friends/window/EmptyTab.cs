using Orb.Game.Kit;

namespace Orb.Bingo.Friends;

/// <summary>The host says why there is nothing to see, and what can be done about it.</summary>
public class EmptyTab : Component
{
    const float Width = 380, ButtonWidth = 200;

    Label top = null!, bottom = null!;
    Button? button;

    public static EmptyTab Build(Node parent, string art, string name)
    {
        var node = new Node(name, parent).Stretch(top: 60);
        var tab = node.Add<EmptyTab>();
        Kit.Art(node, art).Node.Dock(.5f, .5f, -210, 0, 190, 253);
        tab.top = Kit.Paragraph(node, "", Fonts.Subtitle.At(26), Hue.Ink, name: "Top");
        tab.bottom = Kit.Paragraph(node, "", Fonts.Strong, Hue.InkSoft, name: "Bottom");
        node.Active = false;
        return tab;
    }

    public void Say(string what, string hint)
    {
        (top.Text, bottom.Text) = (what.Replace("\\n", "\n"), hint.Replace("\\n", "\n"));
        Arrange();
    }

    void Arrange()
    {
        var (upper, lower) = (top.PreferredSize(Width).Y, bottom.Text == "" ? 0 : bottom.PreferredSize(Width).Y + 10);
        top.Node.Dock(.5f, .5f, 100, lower / 2, Width, upper);
        bottom.Node.Dock(.5f, .5f, 100, -(upper + 10) / 2, Width, Math.Max(0, lower - 10));
        button?.Node.Dock(.5f, .5f, 100 - Width / 2 + ButtonWidth / 2, -(upper + lower) / 2 - 46, ButtonWidth, 50);
    }

    /// <summary>Below the texts.</summary>
    public void AddButton(string text, Action clicked)
    {
        button = Kit.Button(Node, text, clicked: clicked);
        Arrange();
    }
}
