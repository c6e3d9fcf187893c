using Orb.Bingo.Winners;
using Orb.Common.Client;

namespace Orb.Bingo.Game;

// What the server tells about the round, on its way to the features. Some messages also move the client itself, once all features have
// heard them.

public class SBallHandler() : PlatformSyncHandler<SBallSync, SBall>(BingoProtocol.S_BALL)
{
    protected override void Fill(SBallSync to, SBall from) => (to.Ball, to.Total, to.CardSet) = (from.ball, from.total, from.cardSet);
}

public class SBallsSyncHandler() : PlatformSyncHandler<SBallsSync, SBalls>(BingoProtocol.S_BALLS)
{
    protected override void Fill(SBallsSync to, SBalls from) => to.Balls = [.. (from.balls ?? []).Select(b => b ?? [])];
}

public class SGsidHandler() : PlatformSyncHandler<SGsidSync, Msg.LongM>(BingoProtocol.S_GSID)
{
    protected override void Fill(SGsidSync to, Msg.LongM from) => to.RoundId = from.Value;
}

public class SHighlightPatternHandler() : PlatformSyncHandler<SHighlightPatternSync, SHighlightPattern>(BingoProtocol.S_HIGHLIGHT_PATTERN)
{
    protected override void Fill(SHighlightPatternSync to, SHighlightPattern from) => (to.Id, to.Pattern) = (from.id, from.pattern);
}

public class SLastBallHandler() : PlatformSyncHandler<SLastBallSync, Msg.Int>(BingoProtocol.S_LAST_BALL)
{
    protected override void Fill(SLastBallSync to, Msg.Int from) => to.Seconds = from.Value;
}

public class SLotteryCardHandler() : PlatformSyncHandler<SLotteryCardSync, SLotteryCard>(BingoProtocol.S_LOTTERY_CARD)
{
    [Inject] readonly IPrizeTypeManager _prizeTypeManager = null!;

    protected override void Fill(SLotteryCardSync to, SLotteryCard from)
        => (to.Id, to.Type) = (from.id, _prizeTypeManager.ConvertServerPrizeType(from.type));
}

public class SPotBalanceHandler() : PlatformSyncHandler<SPotBalanceSync, SPotBalance>(BingoProtocol.S_POT_BALANCE)
{
    [Inject] readonly IPrizeTypeManager _prizeTypeManager = null!;

    protected override void Fill(SPotBalanceSync to, SPotBalance from)
    {
        foreach (var (code, amounts) in from.balances ?? []) to.Balances[_prizeTypeManager.ConvertServerPrizeType(code)] = amounts ?? [];
        to.BalanceColorBingo = from.balanceColorBingo;
    }
}

// ---- the rules of the coming round

public class SRoundConfigHandler() : PlatformSyncHandler<SRoundConfigSync, SRoundConfig>(BingoProtocol.S_ROUND_CONFIG)
{
    protected override void Fill(SRoundConfigSync to, SRoundConfig from)
    {
        to.BingoBetConfig = from.bingoBetConfig;
        to.AutoScratch = from.autoscratch;
        to.ExtraCards = from.extraCards;
        to.GoldenBallEnabled = from.goldenBallEnabled;
        to.GrayOutEnabled = from.grayedout;
        to.ColorBingoEnabled = from.colorBingoEnabled;
        to.DiagonalEnabled = from.diagonalEnabled;
        to.DiagonalSplittingEnabled = from.diagonalSplittingEnabled;
        to.SuperBingoRound = from.superBingoRound;
        (to.CardPrice, to.MaxNumOfCardsPlayerCanHave, to.HowManyTimesSameCardCanBeDealed) = (from.cardPrice,
            from.maxNumOfCardsPlayerCanHave, from.howManyTimesSameCardCanBeDealed);
        (to.FreeCardsPackSize, to.FreeCardsPerPack, to.Patterns) = (from.freeCardsPackSize, from.freeCardsPerPack,
            [.. (from.patterns ?? []).Select(p => p ?? "")]);
    }
}

public class SNinetyBallRoundConfigHandler()
    : PlatformSyncHandler<SNinetyBallRoundConfigSync, SNinetyBallRoundConfig>(BingoProtocol.S_NINETY_BALL_ROUND_CONFIG)
{
    protected override void Fill(SNinetyBallRoundConfigSync to, SNinetyBallRoundConfig from)
    {
        to.BingoBetConfig = from.bingoBetConfig;
        to.AutoScratch = from.autoscratch;
        to.ExtraCards = from.extraCards;
        to.GoldenBallEnabled = from.goldenBallEnabled;
        to.GrayOutEnabled = from.grayedout;
        (to.CardPrice, to.MaxNumOfCardsPlayerCanHave, to.HowManyTimesSameCardCanBeDealed) = (from.cardPrice,
            from.maxNumOfCardsPlayerCanHave, from.howManyTimesSameCardCanBeDealed);
        (to.FreeCardsPackSize, to.FreeCardsPerPack) = (from.freeCardsPackSize, from.freeCardsPerPack);
    }
}

// ---- the player's cards

public class SSetCardHandler() : PlatformSyncHandler<SSetCardSync, SSetCard>(BingoProtocol.S_SET_CARD)
{
    protected override void Fill(SSetCardSync to, SSetCard from)
    {
        to.Id = from.id;
        to.Rest = from.rest;
        to.Item = from.item;
        to.ItemPattern = from.itemPattern;
        to.Exp = from.exp;
        (to.Data, to.Pattern) = ([.. (from.data ?? []).Select(row => row ?? [])], [.. (from.pattern ?? []).Select(row => row ?? [])]);
    }
}

public class SNinetyBallSetCardHandler()
    : PlatformSyncHandler<SNinetyBallSetCardSync, SNinetyBallSetCard>(BingoProtocol.S_NINETY_BALL_SET_CARD)
{
    protected override void Fill(SNinetyBallSetCardSync to, SNinetyBallSetCard from)
    {
        to.CardId = from.cardId;
        to.Rest = from.rest;
        to.Data = from.data;
        to.Scratched = from.scratched;
        to.Item = from.item;
        to.ItemPattern = from.itemPattern;
        to.Exp = from.exp;
    }
}

public class SUpdateCardMsgHandler() : PlatformSyncHandler<SUpdateCardSync, SUpdateCard>(BingoProtocol.S_UPDATE_CARD)
{
    protected override void Fill(SUpdateCardSync to, SUpdateCard from)
    {
        to.Id = from.id;
        to.X = from.x;
        to.Y = from.y;
        to.Rest = from.rest;
        to.PieceCollected = from.pieceCollected;
        to.PiecesCollected = from.piecesCollected;
    }
}

// ---- the phases

public class SShoppingWillStartInHandler() : PlatformSyncHandler<SShoppingWillStartInSync, Msg.Int>(BingoProtocol.S_SHOPPING_WILL_START_IN)
{
    protected override void Fill(SShoppingWillStartInSync to, Msg.Int from) => to.Seconds = from.Value;
}

/// <summary>Cards can be bought.</summary>
public class SShoppingHandler() : PlatformSyncHandler<SShoppingSync, Msg.Int>(BingoProtocol.S_SHOPPING)
{
    [Inject] readonly IGameManager _gameManager = null!;
    [Inject] readonly Lazy<ScreenGameBase> _screenGame = null!;

    public override void Handle(Msg.Int msg)
    {
        base.Handle(msg);
        _gameManager.SetTimer(msg.Value, start: false, isShoppingStarted: false);
        Env.GetClient().SetState(Protocol.STATE_GAME_ROUND_START);
        var screen = _screenGame.Value;
        if (screen.IsWaitingForResultScreen || screen.IsWinAnimationCurrentlyPlaying) return;
        screen.HideFinalScreen(resetCards: false);
        screen.ShowShoppingPanel();
    }

    protected override void Fill(SShoppingSync to, Msg.Int from) => to.Seconds = from.Value;
}

/// <summary>The time in which cards can be bought runs.</summary>
public class SStartShoppingHandler() : PlatformSyncHandler<SStartShoppingSync, Msg.Int>(BingoProtocol.S_START_SHOPPING)
{
    [Inject] readonly IGameManager _gameManager = null!;

    public override void Handle(Msg.Int msg)
    {
        base.Handle(msg);
        // The server wanted a new connection, and now it disturbs nobody.
        if (Env.GetClient().IsReconnectRequested) Env.GetClient().Reconnect(null);
        else _gameManager.SetTimer(msg.Value, start: true, isShoppingStarted: true);
    }

    protected override void Fill(SStartShoppingSync to, Msg.Int from) => to.Seconds = from.Value;
}

public class SStopShoppingHandler() : EmptySyncHandler<SStopShoppingSync>(BingoProtocol.S_STOP_SHOPPING);

/// <summary>Too few players are in the room.</summary>
public class SWaitForPlayersHandler() : EmptySyncHandler<SWaitForPlayersSync>(BingoProtocol.S_WAIT_FOR_PLAYERS)
{
    [Inject] readonly Lazy<ScreenGameBase> _screenGame = null!;

    public override void Handle(Msg msg)
    {
        base.Handle(msg);
        _screenGame.Value.ShowWaitingForPlayersPanel();
        _screenGame.Value.HideFinalScreen(resetCards: false);
        Env.GetClient().SetState(Protocol.STATE_GAME_ENTRANCE);
    }
}

public class SYouMakeMoveSyncHandler() : EmptySyncHandler<SYouMakeMoveSync>(Protocol.S_YOU_MAKE_MOVE);

public class SPersonalRoundResultHandler()
    : PlatformSyncHandler<SPersonalRoundResultSync, SPersonalRoundResultMsg>(Protocol.S_PERSONAL_ROUND_RESULT)
{
    protected override void Fill(SPersonalRoundResultSync to, SPersonalRoundResultMsg from)
    {
        to.GainExp = from.gainExp;
        to.Bonuses = from.bonuses;
        to.Place = from.place;
        to.StatChanges = from.statChanges;
        (to.Drop, to.VoucherEarned, to.VoucherValue) = (from.drop, from.voucherEarned, from.voucherValue);
    }
}
