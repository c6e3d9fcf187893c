using Orb.Framework.Core.Signals.Domain;

namespace Orb.Bingo.Game
{
    /// <summary>The player buys cards.</summary>
    public class CardsBoughtSignal : Signal
    {
        /// <summary>They are the first of his life.</summary>
        public bool FirstTime { get; set; }

        /// <summary>The price of one.</summary>
        public long CardValue { get; set; }
        public DaubingMode DaubingMode { get; set; }
        public int NumberBought { get; set; }

        public override void Clear()
        {
            FirstTime = false;
            CardValue = 0;
            DaubingMode = DaubingMode.None;
            NumberBought = 0;
        }
    }
}

namespace Orb.Bingo.Game.CardPanel
{
    /// <summary>The server has confirmed a daub.</summary>
    public class DaubNumberSignal : Signal
    {
        public int X { get; set; }
        public int Y { get; set; }

        public override void Clear() => X = Y = 0;
    }
}
