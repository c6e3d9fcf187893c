using Orb.Game.Kit;

namespace Orb.Bingo.RoomList.Mobile;

/// <summary>The states of a card and of the bar before its door, and how it gets from one to the next.</summary>
static class CardAnimations
{
    public const string
        ANIM_LOBBY_CARD_STATE_LOCKED_LPS_LOW = "PanelRoomlistCard_stateLockedLow",
        ANIM_LOBBY_CARD_STATE_LOCKED_LPS = "PanelRoomlistCard_stateLocked",
        ANIM_LOBBY_CARD_BAR_HIDE = "PanelRoomlistCardBar_hide",
        ANIM_LOBBY_CARD_BAR_SHOW = "PanelRoomlistCardBar_show",
        ANIM_LOBBY_CARD_STATE_LOCKED = "PanelRoomlistCard_stateLocked_style2",
        ANIM_LOBBY_CARD_UNLOCK = "PanelRoomlistCard_unlock",
        ANIM_LOBBY_CARD_STATE_BUY_ROUND = "PanelRoomlistCard_stateBuyRound",
        ANIM_LOBBY_CARD_STATE_BUY_ROUND_IN = "PanelRoomlistCard_stateBuyRoundIn",
        ANIM_LOBBY_CARD_STATE_ROUND_COMING_SOON = "PanelRoomlistCard_stateRoundComingSoon",
        ANIM_LOBBY_CARD_STATE_ROUND_STARTED = "PanelRoomlistCard_stateRoundStarted",
        ANIM_LOBBY_CARD_STATE_TOO_MANY_COINS = "PanelRoomlistCard_stateTooManyCoins",
        ANIM_LOBBY_CARD_STATE_NOT_ENOUGH_COINS = "PanelRoomlistCard_stateNotEnoughCoins",
        ANIM_LOBBY_CARD_STATE_SVIP_ONLY = "PanelRoomlistCard_stateSvipOnly",
        ANIM_LOBBY_CARD_STATE_FULL = "PanelRoomlistCard_stateFull",
        ANIM_LOBBY_CARD_STATE_MAINTENANCE = "PanelRoomlistCard_stateMaintenance";

    public static Animator Card(HutLook hut)
    {
        var card = hut.Node.Add<Animator>();
        State(ANIM_LOBBY_CARD_STATE_BUY_ROUND, RoomState.Play);
        State(ANIM_LOBBY_CARD_STATE_BUY_ROUND_IN, RoomState.OpensIn);
        State(ANIM_LOBBY_CARD_STATE_ROUND_STARTED, RoomState.Started);
        State(ANIM_LOBBY_CARD_STATE_ROUND_COMING_SOON, RoomState.Soon);
        State(ANIM_LOBBY_CARD_STATE_TOO_MANY_COINS, RoomState.TooManyCoins);
        State(ANIM_LOBBY_CARD_STATE_NOT_ENOUGH_COINS, RoomState.NotEnoughCoins);
        State(ANIM_LOBBY_CARD_STATE_SVIP_ONLY, RoomState.VipOnly);
        State(ANIM_LOBBY_CARD_STATE_FULL, RoomState.Full);
        State(ANIM_LOBBY_CARD_STATE_MAINTENANCE, RoomState.Maintenance);
        State(ANIM_LOBBY_CARD_STATE_LOCKED_LPS, RoomState.Locked);
        State(ANIM_LOBBY_CARD_STATE_LOCKED_LPS_LOW, RoomState.Locked);
        State(ANIM_LOBBY_CARD_STATE_LOCKED, RoomState.Locked);

        // The padlock shakes, springs open and falls, and the colours come back.
        var from = hut.Padlock.AnchoredPosition;
        card.State(ANIM_LOBBY_CARD_UNLOCK, 1.7).OnEnter(_ => hut.Open())
            .Turn(hut.Padlock, Ease.InOutSine, (0, 0), (.08, 12), (.2, -12), (.32, 12), (.44, -9), (.54, 0), (.85, 0), (1.3, 38))
            .Scale(hut.Padlock, Ease.OutBack, (0, 1), (.3, 1.15f), (.6, 1.15f), (.75, 1.3f), (.85, 1.15f))
            .Move(hut.Shackle, Ease.OutBack, (.56, hut.Shackle.AnchoredPosition),
                (.72, hut.Shackle.AnchoredPosition + new System.Numerics.Vector2(0, 9)))
            .Turn(hut.Shackle, Ease.OutBack, (.56, 0), (.74, -14))
            .Move(hut.Padlock, Ease.InQuad, (.85, from), (1.35, from + new System.Numerics.Vector2(26, -150)))
            .Fade(hut.Padlock, Ease.InQuad, (1.05, 1), (1.35, 0))
            .Fade(hut.Veil, Ease.InOutSine, (.7, 1), (1.25, 0))
            .Call(.72, () => Kit.Celebrate(Kit.Confetti(hut.Node), 40));
        return card;

        void State(string name, RoomState state) => card.State(name, .3).OnEnter(_ => hut.State = state);
    }

    /// <summary>The button comes up when one can join, and gives way to the mat when one can't.</summary>
    public static Animator Bar(HutLook hut)
    {
        var bar = hut.Door.Add<Animator>();
        bar.State(ANIM_LOBBY_CARD_BAR_SHOW, .35).Scale(hut.Door, Ease.OutBack, (0, .86f), (.35, 1));
        bar.State(ANIM_LOBBY_CARD_BAR_HIDE, .25).Scale(hut.Door, Ease.OutQuad, (0, .96f), (.25, 1));
        return bar;
    }
}
