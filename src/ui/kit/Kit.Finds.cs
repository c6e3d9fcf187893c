namespace Orb.Game.Kit;

// Things to collect.
public static partial class Kit
{
    /// <summary>The place of one thing, about 115 wide and high.</summary>
    public static FindLook Find(Node parent, string name = "Find") => New<FindLook>(parent, name).Build();

    /// <summary>A porthole behind the picture of a whole collection, 74 wide; green once it is complete.</summary>
    public static Still FindDisc(Node parent, string name = "Disc") => New<Still>(parent, name).FindDisc(false);
    public static Still FindDisc(this Still disc, bool done) => disc.Show((c, r) => Recipes.Find.Disc(c, r, done), 2, ("find disc", done));

    /// <summary>The sea at night with a light on it, where a reward stands on the left.</summary>
    public static Node Harbour(Node parent, string name = "Harbour") => Piece(parent, name,
        static (c, r) => Recipes.Stage.Draw(c, r, () => Recipes.Stage.Waves(c, r, 30), light: new(r.Left + 96, r.MidY)), 24, "harbour").Node;
}
