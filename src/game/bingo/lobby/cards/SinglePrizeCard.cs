using Orb.Bingo.Room.RoomsGroup;
using Orb.Bingo.Room.RuleSet;
using Orb.Bingo.Winners;
using Orb.Game.Kit;
using House = Orb.Game.Kit.Recipes.Hut;

namespace Orb.Bingo.RoomList.Mobile;

/// <summary>A room where only one prize can be won.</summary>
public class SinglePrizeCarouselCardView : CarouselCardView
{
    Picture prizeIcon = null!;
    Label prizeName = null!;
    Node plate = null!;

    [ViewTemplate("RoomListCarouselCard/SinglePrize/0")]
    static Node Build() => Build<SinglePrizeCarouselCardView>().Node;

    protected override void Furnish(HutLook hut)
    {
        base.Furnish(hut);
        plate = Kit.Well(Node, "Prize", 10, Hue.Sea900);
        UpdateSuperBingoVisibility(false, false);
        prizeIcon = new Node("Icon", plate).Place(5, 4, 28, 28).Add<Picture>();
        prizeIcon.KeepAspect = true;
        prizeName = Kit.Text(plate, "", Fonts.Label, Hue.Cream).Inside(36, 0, 10);
    }

    public override void UpdateSuperBingoVisibility(bool isMaintenance, bool isSuperBingoActive)
    {
        base.UpdateSuperBingoVisibility(isMaintenance, isSuperBingoActive);
        plate.At(House.Price.Left + 14, House.Price.Top - 33 + (Hut.HasPot ? 0 : House.Taller), House.Price.Width - 28, 36);
        plate.Active = !isMaintenance;
    }

    public void SetPrize(Sprite? sprite, string text) => (prizeIcon.Sprite, prizeName.Text) = (sprite, text);
}

public class SinglePrizeCarouselCardController(
    SinglePrizeCarouselCardView view,
    RoomsGroup group,
    Sprite? _prizeSprite,
    BingoPrizeType _prizeType) : CarouselCardController<SinglePrizeCarouselCardView>(view, group)
{
    [Inject] readonly PrizesLocalizationManager _prizesLocalizationManager = null!;

    public override void Init()
    {
        base.Init();
        CardView!.SetPrize(_prizeSprite,
            _prizesLocalizationManager.GetPrizeName(GameMode.SinglePrize, _prizeType, isChatAnnouncement: false));
    }
}
