namespace Orb.Common.Client.nio.cmd;

/// <summary>A wish that the client puts into its own queue: to go to a game, or to the room of a port above 0. It never travels.</summary>
public class CChangeGame(int gameId, int port) : Msg(Protocol.C_CHANGE_GAME)
{
    public int gameId = gameId, port = port;
}
