using Orb.Bingo.Room;

namespace Orb.Bingo.SuperBingo;

public interface ISuperBingoManager
{
    bool IsSuperBingoRound { get; set; }

    /// <summary>How full the fullest jackpot of these rooms is, up to 1.</summary>
    float GetMaxJackpot(IReadOnlyList<IBingoRoom> rooms);

    /// <summary>What a super bingo is, and how full the jackpot must be for one.</summary>
    string? GetExplanationMessageWithLimit();
    void OpenExplanationWindow(string? message);
}
