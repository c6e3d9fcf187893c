using System.Collections;
using System.Numerics;
using Orb.Bingo.CardSkin;
using Orb.Bingo.Coins;
using Orb.Bingo.Collections;
using Orb.Bingo.Daubers;
using Orb.Bingo.FreeCards;
using Orb.Bingo.Game.Balls;
using Orb.Bingo.Game.CardPanel;
using Orb.Bingo.GrayCard;
using Orb.Bingo.Vibration;
using Orb.Bingo.Vouchers;
using Orb.Bingo.Winners;
using Orb.Common.Util;
using Orb.Framework.Core.Signals;
using Orb.Framework.Localization.Core;

namespace Orb.Bingo.Game.Card;

public enum LogType { Card = 0 }

/// <summary>
/// A place for a card, and the card that the server deals into it. Only the server daubs: a tap asks it to, and its word marks the
/// cell. Every change goes to all views.
/// </summary>
public abstract class Card : MultiViewPresenter<CardView>, ICard
{
    // Instead of a number of balls.
    public const int REST_INDICATOR_CARD_NO_MORE_DAUB = -1, REST_INDICATOR_CARD_TO_DAUB = -2;

    [Inject] readonly ICardSkinsManager _skinsManager = null!;
    [Inject] readonly IGrayCardManager _grayCardManager = null!;
    [Inject] readonly GrayCardConfig _grayCardConfig = null!;
    [Inject] readonly IBallsManager _ballsManager = null!;
    [Inject] readonly IFreeCardFactory _freeCardFactory = null!;
    [Inject] readonly ICollectionsManager _collectionsManager = null!;
    [Inject] readonly CollectionsConfig _collectionsConfig = null!;
    [Inject] readonly IVouchersManager _vouchersManager = null!;
    [Inject] readonly IWinnersManager _winnersManager = null!;
    [Inject] readonly IVibrationManager _vibrationManager = null!;
    [Inject] readonly ILocalizationManager _texts = null!;
    [Inject] protected readonly IGameManager GameManager = null!;

    readonly CardView _prefab;
    readonly CardCell?[] _cells;
    bool[][]? _storedHPattern;
    long itemPattern;
    int _itemPiecesCollected;

    /// <summary>Balls that it still needs; null until the server has told.</summary>
    int? rest;

    protected Card(ICardsPanelManager panel, CardView prefab, int id)
    {
        (CardPanelManager, _prefab, Id) = (panel, prefab, id);
        _cells = new CardCell?[RowCount * ColumnCount];
        for (var i = 0; i < _cells.Length; i++)
            if (IsCellActive(i / ColumnCount, i % ColumnCount))
                _cells[i] = new CardCell(this, i / ColumnCount, i % ColumnCount);
    }

    [Inject] public ISignalSender SignalSender { get; private set; } = null!;
    [Inject] public ICardFactory CardFactory { get; private set; } = null!;
    [Inject] public IDaubersManager Daubers { get; private set; } = null!;

    protected ICardsPanelManager CardPanelManager { get; }
    public MultiViewPresenter<CardView> GetMultiViewPresenter => this;
    public int Id { get; }
    public bool Bought { get; private set; }
    public bool Locked { get; private set; }
    public bool CellsToDaub { get; private set; }
    public CardState State { get; private set; }
    public IReadOnlyList<CardCell?> Cells => _cells;
    public bool IsCardClickable
    {
        set
        {
            foreach (var view in views.Values) view.SetCardClickable(value);
        }
    }

    public virtual int RowCount => 5;
    public virtual int ColumnCount => 5;

    /// <summary>Not so the free middle.</summary>
    public virtual bool IsCellActive(int x, int y) => x != 2 || y != 2;

    // ---- views

    protected abstract CardView MakeView(CardView prefab, Node parent, ViewType viewType);

    public override void CreateView(Node parent, ViewType viewType)
    {
        if (views.ContainsKey(viewType)) return;
        var view = views[viewType] = MakeView(_prefab, parent, viewType);
        for (var i = 0; i < _cells.Length; i++)
            if (_cells[i] is { } cell && view.CellAt(i) is { } cellView)
                cell.SetView(cellView, viewType);
        if (State != CardState.NONE)
        {
            view.UpdateWithVouchers(Vouchers);
            view.SetCardState(StateFor(viewType), false);
        }
        if (Locked) view.Lock();
        UpdateSkin(viewType);
        ResetCard(viewType);
        CheckAndApplyGray(CellsToDaub ? REST_INDICATOR_CARD_TO_DAUB : REST_INDICATOR_CARD_NO_MORE_DAUB);
        UpdateHighlightPattern();
    }

    CardState StateFor(ViewType viewType) => State == CardState.TOGGLE && viewType == ViewType.BigCard ? CardState.MANUAL : State;

    public override void DestroyView(ViewType viewType)
    {
        if (!views.Remove(viewType, out var view)) return;
        foreach (var cell in _cells) cell?.DestroyView(viewType);
        if (!view.Exists()) return;
        view.Release();
        view.Recycle(changeParent: true);
    }

    /// <summary>Shows the cells of a view, or of all, as they are.</summary>
    public void ResetCard(ViewType focusViewType)
    {
        foreach (var (type, view) in views)
        {
            if (focusViewType != ViewType.All && focusViewType != type) continue;
            foreach (var cell in _cells) cell?.SetData(type);
            if (rest is { } count) view.UpdateRestLabel(count);
        }
    }

    // ---- what the server tells

    public virtual void SetCard(SSetCardSync m, bool isPatternEnabled)
    {
        var pattern = CardPanelManager.Pattern ?? "";
        if (pattern.Length < 25) OrbLog.LogError(LogType.Card, "Pattern size is less than 25: {0}", pattern);
        Deal(m.Rest, m.Item, m.ItemPattern, i => m.Data![i / 5][i % 5], i => m.Pattern![i / 5][i % 5],
            i => isPatternEnabled && i < pattern.Length && pattern[i] == '1');
    }

    /// <summary>Fills the card. The functions answer for the index of a cell.</summary>
    protected void Deal(int restIndicator, int item, long items, Func<int, int> number, Func<int, bool> daubed, Func<int, bool> pattern)
    {
        Bought = true;
        Locked = false;
        itemPattern = items & (1L << _cells.Length) - 1;
        _itemPiecesCollected = 0;
        rest = restIndicator >= 0 ? restIndicator : null;
        for (var i = 0; i < _cells.Length; i++)
        {
            if (_cells[i] is not { } cell) continue;
            var holdsPiece = _collectionsConfig.Enable && (itemPattern >> i & 1) != 0 && !daubed(i);
            cell.UpdateWithSetCard(number(i), pattern(i), holdsPiece ? item : -1);
            cell.SetDaubed(daubed(i), instant: true);
        }
        CheckAndApplyGray(restIndicator == REST_INDICATOR_CARD_TO_DAUB || restIndicator >= 0 && CellsToDaub
            ? REST_INDICATOR_CARD_TO_DAUB
            : REST_INDICATOR_CARD_NO_MORE_DAUB);
        ShowRest();
    }

    public void UpdateCard(SUpdateCardSync m)
    {
        // The server may mean no cell at all. One that isn't on the card is ignored.
        var isCell = m.X >= 0 && m.Y >= 0;
        var cell = isCell && m.X < RowCount && m.Y < ColumnCount ? _cells[m.X * ColumnCount + m.Y] : null;
        if (isCell && cell == null) return;
        UpdatePieces(m, cell);
        if (m.Rest < 0) CheckAndApplyGray(m.Rest);
        if (isCell || m.Rest > 0)
        {
            if (m.Rest >= 0) rest = m.Rest;
            ShowRest();
            TellFirstDaub();
        }
        if (cell == null) return;
        cell.SetDaubed(true, instant: false);
        UpdateHighlightPattern();
    }

    void UpdatePieces(SUpdateCardSync m, CardCell? cell)
    {
        if (!_collectionsConfig.Enable || !m.PieceCollected || m.PiecesCollected == _itemPiecesCollected) return;
        _itemPiecesCollected = m.PiecesCollected;
        if (m.PiecesCollected == ItemPiecesCount)
            cell?.PlayCompleteEffect(_texts.GetTextValue("LB_COLLECTION_ITEM_SHARDS_COMPLETE"), CardPanelManager.CollectionPoint);
        else cell?.PlayCollectEffect($"{m.PiecesCollected}/{ItemPiecesCount}");
    }

    public int ItemPiecesCount => BitOperations.PopCount((ulong)itemPattern);

    void ShowRest()
    {
        if (rest is { } count)
            foreach (var view in views.Values)
                view.UpdateRestLabel(count);
    }

    void TellFirstDaub()
    {
        if (CardPanelManager.HasDaubed) return;
        CardPanelManager.HasDaubed = true;
        var signal = SignalSender.GetSignal<FirstNumberDaubedSignal>();
        signal.DaubingMode = GameManager.DaubingMode.Value;
        SignalSender.Send(signal);
    }

    public void Lock()
    {
        Locked = true;
        foreach (var view in views.Values) view.Lock();
    }

    public void Unlock()
    {
        Locked = false;
        foreach (var view in views.Values) view.Unlock();
    }

    // ---- what the player does

    /// <summary>Asks for the mark on a drawn number; others are left alone.</summary>
    public bool Scratch(int x, int y, int num)
    {
        if (num <= 0 || !_ballsManager.IsBallShown(num)) return false;
        CardPanelManager.Scratch(x, y, Id);
        return true;
    }

    public void BuyCard()
    {
        var signal = SignalSender.GetSignal<BuyCardSignal>();
        signal.Id = Id;
        SignalSender.Send(signal);
    }

    // ---- how it is presented

    public virtual void SetCardState(CardState state, bool playBounceAnimation)
    {
        State = state;
        foreach (var (type, view) in views)
        {
            if (state != CardState.TOGGLE) view.UpdateWithVouchers(Vouchers);
            view.SetCardState(StateFor(type), playBounceAnimation && state != CardState.TOGGLE);
        }
    }

    int Vouchers => _vouchersManager.GetNumOfVouchers(GameManager.DaubingMode.Value, GameManager.BingoCardPrice.Value);
    public string CardPrice => CoinsExtensions.MoneyToString(GameManager.BingoCardPrice.Value);
    public string BuyCardLabel => _texts.GetTextValue("LB_BUY_CARD");

    public void UpdateVoucherAmount(int vouchersAmount)
    {
        foreach (var view in views.Values) view.UpdateWithVouchers(vouchersAmount);
    }

    /// <summary>A card on which nothing is to be done can step back. Counts of balls change nothing about that.</summary>
    public void CheckAndApplyGray(int cellsToDaub)
    {
        if (cellsToDaub is not (REST_INDICATOR_CARD_NO_MORE_DAUB or REST_INDICATOR_CARD_TO_DAUB)) return;
        CellsToDaub = cellsToDaub == REST_INDICATOR_CARD_TO_DAUB;
        var isManual = GameManager.DaubingMode.Value == DaubingMode.Manual;
        var gray = _grayCardManager.GrayOutEnabled && (CellsToDaub
            ? isManual && _ballsManager.PlayedBalls.Count == 0
            : isManual || !_grayCardConfig.EnableAnimatedGrayCard);
        foreach (var view in views.Values)
        {
            view.CheckAndApplyGray(gray && Bought, _grayCardConfig.EnableAnimatedGrayCard);
            view.SetCellsToDaubWarning(CellsToDaub);
        }
    }

    public virtual void UpdateSkin(ViewType viewType)
    {
        if (_skinsManager.ActiveCardSkin is not { } active)
        {
            OrbLog.LogError(LogType.Card, "Checking skin but issue with SkinManager: Couldn't find current Skin");
            return;
        }
        foreach (var (type, view) in views)
            if ((viewType == ViewType.All || viewType == type) && view.CurrentSkin != active.Id)
                _skinsManager.LoadActiveSkin(view);
    }

    /// <summary>By column, then row. It also holds for views that are made later.</summary>
    public void HighlightPattern(bool[][] hPattern)
    {
        _storedHPattern = hPattern;
        UpdateHighlightPattern();
    }

    public void UpdateHighlightPattern()
    {
        if (_storedHPattern != null)
            foreach (var view in views.Values)
                view.MakeHighlight(_storedHPattern);
    }

    public void ClearHighlight()
    {
        _storedHPattern = null;
        foreach (var view in views.Values) view.ClearHighlight();
    }

    // ---- the last free card

    public FreeCardView ShowFreeCard(Node parent, FreeCardView? freeCard)
    {
        freeCard ??= _freeCardFactory.CreateFreeCard(parent);
        freeCard.Show(_texts.GetTextValue("LB_LAST_FREE_CARD"));
        freeCard.UpdateFreeCardsLeftText(FreeCardsLeft);
        return freeCard;
    }

    string FreeCardsLeft => $"{CardPanelManager.CardsLeft}+1 {_texts.GetTextValue("LB_FREE")}";
    public void UpdateFreeCardsLeftText()
    {
        foreach (var view in views.Values) view.UpdateFreeCardsLeftText(FreeCardsLeft);
    }
    public void DestroyFreeCard()
    {
        foreach (var view in views.Values) view.DestroyFreeCard();
    }

    // ---- effects

    /// <summary>Over the big view, if there is one; to be run as a routine.</summary>
    public IEnumerator PlayWinAnimation(BingoPrizeType type, long winValue, bool isInTutorial)
    {
        var view = views.GetValueOrDefault(ViewType.BigCard) ?? views.GetValueOrDefault(ViewType.Regular);
        return view?.PlayWinAnimation(type, winValue, _cells, _winnersManager.GetPrizeName(type), _vibrationManager)
            ?? Enumerable.Empty<object>().GetEnumerator();
    }

    public void LaunchExperienceFlight(Vector2 levelPoint)
    {
        if (views.TryGetValue(ViewType.Regular, out var view)) view.LaunchExperienceFlight(levelPoint);
        else SignalSender.SendEmpty<FirstNumberDaubedSignal>();
    }

    internal void ApplyCollectionItemImage(Picture image, int item)
        => _collectionsManager.ApplyItemImage(image, item, CollectionsIconSize.SmallIcon);
}
