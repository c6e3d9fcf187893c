namespace Orb.Game.Kit.Gallery;

/// <summary>What special games are played on: the treasure of several rooms, and the theatre of the live shows.</summary>
static class ShowPage
{
    [ViewTemplate("gallery/shows")]
    public static Node Build()
    {
        var page = Page.Teal("Shows");
        var treasure = Kit.Treasure(page).At(12, 60, 940, 658);
        treasure.Show([true, true, true, false, false]);
        Shrink(treasure.Node, .68f);
        var stage = Kit.LiveStage(page).At(668, 60, 1334, 750);
        stage.Show([5, 12, 64]);
        stage.Open = true;
        Shrink(stage.Node, .48f);
        return page;
    }

    /// <summary>Towards its upper left corner.</summary>
    static void Shrink(Node node, float to)
    {
        var corner = new System.Numerics.Vector2(-node.Width / 2, node.Height / 2);
        (node.Pivot, node.AnchoredPosition, node.Scale) = (new(0, 1), node.AnchoredPosition + corner, new(to));
    }
}
