namespace Orb.Bingo.Game.Card
{
    public class SLockCardHandler() : PlatformSyncHandler<LockCardSync, Msg.Int>(BingoProtocol.S_LOCK_CARD)
    {
        protected override void Fill(LockCardSync to, Msg.Int from) => to.Id = from.Value;
    }

    public class SUnlockCardHandler() : PlatformSyncHandler<UnlockCardSync, Msg.Int>(BingoProtocol.S_UNLOCK_CARD)
    {
        protected override void Fill(UnlockCardSync to, Msg.Int from) => to.Id = from.Value;
    }

    public class SLockCardsHandler() : EmptySyncHandler<LockAllCardsSync>(BingoProtocol.S_LOCK_CARDS);

    public class SUnlockCardsHandler() : EmptySyncHandler<UnlockAllCardsSync>(BingoProtocol.S_UNLOCK_CARDS);
}

namespace Orb.Bingo.Card
{
    public class CScratchHandler() : PlatformNotifyHandler<CScratchNotify, CScratch>(BingoProtocol.C_SCRATCH)
    {
        protected override void Fill(CScratch to, CScratchNotify from) => (to.cardId, to.x, to.y) = (from.CardId, from.X, from.Y);
    }
}
