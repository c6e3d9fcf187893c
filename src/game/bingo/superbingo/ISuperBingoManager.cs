using Orb.Bingo.Room;
using R3;

namespace Orb.Bingo.SuperBingo;

/// <summary>Rounds in which all rooms of a price play for one jackpot.</summary>
public interface ISuperBingoManager : IDisposable
{
    /// <summary>The jackpot, as the server last told it.</summary>
    ReactiveProperty<long> CurrentBalance { get; }
    bool IsWaitingForSuperBingoRoomsWindowOpen { get; }

    /// <summary>The current round is one.</summary>
    bool IsSuperBingoRound { get; set; }

    /// <summary>How full the fullest jackpot of these rooms is, up to 1. Null means all rooms of the player's region.</summary>
    float GetMaxJackpot(IReadOnlyList<IBingoRoom>? rooms);

    /// <summary>The window writes its words itself.</summary>
    void OpenExplanationWindow(string? message);
    void CloseExplanationWindow();
    void SetExplanationMessage(string? message);

    /// <summary>What a super bingo is, and how full the jackpot must be for one.</summary>
    string GetExplanationMessageWithLimit();

    void OpenWaitingForSuperBingoRoomsWindow(SWaitForRoomsSync message);
    void CloseWaitingForSuperBingoRoomsWindow();
}
