using Orb.Framework.Support.Services;

namespace Orb.Bingo.Support;

public interface IBingoSupportManager : ISupportService
{
    /// <summary>Knows by now who plays, and in which language.</summary>
    void Init();

    /// <summary>Opens a letter to the support; the log goes ahead of it if the server wants it.</summary>
    void SendConsoleLog();

    /// <summary>Sends the player's description with the log.</summary>
    void SendConsoleLogOnly(string description, string? email);

    event Action? OnConsoleLogSent, OnConsoleLogOnlySent, OnConsoleLogFailed;

    /// <summary>The player has just sent a description; the next one has to wait.</summary>
    void StartTimeLimit();
    void ShowBugReportDialog();
    void SendFeedback();
}
