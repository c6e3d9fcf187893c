using Orb.Bingo.Game;
using Orb.Common.Room;

namespace Orb.Bingo.Game
{
    /// <summary>Who marks the drawn numbers: the player, or the game.</summary>
    public enum DaubingMode { None = 0, Manual = 1, AutoScratch = 2 }
}

namespace Orb.Bingo.Room
{
    /// <summary>A room where bingo is played.</summary>
    public interface IBingoRoom : IRoom
    {
        DaubingMode DaubingMode { get; }
        int RuleSetId { get; }
        bool IsDoubleBingo { get; }
        bool IsTripleBingo { get; }
        bool IsBingoMillionaire { get; }
        bool IsPartyBingo { get; }

        int ShoppingSeconds { get; }
        int ShoppingTimeLeft { get; }

        /// <summary>Between two balls, in milliseconds.</summary>
        int BallSpeed { get; }
        bool SuperBingoRound { get; }

        /// <summary>Times in Unix seconds; 0 is unknown.</summary>
        int TimeWhenBuyRoundEnds { get; }
        int NextRoundStartTime { get; }

        /// <summary>How long a round takes, in seconds.</summary>
        int TimeApproximateRound { get; }
    }

    public interface IBingoRoomManager : IRoomsManager<IBingoRoom>
    {
        DaubingMode GetDaubingMode(IBingoRoom room);
    }
}
