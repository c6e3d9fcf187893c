using Orb.Game.Kit;
using RoomState = Orb.Bingo.Room.RoomsGroup.RoomsGroup.RoomState;

namespace Orb.Bingo.RoomList.Mobile;

/// <summary>All states of a card side by side.</summary>
static class CardPage
{
    [ViewTemplate("lobby/cards")]
    static Node Build()
    {
        var page = new Node("Cards").Stretch();
        Kit.Scenery(page, View.Lobby);
        return page;
    }

    [ViewSample("lobby/cards")]
    static void Fill(Node page)
    {
        (RoomState State, string Animation)[] states =
        [
            (RoomState.BUYROUND, "stateBuyRound"), (RoomState.BUYROUND_IN, "stateBuyRoundIn"), (RoomState.ROUND_STARTED, "stateRoundStarted"),
            (RoomState.SVIP_ONLY, "stateSvipOnly"), (RoomState.MAINTENANCE, "stateMaintenance"),
        ];
        for (var i = 0; i < states.Length; i++)
        {
            var node = Templates.Build("Carousel/Card/RoomListCarouselCard")!;
            var view = node.Get<CarouselCardView>()!;
            node.SetParent(page);
            node.Place(43 + i * 254, 130, 232, 470);
            int[] prices = [25, 100, 250, 500, 1000];
            view.SetTheme(prices[i] * 10_000);
            view.SetPrice($"{prices[i]:N0}");
            view.SetPlayers("184"); view.SetFriends("2"); view.SetBingoLabel("3");
            view.SetSuperBingoSlider("6,420/10,000", .642f);
            view.SetBarText(states[i].State);
            view.PlayAnimation("PanelRoomlistCard_" + states[i].Animation);
        }
    }
}
