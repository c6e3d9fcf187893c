namespace Orb.Bingo.GrayCard;

/// <summary>Cards on which nothing waits to be daubed can be shown in grey.</summary>
public interface IGrayCardManager
{
    bool GrayOutEnabled { get; }
}
