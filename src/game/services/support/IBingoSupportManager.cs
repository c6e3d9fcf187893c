namespace Orb.Bingo.Support;

public interface IBingoSupportManager
{
    /// <summary>Sends the log of this session to the support.</summary>
    void SendConsoleLog();
}
