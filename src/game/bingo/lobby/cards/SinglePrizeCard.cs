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

    [ViewTemplate("RoomListCarouselCard/SinglePrize/0")]
    static Node Build() => Build<SinglePrizeCarouselCardView>().Node;

    protected override void Furnish(HutLook hut)
    {
        base.Furnish(hut);
        var plate = Kit.Well(Node, "Prize", 10, Hue.Sea900).At(House.Window.Left + 9, House.Window.Top + 9, 118, 36);
        prizeIcon = new Node("Icon", plate).Place(5, 4, 28, 28).Add<Picture>();
        prizeIcon.KeepAspect = true;
        prizeName = Kit.Text(plate, "", Fonts.Label, Hue.Cream, Align.Left).Inside(38, 0, 6);
    }

    public void SetPrize(Sprite? sprite, string text) => (prizeIcon.Sprite, prizeName.Text) = (sprite, text);
}

public class SinglePrizeCarouselCardController(SinglePrizeCarouselCardView view, RoomsGroup group, Sprite? _prizeSprite, BingoPrizeType _prizeType) : CarouselCardController<SinglePrizeCarouselCardView>(view, group)
{
    [Inject] readonly PrizesLocalizationManager _prizesLocalizationManager = null!;

    public override void Init()
    {
        base.Init();
        CardView!.SetPrize(_prizeSprite, _prizesLocalizationManager.GetPrizeName(GameMode.SinglePrize, _prizeType, isChatAnnouncement: false));
    }
}
