using Orb.Bingo.Resource;
using Orb.Common.Client.gui.ugui;
using Orb.Framework.Core.Factories;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Tutorial.ClassicGame;

/// <summary>Makes what points at things in the room of the first game.</summary>
public class WindowTutorialClassicGameFactory(Container container, IBingoResourceManager resources) : Factory(container)
{
    public Node CreateBuyCardArrowPointer(Node parent) => Create("BuyCardArrowsPointer", parent);
    public Node CreateCellArrowPointer(Node parent) => Create("CellArrowsPointer", parent);
    public Node CreatePointingHand(Node parent) => Create("PointingHand", parent);

    Node Create(string name, Node parent) => CreateObject<Animator>(resources.GetPrefabPath(Pointers.Folder + name)!, parent).Node;
}

/// <summary>The host of the first game.</summary>
public class PombyFactory(Container container, IBingoResourceManager resources) : Factory(container)
{
    public Node CreatePointingPomby(Node parent)
        => CreateObject<RectTransformPanel>(resources.GetPrefabPath(Pointers.Folder + "Pomby")!, parent).Node;
}

/// <summary>They move, and lie above whatever they hang on.</summary>
static class Pointers
{
    public const string Folder = "Mobile/Tutorials/GameCore/";
    const int Order = 50;

    static Node Build(string name)
    {
        var node = new Node(name).Stretch();
        node.Add<Canvas>().Sort(WindowLayer.Screen, Order);
        return node;
    }

    /// <summary>Goes to its place and back, again and again.</summary>
    static void Nudge(Node node, Node pointer, float x, float y)
        => (node.Get<Animator>() ?? node.Add<Animator>()).State("nudge", .45).Move(pointer, new(x, y), Ease.InOutSine).Loop(mirrored: true);

    [ViewTemplate(Folder + "BuyCardArrowsPointer")]
    static Node BuyCard()
    {
        var node = Build("BuyCardArrows");
        var arrow = Kit.Arrow(node);
        (arrow.AnchorMin, arrow.AnchorMax, arrow.AnchoredPosition) = (new(.5f, 0), new(.5f, 0), new(0, 140));
        Nudge(node, arrow, 0, 160);
        return node;
    }

    [ViewTemplate(Folder + "CellArrowsPointer")]
    static Node Cell()
    {
        var node = Build("CellArrows");
        var arrow = Kit.Arrow(node);
        arrow.AnchorMin = new(.5f, 1);
        arrow.AnchorMax = new(.5f, 1);
        arrow.Scale = new(.5f);
        arrow.AnchoredPosition = new(0, -6);
        Nudge(node, arrow, 0, 6);
        return node;
    }

    [ViewTemplate(Folder + "PointingHand")]
    static Node Hand()
    {
        // Its pivot is the finger tip.
        var node = new Node("PointingHand") { Pivot = new(0, 1), SizeDelta = new(110, 150) };
        node.Add<Canvas>().Sort(WindowLayer.Screen, Order + 1);
        var hand = Kit.Hand(node);
        hand.AnchorMin = hand.AnchorMax = new(0, 1);
        Nudge(node, hand, 10, -12);
        return node;
    }

    [ViewTemplate(Folder + "Pomby")]
    static Node Host()
    {
        // He is larger than his place, above which the bubble stands.
        var node = new Node("Pomby").At(936, 487, 334, 242);
        node.Add<RectTransformPanel>();
        var puffin = Templates.Build("Pomby", node)!;
        puffin.Dock(.5f, 0, 0, 0, 300, 400);
        (puffin.Pivot, puffin.Scale) = (new(.5f, 0), new(1.1f));
        return node;
    }
}
