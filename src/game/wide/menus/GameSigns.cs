using Orb.Game.Kit;

namespace Orb.Common.Client.content.header;

/// <summary>Small pictures of the operator's games: bingo, and all that are played beside it.</summary>
static class GameSigns
{
    public static Sprite? Of(long gameId) => Pictures.Get(gameId == Protocol.GAME_ID_BINGO ? "icons/ball" : "icons/casino");
}
