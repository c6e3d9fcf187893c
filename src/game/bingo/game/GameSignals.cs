using Orb.Framework.Core.Signals.Domain;

namespace Orb.Common.Game
{
    /// <summary>The client has entered a state, perhaps the one in which it was.</summary>
    public class StateChangeSignal : Signal
    {
        public int StateId { get; set; }
    }

    /// <summary>The game has loaded for the first time since the start.</summary>
    public class GameLoadedSignal : Signal;

    /// <summary>The server has told how the round ended.</summary>
    public class RoundResultSignal : Signal;
}

namespace Orb.Bingo.Game
{
    public enum LogType { Game = 0 }

    /// <summary>The round is over, and so are the celebrations.</summary>
    public class EndOfRoundSignal : Signal
    {
        /// <summary>The player has never finished a round before.</summary>
        public bool FirstTime { get; set; }
        public int CardPrice { get; set; }
        public int BoughtCardsCount { get; set; }
        public int PlayersCount { get; set; }
        public bool CurrentPlayerWon { get; set; }
        public bool CurrentPlayerPlayed { get; set; }

        /// <summary>Seconds.</summary>
        public int RoundTime { get; set; }
    }
}
