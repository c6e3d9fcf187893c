using System.Collections;
using System.Globalization;
using System.Text.Json;
using Orb.Bingo.AutoOpen;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.Room.RoomsGroup;
using Orb.Bingo.RoomList.Mobile;
using Orb.Common.Client;
using Orb.Framework.Core.Signals;
using Orb.Framework.SharedSignals.AnalyticsSignals;

namespace Orb.Bingo.Tutorial.Old;

/// <summary>What the card of the room shows meanwhile. Empty texts change nothing.</summary>
public class CarouselCardFakeSettings
{
    public string? joinPrice { get; set; }
    public string? players { get; set; }
    public string? friends { get; set; }
    public string? jackpot { get; set; }
    public string? jackpotLimit { get; set; }
    public string? vouchers { get; set; }
    public string? time { get; set; }
    public string? roomState { get; set; }
}

/// <summary>Leads a player from the carousel into his first room. No server has it run at present.</summary>
public class TutorialRoomlistMobile(
    ITutorialManager manager,
    Quiet quiet,
    ICurrentUserCoinsManager _coins,
    ISignalSender _signals) : TutorialBingoBase(manager, quiet)
{
    public const string OPERATE_PANEL_ROOM_LIST_CARDS = "roomListCards", OPERATE_PANEL_ROOM_LIST = "panelRoomlist",
        OPERATE_ROOM_LIST_SCROLL = "roomListScroll";
    const string TUTORIAL_ROOM_LIST_MOBILE = "TutorialRoomlistMobile";
    const double Arrival = 2;

    /// <summary>The group whose end is still to be counted; -1 is none.</summary>
    public static int tutorialIdToBeFinished = -1;

    ScrollView? scroll;
    bool joinPressed;

    public override bool MustRestartAfterReconnection => true;
    public override string Trigger => TutorialEventBingo.ON_CAROUSEL_OPEN.Name;
    public override bool CanStart => false;

    public override void FinishTutorial(bool bySkip, bool checkShowDialogs)
    {
        base.FinishTutorial(bySkip, checkShowDialogs: false);
        tutorialIdToBeFinished = TutorialSettings!.id;
    }

    public override void StopCurrentCoroutineAndHide()
    {
        base.StopCurrentCoroutineAndHide();
        if (scroll.Live() is { } there) there.Enabled = true;
        scroll = null;
    }

    void ButtonJoinPressed() => joinPressed |= !Env.IsReconnecting();

    static bool IsRoomList(TutorialStep step) => step.settings!.GetValueOrDefault("StepKey") == TUTORIAL_ROOM_LIST_MOBILE;

    protected override IEnumerator StartTutorialStepImpl(TutorialStep step)
    {
        if (!IsRoomList(step))
        {
            yield return base.StartTutorialStepImpl(step);
            yield break;
        }
        if (ObjectToOperate<IReadOnlyList<ICarouselCardController>>(OPERATE_PANEL_ROOM_LIST_CARDS) is not { } cards
            || ObjectToOperate<RoomListCarouselController>(OPERATE_PANEL_ROOM_LIST) is not { } panel
            || !long.TryParse(step.settings!.GetValueOrDefault("CoinValue"), CultureInfo.InvariantCulture, out var price)) yield break;
        if (_coins.GetCoins() < price) price = 0;
        yield return Wait.EndOfFrame;
        scroll = ObjectToOperate<ScrollView>(OPERATE_ROOM_LIST_SCROLL).Live();
        if (scroll != null) scroll.Enabled = false;
        if (cards.FirstOrDefault(c => c.JoinPrice == price) is not { } card) yield break;

        joinPressed = false;
        card.EnableButtonInfo(false);
        card.ButtonJoinPressed += ButtonJoinPressed;
        Node? shown = null;
        try
        {
            Dress(card, step);
            yield return base.StartTutorialStepImpl(step);
            yield return panel.MoveScrollToCard(card.JoinPrice);
            for (var until = Clock.Now + Arrival; Clock.Now < until || card.RoomListViewObject == null;) yield return null;
            HighlightObject(shown = card.RoomListViewObject);
            while (!joinPressed) yield return null;
        }
        finally
        {
            if (shown != null) UnHighlightObject(shown);
            card.ButtonJoinPressed -= ButtonJoinPressed;
            card.EnableButtonInfo(true);
        }
    }

    /// <summary>Gives the card the figures of the step.</summary>
    static void Dress(ICarouselCardController card, TutorialStep step)
    {
        if (!bool.TryParse(step.settings!.GetValueOrDefault("CarouselCardFakeActive"), out var on) || !on
            || step.settings!.GetValueOrDefault("CarouselCardFakeSettings") is not { } json) return;
        var fake = JsonSerializer.Deserialize<CarouselCardFakeSettings>(json)!;
        var room = card.RecommendedRoom;
        room.JoinPrice = Number(fake.joinPrice) ?? room.JoinPrice;
        room.Players = Number(fake.players) ?? room.Players;
        room.Jackpot = Number(fake.jackpot) ?? room.Jackpot;
        room.JackpotLimit = Number(fake.jackpotLimit) ?? room.JackpotLimit;
        var state = Enum.TryParse<RoomsGroup.RoomState>(fake.roomState, out var named) ? named : RoomsGroup.RoomState.BUYROUND;
        var group = new RoomsGroup();
        group.Rooms.Add(room);
        group.SetRecommendedRoom(room, state, Number(fake.time) ?? 0);
        card.InitForTutorial(group, fake.friends ?? "0", fake.vouchers ?? "0", state);
    }

    static int? Number(string? text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : null;

    protected override IEnumerator FinishTutorialStepImpl(TutorialStep step)
    {
        if (IsRoomList(step))
        {
            HideObjects();
            _signals.SendEmpty<TutorialFinishedSignal>();
        }
        yield return base.FinishTutorialStepImpl(step);
    }
}
