using Orb.Bingo.Card;
using Orb.Bingo.Game.Card;
using Orb.Common.Client.gui.scripts;
using Orb.Game.Kit;

namespace Orb.Bingo.Game.CardLayout;

/// <summary>Large cards in pairs, one pair below the other. A mark tells on which page a number waits.</summary>
public sealed class ScrollCardLayout : CardLayout
{
    const int NumberOfCardsPerRow = 2;
    const float RailWidth = 56, Step = 58, Space = GridLayoutColumnsFitter.Gap;

    readonly List<ScrollLayoutPage> pages = [];
    bool ninetyBall;
    [NotCopied] bool isNewRound;
    Node content = null!, rail = null!;
    SnapScroll snap = null!;
    Button up = null!, down = null!;

    [ViewTemplate("Common/Classic/ScrollCardLayout")]
    static Node Classic() => Build(ninetyBall: false);

    [ViewTemplate("Common/NinetyBall/ScrollCardLayout")]
    static Node NinetyBall() => Build(ninetyBall: true);

    static Node Build(bool ninetyBall)
    {
        var node = new Node("ScrollCardLayout").Stretch();
        var layout = node.Add<ScrollCardLayout>();
        layout.ninetyBall = ninetyBall;
        var window = new Node("Window", node).Stretch(right: RailWidth + Space);
        layout.content = ScrollView.On(window).Content!;
        layout.content.Add<ColumnLayout>().Spacing = Space;
        layout.content.Add<FitContent>().Height = Fit.Preferred;
        // Cards that are nearly won shine beyond the edges.
        window.Get<ClipBox>()!.Pad(-Space, -8, -Space, -16);
        layout.snap = window.Add<SnapScroll>();
        layout.snap.snappingTime = .75f;
        layout.snap.OnScreenChanged += layout.OnPageChanged;

        layout.rail = new Node("Rail", node);
        layout.up = Kit.IconButton(layout.rail, "higher", clicked: () => layout.Show(layout.CurrentScrollContainer - 1), round: true,
            name: "Up");
        layout.down = Kit.IconButton(layout.rail, "lower", clicked: () => layout.Show(layout.CurrentScrollContainer + 1), round: true,
            name: "Down");
        return node;
    }

    public override LayoutType Type => LayoutType.Scroll;
    public override Node CurrentContainer => Shown.ElementAtOrDefault(CurrentScrollContainer)?.Node ?? content;

    /// <summary>The page in view, of those that have cards.</summary>
    public int CurrentScrollContainer { get; private set; }

    List<ScrollLayoutPage> Shown => pages.FindAll(p => p.Node.Active);

    ScrollLayoutPage PageOf(ICard card)
    {
        var place = card.Id / NumberOfCardsPerRow;
        while (pages.Count <= place) pages.Add(new(content, rail, pages.Count, ninetyBall, page => Show(Shown.IndexOf(page))));
        return pages[place];
    }

    protected override Node PlaceOf(ICard card) => PageOf(card).Node;

    // ---- pages

    protected override void Arrange(int count)
    {
        var shown = Shown;
        if (shown.Count == 0) return;
        var width = Node.Width - RailWidth - Space;
        // Where it can, the next pair looks in from below.
        var height = ninetyBall || shown.Count == 1 ? Node.Height : (width - Space) / 2;
        foreach (var page in shown) page.Fit(new(width, height));
        if (isNewRound) CurrentScrollContainer = 0;
        if (snap.ScreensCount != shown.Count || isNewRound)
        {
            isNewRound = false;
            snap.UpdateChildCount();
            snap.SetCurrentScreen(shown.Count - 1 - Math.Min(CurrentScrollContainer, shown.Count - 1));
        }

        rail.Active = shown.Count > 1;
        var length = (shown.Count + 2) * Step;
        rail.Place(Node.Width - RailWidth, (Node.Height - length) / 2, RailWidth, length);
        up.At(3, 3, 50, 50);
        for (var i = 0; i < shown.Count; i++) shown[i].Toggle.At(0, (i + 1) * Step + 4, RailWidth, 46);
        down.At(3, length - Step + 5, 50, 50);
        TurnTo(CurrentScrollContainer);
    }

    public override void UpdatePlaces(IReadOnlyList<ICard> cards)
    {
        base.UpdatePlaces(cards);
        foreach (var page in pages) page.Node.Active = page.Toggle.Node.Active = page.Node.Children.Any(c => c.Active);
        Arrange(cards.Count);
    }

    public void Show(int page)
    {
        // The scroll counts from below.
        if (page >= 0 && page < Shown.Count) snap.SnapScreen(Shown.Count - 1 - page);
    }

    void OnPageChanged(int fromBelow) => TurnTo(Shown.Count - 1 - fromBelow);

    void TurnTo(int page)
    {
        var shown = Shown;
        CurrentScrollContainer = Math.Clamp(page, 0, Math.Max(0, shown.Count - 1));
        for (var i = 0; i < shown.Count; i++) shown[i].Toggle.Chosen = i == CurrentScrollContainer;
        (up.Interactable, down.Interactable) = (CurrentScrollContainer > 0, CurrentScrollContainer < shown.Count - 1);
    }

    // ---- cards

    public override void InitCard(ICard card)
    {
        base.InitCard(card);
        PageOf(card).Add(card);
        isNewRound |= card.Id == 0;
    }

    public override void UpdateCard(ICard card, SUpdateCardSync update)
    {
        base.UpdateCard(card, update);
        PageOf(card).ShowMark();
    }
}

/// <summary>Two cards of the scrolling layout, and the button that leads to them.</summary>
sealed class ScrollLayoutPage
{
    readonly Dictionary<int, ICard> cards = [];
    readonly GridLayoutColumnsFitter grid;

    public ScrollLayoutPage(Node content, Node rail, int number, bool ninetyBall, Action<ScrollLayoutPage> chosen)
    {
        grid = new(new Node("Page" + number, content), ninetyBall);
        Toggle = Kit.Button<ScrollLayoutToggleView>(rail, $"{number * 2 + 1}–{number * 2 + 2}", ButtonHue.DarkBlue, () => chosen(this),
            size: 15, name: "Page" + number);
        Toggle.Init();
    }

    public Node Node => grid.Node;
    public ScrollLayoutToggleView Toggle { get; }

    public void Fit(System.Numerics.Vector2 size)
    {
        Node.Size = size;
        grid.Fit(Node.Children.Count(c => c.Active), size);
    }

    public void Add(ICard card)
    {
        cards[card.Id] = card;
        ShowMark();
    }

    public void ShowMark() => Toggle.Marked = cards.Values.Any(c => c is { Bought: true, CellsToDaub: true });
}

/// <summary>Leads to a page.</summary>
public sealed class ScrollLayoutToggleView : Button
{
    Still mark = null!;

    public void Init()
    {
        mark = Kit.Mark(Node);
        Marked = false;
    }

    public bool Marked { set => mark.Node.Active = value; }
    public bool Chosen { set => Node.Get<ButtonLook>()!.Colour = value ? ButtonHue.Orange : ButtonHue.DarkBlue; }
}
