using Orb.Bingo.CardSkin;
using Orb.Bingo.Daubers;
using Orb.Game.Kit;

namespace Orb.Bingo.GameItemsShop;

/// <summary>For the gallery: every skin and every dauber that the program brings.</summary>
static class ItemsPage
{
    const int Skins = 201, Daubers = 11;
    static readonly Ink number = new(SkiaSharp.SKColors.White, Edge: Hue.Sea950, EdgeWidth: 2);

    [ViewTemplate("gallery/items")] static Node Build() => Build(0, 10);
    [ViewTemplate("gallery/items2")] static Node More() => Build(10, 10);
    [ViewTemplate("gallery/items3")] static Node Rest() => Build(20, 2);

    static Node Build(int first, int count)
    {
        var page = new Node("Items").Stretch();
        Kit.Backdrop(page);
        for (var i = 0; i < count; i++)
        {
            var card = CardSkinTemplates.Build(Skins + first + i);
            card.SetParent(page);
            card.At(26 + i % 5 * 260, 24 + i / 5 * 362, 242, 235).Get<CardSkinView>()!.GenerateDummyCells();
            for (var size = 0; size < 3; size++)
            {
                var cell = Kit
                    .Piece(page, "Cell", static (c, r) => Orb.Game.Kit.Recipes.BingoCard.Field(c, r, r.Width / 54.4f, false, false), 3,
                        "cell").At(26 + i % 5 * 260 + size * 80, 274 + i / 5 * 362, 44 + size * 18, 42 + size * 18);
                new Node("Dauber", cell.Node).Stretch().Add<Picture>().Sprite = DauberPictures.Mark(Daubers + first + i);
                Kit.Text(cell.Node, "47", Fonts.Amount.At(20 + size * 8), number);
            }
        }
        return page;
    }
}
