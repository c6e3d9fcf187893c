using Orb.Bingo.Game.Card;
using Orb.Common.Client.content.dialogs.energy.inventory.data;
using Orb.Framework.Clearable;
using Orb.Framework.Core.Signals.Domain;

namespace Orb.Bingo.CardSkin;

/// <summary>How the player's cards look.</summary>
public interface ICardSkin
{
    int Id { get; }
    string Name { get; }
    bool IsAvailable { get; }
    IGameItemExt? CardSkinGameItem { get; }
}

public interface ICardSkinsManager : IClearable
{
    ICardSkin? ActiveCardSkin { get; }
    ICardSkin? DefaultActiveCardSkin { get; }
    IReadOnlyList<ICardSkin> CardSkins { get; }
    ICardSkin? GetCardSkin(long id);

    /// <summary>Dresses a card in it, perhaps a moment later.</summary>
    void LoadActiveSkin(CardView view);

    /// <summary>Shows a skin as a whole card.</summary>
    void SetCardSkin(int itemId, Node container);

    /// <summary>Asks the server to make it the active one.</summary>
    void SetActiveCardSkin(int cardSkinId);
}

public class UpdateCardSkinSignal : Signal
{
    public ICardSkin? FromCardSkin { get; set; }
    public ICardSkin? ToCardSkin { get; set; }
    public override void Clear() => FromCardSkin = ToCardSkin = null;
}
