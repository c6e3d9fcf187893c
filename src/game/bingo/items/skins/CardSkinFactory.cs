using Orb.Bingo.Factories;
using Orb.Game.Kit;

namespace Orb.Bingo.CardSkin;

public enum CardSkinPreviewSize { None = 0, Small = 1, Big = 2 }

public interface ICardSkinFactory
{
    /// <summary>The picture of a skin in shop and windows.</summary>
    Task<Sprite?> GetCardSkinPreview(int id, CardSkinPreviewSize size);
}

public class CardSkinFactory : FactoryBase, ICardSkinFactory
{
    public CardSkinFactory(Container container, IAddressableManager addressableManager) : base(container, addressableManager)
        => CardSkinTemplates.OfferPreviews();

    protected override string FeatureName => "CardSkinsPreview";

    public async Task<Sprite?> GetCardSkinPreview(int id, CardSkinPreviewSize size) =>
        await LoadSpriteFromAtlasAsync(size == CardSkinPreviewSize.Big ? "previewsBig" : "previewsSmall", "cardSkin_" + id, "CardSkins")
        ?? Pictures.Get("icons/picture");
}
