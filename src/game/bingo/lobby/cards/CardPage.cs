using System.Numerics;
using Orb.Bingo.Room.RuleSet;
using Orb.Game.Kit;
using static Orb.Bingo.RoomList.Mobile.CardAnimations;
using House = Orb.Game.Kit.Recipes.Hut;
using State = Orb.Bingo.Room.RoomsGroup.RoomsGroup.RoomState;

namespace Orb.Bingo.RoomList.Mobile;

/// <summary>Cards in all their states side by side, to look at.</summary>
static class CardPage
{
    const string Card = "Carousel/Card/RoomListCarouselCard", Mode = "RoomListCarouselModeCard/";

    [ViewTemplate("lobby/cards"), ViewTemplate("lobby/cards/modes"), ViewTemplate("lobby/cards/unlocking")]
    static Node Build()
    {
        var page = new Node("Cards").Stretch();
        Kit.Scenery(page, View.Lobby);
        return page;
    }

    [ViewSample("lobby/cards")]
    static void States(Node page)
    {
        (State State, string Animation, int Price)[] cards =
        [
            (State.BUYROUND, ANIM_LOBBY_CARD_STATE_BUY_ROUND, 25), (State.BUYROUND_TIMER, ANIM_LOBBY_CARD_STATE_BUY_ROUND, 100), (State.BUYROUND_IN, ANIM_LOBBY_CARD_STATE_BUY_ROUND_IN, 250),
            (State.ROUND_STARTED, ANIM_LOBBY_CARD_STATE_ROUND_STARTED, 500), (State.ROUND_COMING_SOON, ANIM_LOBBY_CARD_STATE_ROUND_COMING_SOON, 1000), (State.BUYROUND, ANIM_LOBBY_CARD_STATE_BUY_ROUND, 2000),
            (State.BUYROUND, ANIM_LOBBY_CARD_STATE_BUY_ROUND, 5000), (State.BUYROUND, ANIM_LOBBY_CARD_STATE_BUY_ROUND, 100),
            (State.LOCKED_LPS, ANIM_LOBBY_CARD_STATE_LOCKED_LPS, 250), (State.LOCKED_LPS, ANIM_LOBBY_CARD_STATE_LOCKED_LPS_LOW, 25), (State.LOCKED, ANIM_LOBBY_CARD_STATE_LOCKED, 1000),
            (State.TOO_MANY_COINS, ANIM_LOBBY_CARD_STATE_TOO_MANY_COINS, 25), (State.NOT_ENOUGH_COINS, ANIM_LOBBY_CARD_STATE_NOT_ENOUGH_COINS, 500), (State.SVIP_ONLY, ANIM_LOBBY_CARD_STATE_SVIP_ONLY, 1000),
            (State.MAINTENANCE, ANIM_LOBBY_CARD_STATE_MAINTENANCE, 100), (State.BUYROUND, ANIM_LOBBY_CARD_STATE_BUY_ROUND, 25),
        ];
        for (var i = 0; i < cards.Length; i++)
        {
            var (state, animation, price) = cards[i];
            var view = Add(page, Card, i, price);
            view.SetVideoIcon(i == 7);
            view.EnableEffect(i == 5);
            view.Hut.Focused = i == 1;
            if (i == 8) (_, _) = (Set(view.SetBarText, "From level"), Set(view.SetStarFromText, "30"));
            if (i == 9) (_, _, _) = (Set(view.SetBarText, "Level"), Set(view.SetStarFromText, "1"), Set(view.SetStarToText, "10"));
            view.SetBarText(state);
            view.PlayAnimation(animation);
            view.UpdateSuperBingoVisibility(state == State.MAINTENANCE, i != 15);
            view.EnableMaintenanceLabel(state == State.MAINTENANCE);
            if (state is not (State.BUYROUND_TIMER or State.BUYROUND_IN)) continue;
            view.StartTimer();
            view.SetBarText("42s");
        }
    }

    [ViewSample("lobby/cards/modes")]
    static void Modes(Node page)
    {
        string[] cards = [Card + "", "RoomListCarouselCard/SinglePrize/0", "RoomListCarouselCard/Turbo/0", "RoomListCarouselCard/Turbo/0", Mode + "Turbo/0", Mode + "SinglePrize/0", Mode + "NinetyBall/0", Mode + "Millionaire/0"];
        GameMode[] modes = [GameMode.NinetyBall, GameMode.SinglePrize, GameMode.Turbo, GameMode.Turbo];
        for (var i = 0; i < cards.Length; i++)
        {
            var view = Add(page, cards[i], i, 100);
            if (i >= modes.Length) continue;
            view.SetTheme(CardThemes.Of(1_000_000, modes[i]));
            view.SetBarText(State.BUYROUND);
            view.UpdateSuperBingoVisibility(false, i == 3);
            view.EnableModeLogo(true);
            view.EnableDaubingModeIcon(true);
            view.SetDaubingModeIcon(i % 2);
            (view as SinglePrizeCarouselCardView)?.SetPrize(Pictures.Get("icons/prize-column"), "Column");
        }
    }

    [ViewSample("lobby/cards/unlocking")]
    static void Unlocking(Node page)
    {
        for (var i = 0; i < 8; i++)
        {
            var view = Add(page, Card, i, 250);
            view.SetBarText("From level");
            view.PlayAnimation(ANIM_LOBBY_CARD_STATE_LOCKED_LPS);
            Delay.Call(i * .22, () => view.PlayAnimation(ANIM_LOBBY_CARD_UNLOCK));
        }
    }

    static object? Set(Action<string> set, string text) { set(text); return null; }

    static CarouselCardView Add(Node page, string path, int index, int price)
    {
        const float scale = .68f;
        var node = Templates.Build(path)!;
        var view = node.Get<CarouselCardView>()!;
        node.SetParent(page);
        node.Place(10 + index % 8 * 166, 30 + index / 8 * 368, House.Width, House.Height);
        (node.Scale, node.AnchoredPosition) = (new Vector2(scale), node.AnchoredPosition - new Vector2(House.Width, -House.Height) * (1 - scale) / 2);
        if (view is not Carousel.Mobile.ModeCardView)
        {
            view.SetPrice($"{price:N0}");
            view.SetTheme(CardThemes.Of(price * 10_000));
        }
        view.SetPlayers("184");
        view.SetFriends("2");
        view.SetBingoLabel("3");
        view.SetMaintenanceLabel("Back soon");
        view.SetSuperBingoSlider("6,420/10,000", .642f);
        return view;
    }
}
