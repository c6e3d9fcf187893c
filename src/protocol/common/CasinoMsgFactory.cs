namespace com.orbalt.common.nio;

/// <summary>Messages that travel inside the casino envelope, where ids mean other classes than outside.</summary>
public class CasinoMsgFactory : MsgFactory
{
    public static readonly CasinoMsgFactory INSTANCE = new();

    public override Msg create(short id) => id switch
    {
        140 => new SSlotsMove(),
        401 => new SSlotsBonus(),
        402 => new SSlotsConfig(),
        403 => new SSlotsSettings(),
        408 => new SSlotsMove04(),
        416 => new SSlotsMove07(),
        418 => new SSlotsMove08(),
        419 => new SSlotsMove10(),
        422 => new SSlotsRestoreMove10(),
        426 => new SSlotsMove02(),
        427 => new SSlotsRestoreMove02(),
        505 => new CSlotsSetStops(),
        506 => new CSlotsMove09(),
        508 => new CSlotsMoveMini(),
        3002 => new SKenoClubMiniConfig(),
        3003 => new SKenoClubMiniMove(),
        3004 => new SVideoPokerMiniConfig(),
        3005 => new SVideoPokerMiniDeal(),
        3006 => new SVideoPokerMiniResult(),
        3007 => new SMoneyWheelMiniConfig(),
        3008 => new SMoneyWheelMiniMove(),
        3009 => new SHiLoMiniConfig(),
        3010 => new SHiLoMiniMove(),
        3011 => new SBlackjackMiniConfig(),
        3012 => new SBlackjackMiniDeal(),
        3013 => new SBlackjackMiniSplit(),
        3014 => new SBlackjackMiniHit(),
        3016 => new SBlackjackMiniResult(),
        3017 => new SBlackjackMiniRestore(),
        3500 => new CKenoClubMiniMove(),
        3503 => new CVideoPokerMiniMove(),
        3504 => new CMoneyWheelMiniMove(),
        _ => base.create(id),
    };
}
