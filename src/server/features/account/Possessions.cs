namespace Orb.Server;

/// <summary>Players have no wheel of fortune yet; the client waits until it has been told so.</summary>
public sealed class Possessions(Game game) : Feature(game)
{
    public override void Loaded(Player player) => player.Send(new SWOFSettings { gameId = Protocol.GAME_ID_BINGO, wheels = [] });
}
