namespace com.orbalt.bingo.nio;

/// <summary>Messages of the bingo game; its own come before the common ones of the same id.</summary>
public class BingoPlayerMsgFactory : BasicPlayerMsgFactory
{
    public override Msg create(short id) => id switch
    {
        Protocol.S_ROUND_RESULT => new SBingoRoundResult(),
        BingoProtocol.S_JOIN_SUCCESSFUL => new SJoinSuccessful(),
        BingoProtocol.S_SET_CARD => new SSetCard(),
        BingoProtocol.S_POT_BALANCE => new SPotBalance(),
        BingoProtocol.S_BALL => new SBall(),
        BingoProtocol.S_UPDATE_CARD => new SUpdateCard(),
        BingoProtocol.S_BINGO_COLOR => new SBingoColor(),
        BingoProtocol.S_HIGHLIGHT_PATTERN => new SHighlightPattern(),
        BingoProtocol.S_LOTTERY_CARD => new SLotteryCard(),
        BingoProtocol.S_BINGO_COLLECTIONS_INFO => new SBingoCollectionsInfo(),
        BingoProtocol.S_WAITING_FOR_ROOMS => new SWaitingForRooms(),
        BingoProtocol.S_EXTRA_BINGO_ROUND => new SExtraBingoRound(),
        BingoProtocol.S_ROUND_CONFIG => new SRoundConfig(),
        BingoProtocol.S_BALLS => new SBalls(),
        BingoProtocol.S_DISCO => new SDisco(),
        BingoProtocol.S_BINGO_COLLECTIONS => new SBingoCollections(),
        BingoProtocol.S_WINNERS => new SWinners(),
        BingoProtocol.S_SLOTS_SETTINGS => new SBingoSlotsSettings(),
        BingoProtocol.S_BINGO_BET_BET_ACCEPTED => new SBingoBetBetAccepted(),
        BingoProtocol.S_BINGO_BET_WINNERS => new SBingoBetWinners(),
        BingoProtocol.S_RULE_SETS => new SRuleSets(),
        BingoProtocol.S_NINETY_BALL_SET_CARD => new SNinetyBallSetCard(),
        BingoProtocol.S_NINETY_BALL_ROUND_CONFIG => new SNinetyBallRoundConfig(),
        BingoProtocol.C_SCRATCH => new CScratch(),
        BingoProtocol.C_SLOTS_MOVE => new CBingoSlotsMove(),
        BingoProtocol.C_COLLECT_TUTORIAL_REWARD => new CCollectTutorialReward(),
        BingoProtocol.C_BINGO_BET_MAKE_BET => new CBingoBetMakeBet(),
        _ => base.create(id),
    };
}
