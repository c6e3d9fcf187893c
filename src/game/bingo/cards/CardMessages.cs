using Orb.Framework.Core.Signals.Domain;

namespace Orb.Bingo.Card
{
    /// <summary>The player daubs a drawn number.</summary>
    public class CScratchNotify : Message, IMessageNotify
    {
        /// <summary>Row and column.</summary>
        public int X, Y;
        public int CardId;
    }
}

namespace Orb.Bingo.Game.Card
{
    public class LockCardSync : Message, IMessageSync
    {
        public int Id;
    }

    public class UnlockCardSync : Message, IMessageSync
    {
        public int Id;
    }

    public class LockAllCardsSync : EmptyMessageSync;

    public class UnlockAllCardsSync : EmptyMessageSync;

    /// <summary>The first number of this round is daubed.</summary>
    public class FirstNumberDaubedSignal : Signal
    {
        public DaubingMode DaubingMode { get; set; }
        public override void Clear() => DaubingMode = DaubingMode.None;
    }

    /// <summary>The player wants this place's card.</summary>
    public class BuyCardSignal : Signal
    {
        public int Id { get; set; }
    }

    /// <summary>The player wants this many cards; -1 for all that he may still have.</summary>
    public class BuyCardsSignal : Signal
    {
        public int CardsCount { get; set; }
    }
}
