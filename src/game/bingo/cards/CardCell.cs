using Orb.Bingo.Daubers;

namespace Orb.Bingo.Game.Card;

/// <summary>One number of a card.</summary>
public class CardCell(Card card, int row, int column) : MultiViewPresenter<CardCellView>
{
    /// <summary>0 in an empty cell.</summary>
    public int number;

    /// <summary>Row and column.</summary>
    public readonly int x = row, y = column;

    /// <summary>It belongs to the pattern for which this round has a prize.</summary>
    public bool Pattern { get; private set; }
    public bool Daubed { get; private set; }

    /// <summary>Whose piece lies in the cell; -1 without one.</summary>
    public int CollectionItemId { get; private set; } = -1;

    internal IDaubersManager Daubers => card.Daubers;

    public override void CreateView(Node parent, ViewType viewType) { }

    public void SetView(CardCellView view, ViewType viewType)
    {
        views[viewType] = view;
        view.Init(this);
    }

    public override void DestroyView(ViewType viewId) { if (views.Remove(viewId, out var view) && view.Exists()) view.Release(); }

    /// <summary>Shows the cell as it is.</summary>
    public void SetData(ViewType viewType)
    {
        if (!views.TryGetValue(viewType, out var view)) return;
        (view.Name, view.Number, view.Pattern) = ($"CardCell-{card.Id}[{x}_{y}]({viewType})", number, Pattern);
        view.SetDaubed(Daubed, instant: true);
    }

    public void UpdateWithSetCard(int number, bool pattern, int collectionItemId)
    {
        (this.number, Pattern, CollectionItemId) = (number, pattern, collectionItemId);
        foreach (var view in views.Values) (view.Number, view.Pattern) = (number, pattern);
    }

    public void SetDaubed(bool daubed, bool instant)
    {
        Daubed = daubed;
        foreach (var view in views.Values) view.SetDaubed(daubed, instant);
    }

    public void Scratch() => card.Scratch(x, y, number);

    public void ApplyCollectionItemImage(Picture image) => card.ApplyCollectionItemImage(image, CollectionItemId);
    public void PlayCollectEffect(string text) { foreach (var view in views.Values) view.PlayCollectEffect(text); }
    public void PlayCompleteEffect(string text) { foreach (var view in views.Values) view.PlayCompleteEffect(text); }
    public void PlayWinAnimation() { foreach (var view in views.Values) view.PlayWinAnimation(); }
}
