namespace com.orbalt.common.nio;

/// <summary>Messages that travel inside the casino envelope, where ids mean other classes than outside.</summary>
public class CasinoMsgFactory : MsgFactory
{
    public static readonly CasinoMsgFactory INSTANCE = new();

    public override Msg create(short id) => id switch
    {
        CasinoProtocol.S_SLOTS_MOVE => new SSlotsMove(),
        CasinoProtocol.S_SLOTS_BONUS => new SSlotsBonus(),
        CasinoProtocol.S_SLOTS_CONFIG => new SSlotsConfig(),
        CasinoProtocol.S_SLOTS_SETTINGS => new SSlotsSettings(),
        CasinoProtocol.S_SLOTS_MOVE_04 => new SSlotsMove04(),
        CasinoProtocol.S_SLOTS_MOVE_07 => new SSlotsMove07(),
        CasinoProtocol.S_SLOTS_MOVE_08 => new SSlotsMove08(),
        CasinoProtocol.S_SLOTS_MOVE_10 => new SSlotsMove10(),
        CasinoProtocol.S_SLOTS_RESTORE_MOVE_10 => new SSlotsRestoreMove10(),
        CasinoProtocol.S_SLOTS_MOVE_02 => new SSlotsMove02(),
        CasinoProtocol.S_SLOTS_RESTORE_MOVE_02 => new SSlotsRestoreMove02(),
        _ => Shared(id) ?? base.create(id),
    };

    /// <summary>Those that mean the same outside the envelope.</summary>
    internal static Msg? Shared(short id) => id switch
    {
        CasinoProtocol.C_SLOTS_SET_STOPS => new CSlotsSetStops(),
        CasinoProtocol.C_SLOTS_MOVE_09 => new CSlotsMove09(),
        CasinoProtocol.C_SLOTS_MOVE_MINI => new CSlotsMoveMini(),
        CasinoProtocol.S_KENO_CONFIG => new SKenoClubMiniConfig(),
        CasinoProtocol.S_KENO_MOVE => new SKenoClubMiniMove(),
        CasinoProtocol.S_VIDEO_POKER_CONFIG => new SVideoPokerMiniConfig(),
        CasinoProtocol.S_VIDEO_POKER_DEAL => new SVideoPokerMiniDeal(),
        CasinoProtocol.S_VIDEO_POKER_RESULT => new SVideoPokerMiniResult(),
        CasinoProtocol.S_MONEY_WHEEL_CONFIG => new SMoneyWheelMiniConfig(),
        CasinoProtocol.S_MONEY_WHEEL_MOVE => new SMoneyWheelMiniMove(),
        CasinoProtocol.S_HI_LO_CONFIG => new SHiLoMiniConfig(),
        CasinoProtocol.S_HI_LO_MOVE => new SHiLoMiniMove(),
        CasinoProtocol.S_BLACKJACK_CONFIG => new SBlackjackMiniConfig(),
        CasinoProtocol.S_BLACKJACK_DEAL => new SBlackjackMiniDeal(),
        CasinoProtocol.S_BLACKJACK_SPLIT => new SBlackjackMiniSplit(),
        CasinoProtocol.S_BLACKJACK_HIT => new SBlackjackMiniHit(),
        CasinoProtocol.S_BLACKJACK_RESULT => new SBlackjackMiniResult(),
        CasinoProtocol.S_BLACKJACK_RESTORE => new SBlackjackMiniRestore(),
        CasinoProtocol.C_KENO_MOVE => new CKenoClubMiniMove(),
        CasinoProtocol.C_VIDEO_POKER_DRAW => new CVideoPokerMiniMove(),
        CasinoProtocol.C_MONEY_WHEEL_MOVE => new CMoneyWheelMiniMove(),
        _ => null,
    };
}
