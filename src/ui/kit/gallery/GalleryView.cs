namespace Orb.Game.Kit.Gallery;

/// <summary>All pages of the gallery, one at a time. Arrow keys turn them, too.</summary>
sealed class GalleryView : Component, IKeyInput
{
    static readonly (string Name, string Path)[] pages =
    [
        ("Frames", "gallery/windows"), ("Start", "gallery/start"), ("Lobby", "gallery/lobby"), ("Game", "gallery/game"),
        ("Cards", "gallery/cards"), ("Round", "gallery/round"), ("Shop", "gallery/shop"), ("Games", "gallery/games"),
        ("States", "gallery/states"), ("Lists", "gallery/lists"), ("Extras", "gallery/controls"), ("Motion", "gallery/motion"),
        ("Levels", "gallery/progress"), ("Wheels", "gallery/wheels"), ("Shows", "gallery/shows"), ("Icons", "gallery/icons"),
        ("Art", "gallery/art"), ("Beach", "gallery/beach"), ("Dice", "gallery/dice"),
    ];
    TabsLook? tabs;
    Node? frame;

    [ViewTemplate("gallery")]
    public static Node Build()
    {
        var node = new Node("Gallery").Stretch();
        node.Add<GalleryView>().Fill();
        return node;
    }

    void Fill()
    {
        Kit.Piece(Node, "Ground", static (c, _) => c.DrawColor(Hue.Sea950)).Solid = true;
        frame = new Node("Frame", Node).Dock(.5f, 1, 0, 0, 1334, 750);
        frame.Scale = new(.93f);
        frame.Add<ClipBox>();
        tabs = Kit.Tabs(Node, TabKind.Pill, [.. pages.Select(p => p.Name)]);
        tabs.Node.Dock(.5f, 0, 0, 4, 1318, 44);
        tabs.Changed += Open;
    }

    protected override void OnStart()
    {
        Selection.Select(Node);
        Open(0);
    }

    void Open(int page)
    {
        foreach (var old in frame!.Children.ToArray()) old.Destroy();
        Templates.Build(pages[page].Path, frame);
    }

    public void OnKey(KeyEvent e)
    {
        var way = e.Key switch { Key.Right or Key.PageDown => 1, Key.Left or Key.PageUp => -1, _ => 0 };
        if (way == 0) return;
        e.Used = true;
        tabs!.Chosen = (tabs.Chosen + way + pages.Length) % pages.Length;
    }
}
