using Orb.Bingo.CurrentUser;
using Orb.Bingo.Logger.Network;

namespace Orb.Bingo.PlayerList.Coins;

public interface IPlayerListCoinsManager
{
    /// <summary>Player and coins.</summary>
    event Action<int, long>? PlayerCoinsAmountChanged;

    /// <summary>The coins of a player in the room; 0 when they aren't known.</summary>
    long GetPlayerCoins(int userId);
}

public class PlayerListCoinsManager(IMessageSubscriber messageSubscriber)
    : PlayerAttribute<UpdateUserCoinsSync, long>(messageSubscriber), IPlayerListCoinsManager
{
    public event Action<int, long>? PlayerCoinsAmountChanged;
    public long GetPlayerCoins(int userId) => Of(userId);

    protected override void OnMessage(UpdateUserCoinsSync m)
    {
        var (id, coins) = (m.UserId, m.CoinsCount);
        if (Changed(id, coins)) PlayerCoinsAmountChanged?.Invoke(id, coins);
    }
}

public class UpdateUserCoinsSync : Message, IPlayerRatingSync, IPlayerNewsSync, ITraceLogSignal
{
    public int UserId;
    public long CoinsCount;

    public void Take(SPlayerList.Entry player) => (UserId, CoinsCount) = (player.uid, player.balance);
    public void Take(SUpdatePlayerRating rating) => (UserId, CoinsCount) = (rating.uid, rating.balance);
    public void Take(SUpdatePlayers.User player) => (UserId, CoinsCount) = (player.uid, player.balance);
}

public class SAddPlayerHandler : AddPlayerHandler<UpdateUserCoinsSync>;

public class SPlayerListHandler : PlayerListHandler<UpdateUserCoinsSync>;

public class SUpdatePlayerRatingHandler : PlayerRatingHandler<UpdateUserCoinsSync>;

public class SUpdatePlayersHandler : PlayerNewsHandler<UpdateUserCoinsSync>;

public class PlayerListCoinsInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<PlayerListCoinsManager>();
}
