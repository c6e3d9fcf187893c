namespace Orb.Bingo.Game.CardLayout;

/// <summary>How the player's cards are arranged.</summary>
public interface ICardLayoutManager
{
    /// <summary>Where the layouts are put.</summary>
    void Init(Node container);

    /// <summary>Whether the way to choose a layout is shown.</summary>
    bool DisplayLayoutSelector { get; set; }
    LayoutType CurrentLayoutType { get; set; }
    void UpdateAvailableLayouts();
}
