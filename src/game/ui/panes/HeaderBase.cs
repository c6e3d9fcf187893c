namespace Orb.Bingo.Header;

/// <summary>The bar with the player's coins and level.</summary>
public class HeaderBase
{
    public const int HEIGHT = 44;

    public virtual void Show() { }
    public virtual void Hide() { }
    public virtual void OnPostLoad() { }

    /// <summary>Stops listening to offers and sales.</summary>
    public virtual void Discard() { }
}
