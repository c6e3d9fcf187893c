using Orb.Bingo.Room.RuleSet;
using Orb.Game.Kit;
using static Orb.Bingo.RoomList.Mobile.CardAnimations;
using House = Orb.Game.Kit.Recipes.Hut;
using State = Orb.Bingo.Room.RoomsGroup.RoomsGroup.RoomState;

namespace Orb.Bingo.RoomList.Mobile;

/// <summary>Cards in all their states, five on each page, to look at.</summary>
static class CardPage
{
    const string Card = "RoomListCarouselCard", Mode = "RoomListCarouselModeCard/";

    [ViewTemplate("lobby/cards"), ViewTemplate("lobby/cards/closed"), ViewTemplate("lobby/cards/locked"), ViewTemplate("lobby/cards/kinds"),
     ViewTemplate("lobby/cards/modes")]
    static Node Build()
    {
        var page = new Node("Cards").Stretch();
        Kit.Scenery(page, View.Lobby);
        return page;
    }

    [ViewSample("lobby/cards")]
    static void Open(Node page)
    {
        Add(page, 25, State.BUYROUND, ANIM_LOBBY_CARD_STATE_BUY_ROUND);
        Add(page, 100, State.BUYROUND_TIMER, ANIM_LOBBY_CARD_STATE_BUY_ROUND, "42s").Hut.Focused = true;
        Add(page, 250, State.BUYROUND_IN, ANIM_LOBBY_CARD_STATE_BUY_ROUND_IN, "1m");
        Add(page, 500, State.ROUND_STARTED, ANIM_LOBBY_CARD_STATE_ROUND_STARTED);
        Add(page, 1000, State.ROUND_COMING_SOON, ANIM_LOBBY_CARD_STATE_ROUND_COMING_SOON);
    }

    [ViewSample("lobby/cards/closed")]
    static void Closed(Node page)
    {
        Add(page, 25, State.TOO_MANY_COINS, ANIM_LOBBY_CARD_STATE_TOO_MANY_COINS);
        Add(page, 5000, State.NOT_ENOUGH_COINS, ANIM_LOBBY_CARD_STATE_NOT_ENOUGH_COINS);
        Add(page, 500, State.SVIP_ONLY, ANIM_LOBBY_CARD_STATE_SVIP_ONLY);
        var closed = Add(page, 100, State.MAINTENANCE, ANIM_LOBBY_CARD_STATE_MAINTENANCE);
        closed.UpdateSuperBingoVisibility(true, true);
        closed.EnableMaintenanceLabel(true);
        Add(page, 250, State.BUYROUND, ANIM_LOBBY_CARD_STATE_BUY_ROUND).UpdateSuperBingoVisibility(false, false);
    }

    [ViewSample("lobby/cards/locked")]
    static void Locked(Node page)
    {
        var far = Add(page, 1000, State.LOCKED_LPS, ANIM_LOBBY_CARD_STATE_LOCKED_LPS);
        far.SetBarText(Text("LB_CARD_STATE_LOCKED"));
        far.SetStarFromText("30");
        var low = Add(page, 25, State.LOCKED_LPS, ANIM_LOBBY_CARD_STATE_LOCKED_LPS_LOW);
        low.SetBarText(Text("LB_LEVEL"));
        low.SetStarFromText("1");
        low.SetStarToText("10");
        Add(page, 500, State.LOCKED, ANIM_LOBBY_CARD_STATE_LOCKED);
        var opening = Add(page, 250, State.LOCKED, ANIM_LOBBY_CARD_STATE_LOCKED);
        opening.StartRoutine(opening.PlayUnlockAnimation(ANIM_LOBBY_CARD_UNLOCK, ANIM_LOBBY_CARD_BAR_HIDE));
        var opened = Add(page, 2000, State.LOCKED, ANIM_LOBBY_CARD_STATE_BUY_ROUND);
        opened.SetVideoIcon(true);
        opened.SetBarText(State.BUYROUND);
        opened.EnableEffect(true);
    }

    [ViewSample("lobby/cards/kinds")]
    static void Kinds(Node page)
    {
        foreach (var (mode, path, price) in new[]
            {
                (GameMode.NinetyBall, "", 50), (GameMode.SinglePrize, "/SinglePrize/0", 100), (GameMode.Turbo, "/Turbo/0", 250),
                (GameMode.Turbo, "/Turbo/0", 500)
            })
        {
            var view = Add(page, price, State.BUYROUND, ANIM_LOBBY_CARD_STATE_BUY_ROUND,
                path: path == "" ? "Carousel/Card/" + Card : Card + path);
            view.SetTheme(CardThemes.Of(price * 10_000, mode));
            view.UpdateSuperBingoVisibility(false, price == 500);
            view.EnableModeLogo(true);
            view.EnableDaubingModeIcon(true);
            view.SetDaubingModeIcon(price / 50 % 2);
            (view as SinglePrizeCarouselCardView)?.SetPrize(Pictures.Get("icons/prize-column"), Text("LB_VERTICAL"));
        }
    }

    [ViewSample("lobby/cards/modes")]
    static void Modes(Node page)
    {
        foreach (var mode in new[] { GameMode.Turbo, GameMode.SinglePrize, GameMode.NinetyBall, GameMode.Millionaire })
            Place(page, $"{Mode}{mode}/0");
    }

    [ViewSample("Carousel/Card/" + Card), ViewSample(Card + "/SinglePrize/0"), ViewSample(Card + "/Turbo/0")]
    static void Fill(Node card)
    {
        card.Place(551, 130, House.Width, House.Height);
        var view = card.Get<CarouselCardView>()!;
        Fill(view, 100, State.BUYROUND, ANIM_LOBBY_CARD_STATE_BUY_ROUND);
        (view as SinglePrizeCarouselCardView)?.SetPrize(Pictures.Get("icons/prize-column"), Text("LB_VERTICAL"));
    }

    [ViewSample("Carousel/Scroll/ScrollContainer")]
    static void Strip(Node node)
    {
        var strip = node.Get<CarouselScrollView>()!;
        foreach (var price in (int[])[25, 100, 250, 500, 1000, 2500, 5000])
        {
            var card = Templates.Build("Carousel/Card/" + Card)!;
            strip.AddCard(card);
            Fill(card.Get<CarouselCardView>()!, price, price > 1000 ? State.NOT_ENOUGH_COINS : State.BUYROUND,
                price > 1000 ? ANIM_LOBBY_CARD_STATE_NOT_ENOUGH_COINS : ANIM_LOBBY_CARD_STATE_BUY_ROUND);
        }
        strip.Arrange();
        strip.Deal();
    }

    [ViewSample("Carousel/Card/RoomListCarouselModeCard"), ViewSample(Mode + "Turbo/0"), ViewSample(Mode + "SinglePrize/0"),
     ViewSample(Mode + "NinetyBall/0"), ViewSample(Mode + "Millionaire/0")]
    static void FillMode(Node card)
    {
        var view = card.Get<CarouselCardView>()!;
        view.SetPlayers("184");
        view.SetFriends("2");
        if (view.Hut.Price.Text == "") view.Hut.Price.Text = Text("LB_MODE_MANIA");
        card.Place(551, 130, House.Width, House.Height);
    }

    static CarouselCardView Add(Node page, int price, State state, string animation, string time = "",
        string path = "Carousel/Card/" + Card)
    {
        var view = Place(page, path);
        Fill(view, price, state, animation);
        if (time == "") return view;
        view.StartTimer();
        view.SetBarText(time);
        return view;
    }

    static void Fill(CarouselCardView view, int price, State state, string animation)
    {
        view.SetPlayers("184");
        view.SetFriends("2");
        view.SetTheme(CardThemes.Of(price * 10_000));
        view.SetPrice($"{price:N0}");
        view.SetBingoLabel("3");
        view.SetMaintenanceLabel(Text("LB_COMING_BACK_SOON"));
        view.SetSuperBingoSlider("6,420/10,000", .642f);
        view.SetBarText(state);
        view.PlayAnimation(animation);
    }

    static CarouselCardView Place(Node page, string path)
    {
        var node = Templates.Build(path)!;
        node.SetParent(page);
        FillMode(node);
        node.Place(43 + (page.Children.Count - 2) * 254, 130, House.Width, House.Height);
        return node.Get<CarouselCardView>()!;
    }
}
