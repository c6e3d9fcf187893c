using System.Collections;
using Orb.Bingo.Room.RoomsGroup;
using Orb.Bingo.Room.RuleSet;
using Orb.Bingo.RoomList.Mobile;
using Orb.Framework.Core.Signals;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using House = Orb.Game.Kit.Recipes.Hut;

namespace Orb.Bingo.RoomList.Carousel.Mobile;

/// <summary>A whole game mode; behind it are the cards of its rooms.</summary>
public class ModeCardView : CarouselCardView
{
    [ViewTemplate("Carousel/Card/RoomListCarouselModeCard")]
    static Node Build() => Build(HutTheme.Mint, "ball", "");

    [ViewTemplate("RoomListCarouselModeCard/Millionaire/0")]
    static Node Millionaire() => Build(CardThemes.Of(GameMode.Millionaire), "crown", "LB_MODE_MILLIONAIRE");

    [ViewTemplate("RoomListCarouselModeCard/Turbo/0")]
    static Node Turbo()
    {
        var node = Build(CardThemes.Of(GameMode.Turbo), "bolt", "LB_MODE_TURBO");
        Kit.Icon(node, "bolt", shadow: true).Centred(House.Width / 2, House.Window.Top + 72, 104);
        return node;
    }

    [ViewTemplate("RoomListCarouselModeCard/SinglePrize/0")]
    static Node SinglePrize() => Build(CardThemes.Of(GameMode.SinglePrize), "trophy", "LB_MODE_SINGLE_PRIZE");

    [ViewTemplate("RoomListCarouselModeCard/NinetyBall/0")]
    static Node NinetyBall() => Build(CardThemes.Of(GameMode.NinetyBall), "ball", "LB_NINETY_BALL");

    static Node Build(HutTheme theme, string icon, string name)
    {
        var hut = Build<ModeCardView>().Hut;
        hut.Theme = theme;
        hut.HasPot = false;
        hut.Badge.Source = "icons/" + icon;
        hut.Price.Icon = "";
        hut.Price.Style = Fonts.Title.At(24);
        if (name != "") hut.Price.Localize(name);
        return hut.Node;
    }

    protected override void Furnish(HutLook hut)
    {
        base.Furnish(hut);
        hut.Show(hut.Vouchers, false);
    }

    protected override void OnWake()
    {
        base.OnWake();
        Hut.Text = Text("LB_MODE_SHOW_ROOMS");
    }

    public void EnableFriendsContainer(bool enabled) => Hut.Show(Hut.Friends, enabled);
}

public class ModeCardController(
    ModeCardView view,
    ModeRoomGroup _roomsGroup,
    ISignalSender _signalSender,
    RoomListCarouselConfig _carouselConfig) : CarouselCardController<ModeCardView>(view, _roomsGroup)
{
    /// <summary>The card stays as it is: a mode has no state of its own.</summary>
    public override void Init()
    {
        var view = CardView!;
        view.EnableCardAnimator(false);
        view.EnableButtonInfo(_carouselConfig.EnableModeRoomGroupInfoButton);
        view.SetPlayers($"{_roomsGroup.AllPlayers}");
        view.EnableFriendsContainer(_roomsGroup.Friends > 0);
        view.SetFriends($"{_roomsGroup.Friends}");
        view.ButtonJoinPressed += OnButtonJoinPressed;
        view.ButtonInfoPressed += OnButtonInfoPressed;
    }

    protected override void OnButtonJoinPressed()
    {
        var signal = _signalSender.GetSignal<ModeCarouselShowCardsSignal>();
        signal.GameMode = _roomsGroup.GameMode;
        _signalSender.Send(signal);
    }

    /// <summary>It was never closed.</summary>
    public override IEnumerator Unlock() { yield break; }

    public override void Dispose() => DisposeView();
}
