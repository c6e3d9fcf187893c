namespace Orb.Bingo.Booklets;

/// <summary>Booklets full of stamps, with which the player pays for items.</summary>
public interface IBookletsManager : IDisposable
{
    event Action<long>? BookletPriceChanged;

    /// <summary>This many stamps make a booklet; 0 until the game's shop has told.</summary>
    long BookletPrice { get; }
    void OpenBookletPopUp();

    /// <summary>Once the current windows have closed.</summary>
    void DeferredOpenBookletPopup();
}
