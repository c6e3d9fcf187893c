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
        /// <summary>As the room itself says; see also the bingo room manager, who asks its rules first.</summary>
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

    /// <summary>The bingo rooms. What their rules say counts before what the rooms say themselves.</summary>
    public interface IBingoRoomManager : IRoomsManager<IBingoRoom>
    {
        bool IsExtraCards(IBingoRoom room);
        DaubingMode GetDaubingMode(IBingoRoom room);
        bool IsClassicRoom(IBingoRoom room);
        bool IsSuperBingoActive(IBingoRoom room);
    }
}
