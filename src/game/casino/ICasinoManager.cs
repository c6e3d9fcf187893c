namespace Orb.Bingo.Casino;

public interface ICasinoManager
{
    void ProcessMessage(Msg? message);

    /// <summary>Closes the open side game, if any.</summary>
    void Leave();
}
