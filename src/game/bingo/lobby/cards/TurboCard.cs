using Orb.Game.Kit;
using House = Orb.Game.Kit.Recipes.Hut;

namespace Orb.Bingo.RoomList.Mobile;

/// <summary>A room with quick rounds: its window shows a bolt, which makes way when there is a jackpot.</summary>
public class TurboCarouselCardView : CarouselCardView
{
    Node superBingoContainer = null!;

    [ViewTemplate("RoomListCarouselCard/Turbo/0")]
    static Node Build() => Build<TurboCarouselCardView>().Node;

    protected override void Furnish(HutLook hut)
    {
        base.Furnish(hut);
        hut.Tall = true;
        superBingoContainer = Kit.Paper(Node, "Super bingo", 12).At(House.Facts.Left, House.Window.Top + 28, House.Facts.Width, 62);
        superBingoContainer.Active = false;
        hut.Pot.SetParent(superBingoContainer);
        hut.Pot.Inside(0, -45, 0, -2);
        ModeLogo.Sprite = Pictures.Get("icons/bolt");
        var place = new Node("Mode place", Node).Place(House.Window.Left, House.Window.Top + 16, House.Window.Width, 90);
        // Below the grey look of a locked hut, and its padlock.
        place.Index = hut.Veil.Index;
        ModeLogo.Node.SetParent(place);
        UpdateSuperBingoVisibility(false, false);
    }

    public override void UpdateSuperBingoVisibility(bool isMaintenance, bool isSuperBingoActive)
    {
        var shown = Hut.HasPot = superBingoContainer.Active = isSuperBingoActive && !isMaintenance;
        var (top, bottom) = shown ? (-80, -60) : (10, -10);
        ModeLogo.Inside(0, -top, 0, bottom);
    }
}
