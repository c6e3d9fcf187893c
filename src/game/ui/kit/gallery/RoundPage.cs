namespace Orb.Game.Kit.Gallery;

/// <summary>What is around the cards of a round: offers, prizes, results.</summary>
static class RoundPage
{
    [ViewTemplate("gallery/round")]
    public static Node Build()
    {
        var page = Page.Teal("Round");
        for (var i = 0; i < 6; i++)
        {
            var pile = Kit.Pile(page).At(12 + i * 218, 60, 206, 190);
            (pile.Text, pile.Tone, pile.Pictured) = ($"{i + 1}X", i, (i + 1, i == 5 ? 1 : 0));
            (pile.Price, pile.Icon) = i < 2 ? ("Play", "ticket") : ($"{(Math.Min(i, 4) - 1) * 100}", "coin");
            if (i == 5) Kit.FreeTag(pile.Node, "5+1 FREE");
        }
        return page;
    }
}
