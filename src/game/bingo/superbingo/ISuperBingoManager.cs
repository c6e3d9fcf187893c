using Orb.Bingo.Room;

namespace Orb.Bingo.SuperBingo;

public interface ISuperBingoManager
{
    bool IsSuperBingoRound { get; set; }

    /// <summary>How full the fullest jackpot of these rooms is, up to 1.</summary>
    float GetMaxJackpot(IReadOnlyList<IBingoRoom> rooms);
}
