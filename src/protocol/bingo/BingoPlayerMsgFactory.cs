namespace com.orbalt.bingo.nio;

/// <summary>Messages of the bingo game; its own come before the common ones of the same id.</summary>
public class BingoPlayerMsgFactory : BasicPlayerMsgFactory
{
    public override Msg create(short id) => id switch
    {
        173 => new SBingoRoundResult(),
        400 => new SJoinSuccessful(),
        403 => new SSetCard(),
        404 => new SPotBalance(),
        406 => new SBall(),
        407 => new SUpdateCard(),
        411 => new SBingoColor(),
        412 => new SHighlightPattern(),
        419 => new SLotteryCard(),
        421 => new SBingoCollectionsInfo(),
        427 => new SWaitingForRooms(),
        429 => new SExtraBingoRound(),
        430 => new SRoundConfig(),
        432 => new SBalls(),
        433 => new SDisco(),
        434 => new SBingoCollections(),
        439 => new SWinners(),
        442 => new SBingoSlotsSettings(),
        452 => new SBingoBetBetAccepted(),
        456 => new SBingoBetWinners(),
        457 => new SRuleSets(),
        458 => new SNinetyBallSetCard(),
        459 => new SNinetyBallRoundConfig(),
        505 => new CScratch(),
        511 => new CBingoSlotsMove(),
        512 => new CCollectTutorialReward(),
        513 => new CBingoBetMakeBet(),
        _ => base.create(id),
    };
}
