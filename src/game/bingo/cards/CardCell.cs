using System.Numerics;
using Orb.Bingo.Daubers;

namespace Orb.Bingo.Game.Card;

/// <summary>One number of a card.</summary>
public class CardCell(Card card, int row, int column) : MultiViewPresenter<CardCellView>
{
    /// <summary>Seconds in which the server should have answered.</summary>
    const double Patience = 5;
    Delay? wish;

    /// <summary>0 in an empty cell.</summary>
    public int number;

    /// <summary>Row and column.</summary>
    public readonly int x = row, y = column;

    /// <summary>It belongs to the pattern for which this round has a prize.</summary>
    public bool Pattern { get; private set; }
    public bool Daubed { get; private set; }

    /// <summary>The player has asked for the mark; the server's word is on its way.</summary>
    public bool Asked => wish is { Pending: true };

    /// <summary>Whose piece lies in the cell; -1 without one.</summary>
    public int CollectionItemId { get; private set; } = -1;

    internal IDaubersManager Daubers => card.Daubers;

    public override void CreateView(Node parent, ViewType viewType) { }

    public void SetView(CardCellView view, ViewType viewType)
    {
        views[viewType] = view;
        view.Init(this);
    }

    public override void DestroyView(ViewType viewId)
    {
        if (views.Remove(viewId, out var view) && view.Exists()) view.Release();
    }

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
        var own = Asked && !instant;
        wish?.Cancel();
        Daubed = daubed;
        foreach (var view in views.Values)
        {
            view.SetDaubed(daubed, instant);
            if (own) view.Splash();
        }
    }

    /// <summary>Asks for the mark. The cell stays pressed in until the server has answered, or should have.</summary>
    public bool Scratch()
    {
        if (Daubed || Asked) return false;
        // The answer may come at once.
        wish = Delay.Call(Patience, () => SetDaubed(false, instant: true));
        if (!card.Scratch(x, y, number))
        {
            wish.Cancel();
            return false;
        }
        foreach (var view in views.Values) view.ShowPress();
        return true;
    }

    public void ApplyCollectionItemImage(Picture image) => card.ApplyCollectionItemImage(image, CollectionItemId);
    public void PlayCollectEffect(string text)
    {
        foreach (var view in views.Values) view.PlayCollectEffect(text);
    }
    public void PlayCompleteEffect(string text, Vector2 home)
    {
        foreach (var view in views.Values) view.PlayCompleteEffect(text, home);
    }
    public void Hop(double delay)
    {
        foreach (var view in views.Values) view.Hop(delay);
    }
    public void PlayWinAnimation()
    {
        foreach (var view in views.Values) view.PlayWinAnimation();
    }
}
