namespace Orb.Game.Kit;

// What bingo cards are sold with.
public static partial class Kit
{
    /// <summary>An offer of some cards, with the button that buys them.</summary>
    public static PileLook Pile(Node parent, string name = "Pile") => New<PileLook>(parent, name).Build();

    /// <summary>"5+1 FREE", at the upper right corner of an offer.</summary>
    public static FreeTagLook FreeTag(Node on, string text = "", string name = "Free") => new Node(name, on).Add<FreeTagLook>().Build(text);
}
