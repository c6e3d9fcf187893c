using Orb.Bingo.Room;
using Orb.Bingo.Tutorial.Old;
using Orb.Common.Client.content;
using Orb.Common.Client.gui.ugui;
using Orb.Game.Kit;

namespace Orb.Bingo.BuyCards;

/// <summary>The stall that sells cards before a round: up to six offers.</summary>
public class BuyCardsPanelView : RectTransformPanel
{
    const int CARD_BUTTONS_COUNT = 6;
    const float Gap = 16, Top = 86;

    /// <summary>An offer that stands alone is no larger than this.</summary>
    static readonly System.Numerics.Vector2 Single = new(520, 470);

    readonly List<BuyCardItemView> _cards = [];
    Label title = null!;
    Node container = null!;
    bool onSale = true;

    [Inject(Optional = true)] readonly IBuyCardsFactory _buyCardsFactory = null!;
    [Inject(Optional = true)] readonly Lazy<ContentPane>? _contentPane = null;
    [Inject(Optional = true)] readonly ITutorialManager? _tutorialManager = null;

    [ViewTemplate("BuyCardsPanel")]
    static Node Build()
    {
        var node = new Node("BuyCards").Stretch();
        var panel = node.Add<BuyCardsPanelView>();
        var stall = Kit.Stall(node, awning: 62, stripe: 38);
        panel.title = Kit.Title(stall, "", 460, 260);
        panel.title.Node.Parent!.AnchoredPosition = new(0, -6);
        panel.container = Kit.Group(stall, "Offers").Inside(6 + Gap, Top, 6 + Gap, 6 + Gap);
        return node;
    }

    /// <summary>Outside the sale the offers can be seen, but not taken.</summary>
    public bool OnSale
    {
        get => onSale;
        set
        {
            if (onSale == value) return;
            onSale = value;
            ShowSale();
        }
    }

    public void Init() => ShowSale();

    void ShowSale()
    {
        title.Retitle(Text(onSale ? "LB_BUY_CARDS" : "LB_WAIT_NEXT_ROUND"), 460, 260);
        foreach (var card in _cards) card.BuyButton.Interactable = onSale;
    }

    /// <param name="maxCards">That the player can have in this round, with the free ones.</param>
    public async Task CreateCards(IBingoRoom? room, bool extraCards, int maxCards, int freeCards, int vouchers, int cardPrice)
    {
        DestroyCards();
        for (var i = 0; i < CARD_BUTTONS_COUNT; i++) _cards.Add(await _buyCardsFactory.GetBuyCardItemView(room, container));
        Fill(extraCards, maxCards, freeCards, vouchers, cardPrice);
        TryToStartFirstBuyRoundTutorial();
    }

    void Fill(bool extraCards, int maxCards, int freeCards, int vouchers, int cardPrice)
    {
        var counts = Counts(maxCards, extraCards);
        for (var i = 0; i < _cards.Count; i++)
        {
            _cards[i].Node.Active = i < counts.Length;
            if (i >= counts.Length) continue;
            _cards[i].Init(counts[i], maxCards, freeCards);
            _cards[i].SetBackground(i);
            // Whoever takes one of these gets all free cards.
            var withFree = maxCards <= CARD_BUTTONS_COUNT ? counts[i] > maxCards - freeCards : i == counts.Length - 1;
            _cards[i].SetFreeCardsAmount(withFree ? freeCards : 0, maxCards);
        }
        UpdateWithVouchers(vouchers, cardPrice);
        ShowSale();
        Arrange();
    }

    /// <summary>How many cards the offers are for.</summary>
    public static int[] Counts(int maxCards, bool extraCards)
    {
        if (maxCards <= CARD_BUTTONS_COUNT) return [.. Enumerable.Range(1, Math.Max(0, maxCards))];
        int[] steps = extraCards ? [1, 2, 4, 8, 10] : [1, 2, 4, 5, 8];
        return [.. steps.Where(count => count < maxCards), extraCards ? maxCards : Math.Min(maxCards, 10)];
    }

    public void UpdateWithVouchers(int vouchers, int cardPrice)
    {
        foreach (var card in _cards) card.UpdateWithVouchers(vouchers, cardPrice);
    }

    public void DestroyCards()
    {
        foreach (var card in _cards) card.Node.Destroy();
        _cards.Clear();
    }

    /// <summary>Lets the offers fill the stall in one or two rows.</summary>
    void Arrange()
    {
        var shown = _cards.FindAll(c => c.Node.Active);
        if (shown.Count == 0) return;
        int columns = shown.Count switch { <= 3 => shown.Count, 4 => 2, _ => 3 }, rows = (shown.Count + columns - 1) / columns;
        float w = (container.Size.X - Gap * (columns - 1)) / columns, h = (container.Size.Y - Gap * (rows - 1)) / rows;
        if (shown.Count == 1)
        {
            var size = System.Numerics.Vector2.Min(new(w, h), Single);
            shown[0].Node.Place((w - size.X) / 2, (h - size.Y) / 2, size.X, size.Y);
            return;
        }
        for (var i = 0; i < shown.Count; i++)
        {
            var (column, row) = (i % columns, i / columns);
            // A last row that isn't full stands in the middle.
            var free = row == rows - 1 ? rows * columns - shown.Count : 0;
            shown[i].Node.Place((column + free / 2f) * (w + Gap), row * (h + Gap), w, h);
        }
    }

    protected override void OnWake() => Arrange();
    protected override void OnRectChanged() => Arrange();

    /// <summary>Whether the player can see what there is to explain; the tutorial knows if he needs it.</summary>
    public bool TryToStartFirstBuyRoundTutorial()
    {
        if (_contentPane?.Value.IsScreenGameVisible != true) return false;
        TutorialBase.AddObjectToOperate("buyCards", _cards);
        _tutorialManager?.StartTutorialByTrigger(TutorialEventBingo.ON_FIRST_BUY_ROUND, TutorialGameModes.NONE_SPECIFIC.Code);
        return true;
    }

    [ViewSample("BuyCardsPanel")]
    static void Sample(Node view)
    {
        var panel = view.Get<BuyCardsPanelView>()!;
        view.At(12, 152, 940, 590);
        for (var i = 0; i < CARD_BUTTONS_COUNT; i++)
            panel._cards.Add(Templates.Build("BuyCardItem", panel.container)!.Get<BuyCardItemView>()!);
        panel.Fill(false, 6, 1, 2, 1_000_000);
    }
}
