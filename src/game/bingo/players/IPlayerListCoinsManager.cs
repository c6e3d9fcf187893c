namespace Orb.Bingo.PlayerList.Coins;

public interface IPlayerListCoinsManager
{
    /// <summary>The coins of a player in the room; 0 when they aren't known.</summary>
    long GetPlayerCoins(int userId);
}
