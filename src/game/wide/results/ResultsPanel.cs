/*
 * Lists the winners of a round as a scrolling column of prizes. Init throws the old entries away,
 * makes one entry per prize with a card for each winner, and only then arranges them, because the
 * layout depends on the whole list. The panel decides where an entry goes and how wide it is; the
 * entry's Fit places its cards and returns the height, from which the panel finds the next free
 * position. Later calls for animations, tabs and votes are handed on to the cards that exist at
 * that time.
 */
using Orb.Bingo.Coins;
using Orb.Common.Client.gui.ugui;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Bingo.ResultScreen.Web;

/// <summary>The winners of a round, prize by prize.</summary>
public class ResultsPanel : RectTransformPanel
{
    const float Gap = 10;

    /// <summary>
    /// In the order of display. Arrange, Clear and Panels all work from this list, so an entry
    /// missing here would be neither placed nor destroyed.
    /// </summary>
    readonly List<BasicWinCategoryEntry> players = [];
    ScrollView content = null!;

    internal static ResultsPanel Build(Node parent)
    {
        var panel = Kit.Group(parent, "Winners").Inside(12, 12, 6, 12).Add<ResultsPanel>();
        panel.content = Kit.ScrollWindow<ScrollView>(panel.Node);
        return panel;
    }

    /// <param name="own">What the round has brought a player who has won nothing; null for winners.</param>
    public void Init(IReadOnlyList<WinnersOfPrize> prizes, SRoundResult.Entry? own, SRoundResultSync result)
    {
        // Lets Init be called again for the next round without the old entries staying below the
        // new ones.
        Clear();
        // An empty label makes the entry bare: it has no head and takes the full width.
        if (own != null) Add(new("", "", [own]), result, hero: false);
        // Only the first prize can be the large one, and only if it has exactly one winner and the
        // player has no entry of his own above it.
        for (var i = 0; i < prizes.Count; i++) Add(prizes[i], result, hero: i == 0 && own == null && prizes[i].Winners.Count == 1);
        Arrange();
    }

    void Add(WinnersOfPrize prize, SRoundResultSync result, bool hero)
    {
        var entry = BasicWinCategoryEntry.Create(content.Content!, prize, hero);
        // The status message is kept apart from the win, so it is looked up by the winner's name.
        // A name without a match gives null.
        foreach (var panel in entry.PlayerInfo)
            panel.Init(result.Money, result.PlayerExtras.Find(x => x.name == panel.Entry.name)?.statusMsg);
        players.Add(entry);
    }

    /// <summary>Prizes with one winner stand side by side; one that is left over has the row for itself.</summary>
    void Arrange()
    {
        var width = content.Viewport.Width;
        // With a width of 810, half is 400 and the right column starts at 410. free holds the y of
        // a row whose right half is still empty, and -1 means none; 0 cannot serve for that, as it
        // is the y of the first row.
        var (half, y, free) = ((width - Gap) / 2, 0f, -1f);
        // The last narrow entry is the only one that can be left without a partner.
        var single = players.FindLastIndex(e => e.IsNarrow);
        for (var i = 0; i < players.Count; i++)
        {
            var entry = players[i];
            // && binds first: an entry gets the full width if it is not narrow, or if it is the
            // last narrow one and no half row is open. Of three narrow ones, the first two share a
            // row and the third is stretched.
            if (!entry.IsNarrow || i == single && free < 0)
            {
                y += entry.Fit(0, y, width) + Gap;
                continue;
            }
            if (free >= 0)
            {
                // y stays as it is, since the left neighbour has already moved it on and narrow
                // entries are all 136 high. The partner need not be the next in the list: for
                // narrow, wide, narrow, the third goes up beside the first.
                entry.Fit(half + Gap, free, half);
                free = -1;
                continue;
            }
            free = y;
            y += entry.Fit(0, y, half) + Gap;
        }
        // Takes off the gap below the last entry. With no entries y is 0, and Max keeps the height
        // from becoming -10.
        content.Content!.Height = MathF.Max(0, y - Gap);
        content.Content.AnchoredPosition = default;
    }

    public void Clear()
    {
        foreach (var entry in players) entry.Node.Destroy();
        players.Clear();
    }

    /// <summary>
    /// Evaluated anew at each use, so it follows the list after Init or Clear.
    /// </summary>
    IEnumerable<PlayerInfoPanelView> Panels => players.SelectMany(e => e.PlayerInfo);

    public void StartAnimations()
    {
        foreach (var panel in Panels) panel.StartAnimations();
    }

    public void SwitchPlayerInfo(ResultScreenWeb.ResultType type)
    {
        foreach (var panel in Panels) panel.SwitchPlayerInfo(type);
    }

    /// <summary>
    /// Goes to each card instead of stopping at a match, because one player can have won several
    /// prizes and so have several cards.
    /// </summary>
    public void SetVote(string name, bool nextRound)
    {
        foreach (var panel in Panels) panel.SetVote(name, nextRound);
    }
}

/// <summary>A prize with its pot, and a card for each winner.</summary>
public class BasicWinCategoryEntry : RectTransformPanel
{
    /// <summary>
    /// Head and HeroHead are the space left of the cards, Edge the margin around and between them.
    /// HeroHeight is the height of the whole entry, while RowHeight and BareHeight are those of a
    /// single card.
    /// </summary>
    const float Head = 112, HeroHead = 190, HeroHeight = 150, RowHeight = 124, BareHeight = 86, Edge = 6;
    const int Columns = 3;

    readonly List<PlayerInfoPanelView> playerInfo = [];
    /// <summary>
    /// Create sets both before anything else reads them; BuildHead, Fit and IsNarrow depend on
    /// them.
    /// </summary>
    bool hero, bare;

    public IReadOnlyList<PlayerInfoPanelView> PlayerInfo => playerInfo;

    /// <summary>Half the width is enough.</summary>
    public bool IsNarrow => playerInfo.Count == 1 && !hero && !bare;

    internal static BasicWinCategoryEntry Create(Node parent, WinnersOfPrize prize, bool hero)
    {
        var node = new Node("Prize", parent);
        var entry = node.Add<BasicWinCategoryEntry>();
        (entry.hero, entry.bare) = (hero, prize.Label == "");
        Kit.Piece(node, "Ground", (c, r) => Ground(c, r, hero), 14, ("prize of the round", hero));
        if (!entry.bare) entry.BuildHead(prize);
        foreach (var winner in prize.Winners) entry.playerInfo.Add(PlayerInfoPanelView.Create(node, winner, hero));
        return entry;
    }

    void BuildHead(WinnersOfPrize prize)
    {
        // The pot is not delivered but added up from the winners: three with 600,000 each give
        // 1,800,000.
        var pot = CoinsExtensions.MoneyToString(prize.Winners.Sum(w => w.gainMoney));
        var width = hero ? HeroHead - Edge * 2 : Head - Edge * 2;
        var head = new Node("Head", Node).Dock(0, .5f, Edge, 0, width, hero ? 142 : 100);
        var ink = hero ? ButtonHue.Orange.Text : Hue.Cream;
        var size = hero ? 72 : 46;
        Kit.Icon(head, prize.Icon, shadow: true).Centred(width / 2, size / 2 + 4, size);
        Kit.Text(head, prize.Label, hero ? Fonts.Title.At(27) : Fonts.Strong.At(16), ink, name: "Label")
            .At(0, size + 8, width, hero ? 28 : 20);
        // Icon, label and pot stand below one another, each offset counted from the icon's size.
        // The pot ends at 72 + 38 + 22 = 132 of 142 in the large head, and at 46 + 28 + 22 = 96 of
        // 100 in the normal one.
        Kit.Caption(head, "coin", pot, Fonts.Strong.At(hero ? 19 : 16), hero ? ink : Hue.SunLight, iconSize: hero ? 23 : 19, gap: 4,
                name: "Pot")
            .At(0, size + (hero ? 38 : 28), width, 22);
    }

    /// <summary>Places itself and its cards; returns the height.</summary>
    internal float Fit(float x, float y, float width)
    {
        var left = bare ? Edge : hero ? HeroHead : Head;
        var columns = Math.Min(playerInfo.Count, Columns);
        // Rounds up: four winners give (4 + 2) / 3 = 2 rows. No winners give 0 rows, so the loop
        // below does not run and the height is just Edge.
        var rows = (playerInfo.Count + Columns - 1) / Columns;
        // The large entry takes both margins off here, because the height below adds them again:
        // 138 + 6 + 6 = 150.
        var row = hero ? HeroHeight - Edge * 2 : bare ? BareHeight : RowHeight;
        // One Edge is taken off for each column, the last one being the right margin. For three
        // winners in a width of 820 this is (820 - 112 - 18) / 3 = 230, with cards at 112, 348 and
        // 584.
        var cell = (width - left - Edge * columns) / columns;
        // Fills row by row. The fourth winner has i = 3, so column 0 and row 1, at y = 6 + 130 =
        // 136.
        for (var i = 0; i < playerInfo.Count; i++)
            playerInfo[i].Fit(left + i % Columns * (cell + Edge), Edge + i / Columns * (row + Edge), cell, row);
        var height = rows * (row + Edge) + Edge;
        this.At(x, y, width, height);
        return height;
    }

    static void Ground(SKCanvas c, SKRect r, bool hero)
    {
        c.Shadow(r, 16, 4, 8, .32f);
        c.Round(r, 16, hero ? [Hue.SunLight, Hue.Hex(0xFFA82C)] : [Hue.Sea600, Hue.Sea800]);
        c.Rim(r, 16, 1.6f, SKColors.White.A(.6f), SKColors.White.A(.08f));
        if (!hero) return;
        // The rays reach far beyond the entry, so they are clipped to its rounded shape. Restore
        // lifts the clip again, or it would hold for whatever is drawn next on this canvas.
        c.Save();
        c.ClipRound(r.Inset(2), 14);
        Stage.Rays(c, r.Left + 96, r.MidY, 700, 22, SKColors.White.A(.22f));
        c.Restore();
    }
}
