using System.Collections;
using System.Numerics;
using Orb.Bingo.Card;
using Orb.Bingo.Game.Card;
using Orb.Bingo.Winners;
using Orb.Common.Client;
using Orb.Common.Client.list;
using Orb.Game.Kit;
using CardState = Orb.Bingo.Game.Card.CardState;

namespace Orb.Bingo.Game.CardPanel;

/// <summary>
/// Four ways to lay cards out, for those that the player daubs and for those that are daubed for him, few or many. A window that has no
/// room for all of them scrolls.
/// </summary>
public class CardPanelViewWeb : CardsPanelView
{
    /// <summary>Above this number only the cards in sight have views.</summary>
    const int _amountToToggleScrollContainer = 15;

    CardContainer _manual3 = null!, _manual6 = null!, _automatic10 = null!, _automatic15 = null!;
    ScrollRectCachedCardPanel _scrollGridContainer = null!;
    Node _globalContainer = null!;
    Node _lockedScreen = null!, _onlooker = null!;
    Label _lockedText = null!, _onlookerText = null!;
    [NotCopied] CardContainer? _current;

    public bool IsLockedScreenVisible => _lockedScreen.Active;

    /// <summary>Where the cards of the current room stand; null while the scrolling grid has them.</summary>
    public Node? CurrentContainer => _current?.Node;

    [ViewTemplate("CardPanel_windows")]
    static Node Build()
    {
        var node = Build<CardPanelViewWeb>();
        var view = node.Get<CardPanelViewWeb>()!;
        view._globalContainer = Kit.Group(node, "Cards");
        view._globalContainer.Index = 0;
        view._manual3 = CardContainer.Build(view._globalContainer, "Manual3", 3);
        view._manual6 = CardContainer.Build(view._globalContainer, "Manual6", 6);
        view._automatic10 = CardContainer.Build(view._globalContainer, "Automatic10", 10);
        view._automatic15 = CardContainer.Build(view._globalContainer, "Automatic15", 15);
        view._scrollGridContainer = Kit.ScrollWindow<ScrollRectCachedCardPanel>(Kit.Group(view._globalContainer, "Scroll"), dark: true);
        view._scrollGridContainer.Build();
        view._scrollGridContainer.Node.Active = false;
        view._lockedScreen = Kit.Stall(node, "Locked").Dock(.5f, .5f, 0, 0, 520, 250);
        Kit.Icon(view._lockedScreen, "lock", shadow: true).Centred(260, 112, 104);
        view._lockedText = Kit.Text(view._lockedScreen, "", Fonts.Title, Hue.Ink).At(20, 178, 480, 44);
        view._lockedScreen.Active = false;
        view._onlooker = Kit.Sign(node, "Onlooker").Dock(.5f, .5f, 0, 0, 480, 68);
        view._onlookerText = Kit.Text(view._onlooker, "", Fonts.Title, Hue.Cream).Inside(24, 0, 24);
        view._onlooker.Active = false;
        return node;
    }

    public void SetMode(DaubingMode daubingMode, bool extraCards, int maxCards)
    {
        _lockedText.Text = _onlookerText.Text = Env.GetString("LB_WAIT_NEXT_ROUND");
        Clear();
        if (_current != null) _current.Node.Active = false;
        var automatic = daubingMode == DaubingMode.AutoScratch;
        var many = automatic && extraCards && maxCards > _amountToToggleScrollContainer;
        _scrollGridContainer.Node.Active = many;
        _current = (automatic, extraCards) switch
        {
            _ when many => null,
            (true, true) => _automatic15,
            (true, false) => _automatic10,
            (false, true) => _manual6,
            (false, false) => _manual3,
        };
        if (_current == null) return;
        _current.Node.Active = true;
        _current.Fit(maxCards);
        _current.Rewind();
    }

    public void InitCard(ICard card)
    {
        if (_current == null) _scrollGridContainer.Add(card);
        else card.GetMultiViewPresenter.CreateView(_current.Content, ViewType.Regular);
    }

    /// <summary>Once the sale is over, the player's own cards have all the room.</summary>
    public void UpdatePlaces(IReadOnlyList<ICard> cards)
    {
        if (_current == null) return;
        var open = cards.Count(c => c.State != CardState.HIDDEN);
        foreach (var card in cards)
            if (card.GetMultiViewPresenter.Views.TryGetValue(ViewType.Regular, out var view))
                view.Node.Active = open == 0 || card.State != CardState.HIDDEN;
        _current.Fit(open == 0 ? cards.Count : open);
    }

    /// <summary>A card that wins comes into sight.</summary>
    public override IEnumerator PlayWinAnimation(BingoPrizeType type, long winValue, IReadOnlyList<ICard> cards, bool isInTutorial)
    {
        if (cards is [var first, ..] && first.GetMultiViewPresenter.Views.GetValueOrDefault(ViewType.Regular) is { } won)
            _current?.Reveal(won.Node);
        return base.PlayWinAnimation(type, winValue, cards, isInTutorial);
    }

    /// <summary>Whoever has no cards in a round that runs is told so.</summary>
    public void ShowOnlooker(bool shown) => _onlooker.Active = shown;

    public void LockAllCards() => Lock(true);
    public void UnlockAllCards() => Lock(false);
    void Lock(bool on) => (_lockedScreen.Active, _globalContainer.Active) = (on, !on);

    public void Clear() => _scrollGridContainer.FullReset();
}

/// <summary>A window for a number of cards; where a room sells more, they scroll.</summary>
public sealed class CardContainer : Component
{
    /// <summary>How far things stand out beside a card, and the bell above it.</summary>
    const float Overhang = 18, Overhead = 26;

    GridLayoutColumnsFitter grid = null!;
    ScrollView scroll = null!;
    int places;
    [NotCopied] int cards;

    public Node Content => grid.Node;

    internal static CardContainer Build(Node parent, string name, int places)
    {
        var container = Kit.Group(parent, name).Add<CardContainer>();
        container.places = places;
        container.scroll = ScrollView.On(container.Node);
        var bar = container.scroll.VerticalBar = Kit.Scrollbar(container.Node, dark: true);
        bar.Node.AnchoredPosition = new(12, 0);
        bar.Node.Active = false;
        container.scroll.Changed = container.Clip;
        container.Clip(Vector2.One);
        container.grid = new(container.scroll.Content!, ninetyBall: false);
        container.Node.Active = false;
        return container;
    }

    /// <summary>Bells, lights and signs reach over the edges of their cards. Nothing of the rows before and after may show.</summary>
    void Clip(Vector2 scrolled)
        => Node.Get<ClipBox>()!.Pad(-Overhang, scrolled.Y < .01f ? -Overhang : 0, -Overhang,
            scrolled.Y > .99f ? -Overhead : -GridLayoutColumnsFitter.Gap);

    public void Fit(int count)
    {
        cards = count;
        if (count == 0 || Node.Size.X <= 0) return;
        FitGrid(Math.Min(count, places));
        var many = grid.Height(count) > Node.Height + 1;
        if (many) grid.EndWithRow(Node.Height);
        var height = grid.Height(count);
        grid.Node.SizeDelta = new(0, many ? height : Node.Height);
        // Cards that are nearly won shine beyond the edges.
        scroll.Enabled = scroll.VerticalBar!.Node.Active = Get<ClipBox>()!.Enabled = many;
    }

    /// <summary>
    /// Shows all at once if they can still be pressed well. Otherwise this many, and more where that makes them hardly smaller.
    /// </summary>
    void FitGrid(int least)
    {
        grid.Fit(least, Node.Size);
        var width = grid.Width;
        for (var count = cards; count >= least; count--)
        {
            grid.Fit(count, Node.Size);
            if (grid.Width >= width * (count == cards ? .7f : .85f)) return;
        }
    }

    public void Reveal(Node card)
    {
        if (scroll.Enabled && !Node.WorldBounds.Contains(card.WorldBounds.Center)) scroll.Reveal(card);
    }

    /// <summary>To the first cards.</summary>
    public void Rewind() => scroll.VerticalPosition = 1;

    protected override void OnRectChanged()
    {
        Fit(cards);
        Rewind();
    }
}

/// <summary>A long grid of cards, of which only those in sight have views.</summary>
public sealed class ScrollRectCachedCardPanel : ScrollRectCached
{
    const int Columns = 5;
    const float Gap = GridLayoutColumnsFitter.Gap, Rail = 16;

    [NotCopied] readonly List<ICard> cards = [];
    GridLayout grid = null!;

    internal void Build()
    {
        grid = Content!.Add<GridLayout>();
        (grid.Fit, grid.Count, grid.Spacing) = (GridFit.FixedColumns, Columns, new(Gap));
        Content!.GetOrAdd<FitContent>().Height = Fit.Preferred;
    }

    public void Add(ICard card)
    {
        var width = (Node.Width - Rail - Gap * (Columns - 1)) / Columns;
        grid.Cell = new Vector2(width, width * 1.04f);
        cards.Add(card);
        Add(grid.Cell);
    }

    public override void Show(int index) => cards[index].GetMultiViewPresenter.CreateView(holders[index], ViewType.Regular);
    public override void Hide(int index) => cards[index].DestroyView(ViewType.Regular);

    public override void FullReset()
    {
        base.FullReset();
        cards.Clear();
    }
}
