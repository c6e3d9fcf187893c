namespace Orb.Bingo.Header;

/// <summary>The bar with the player's coins and level.</summary>
public class HeaderBase
{
    public virtual void Hide() { }
    public virtual void OnPostLoad() { }
}
