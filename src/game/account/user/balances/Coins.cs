using Orb.Framework.Clearable;
using Orb.Framework.Core.Signals.Domain;

namespace Orb.Bingo.CurrentUser.Coins;

/// <summary>The current player's coins, in ten-thousandths.</summary>
public interface ICurrentUserCoinsManager : IClearable, IDisposable
{
    event Action<long>? CoinsAmountChanged;

    /// <summary>-1 until the server has told.</summary>
    long GetCoins();
}

public class CurrentUserCoinsManager(ICurrentUserManager currentUserManager, IMessageSubscriber messageSubscriber)
    : CurrentUserBalance<UpdateCurrentUserCoinsSync>(currentUserManager, messageSubscriber), ICurrentUserCoinsManager
{
    public event Action<long>? CoinsAmountChanged;
    public long GetCoins() => Amount;
    protected override void RaiseChanged(long amount) => CoinsAmountChanged?.Invoke(amount);
}

public class UpdateCurrentUserCoinsSync : PlayerAmountSync
{
    public long CoinsCount => Amount;
    protected override long Of(SPlayerList.Entry player) => player.balance;
    protected override long Of(SUpdatePlayerRating rating) => rating.balance;
}

public class SAddPlayerHandler : AddPlayerHandler<UpdateCurrentUserCoinsSync>;

public class SPlayerListHandler : PlayerListHandler<UpdateCurrentUserCoinsSync>;

public class SUpdatePlayerRatingHandler : PlayerRatingHandler<UpdateCurrentUserCoinsSync>;

/// <summary>The player has spent coins. Whoever takes them tells.</summary>
public class CoinsSpentSignal : Signal
{
    public long Price { get; set; }

    /// <summary>"bingocard", "bingobet", "casinobet" or "bundle".</summary>
    public string ContentType { get; set; } = "";

    public override void Clear() => (Price, ContentType) = (0, "");
}

public class CurrentUserCoinsInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<CurrentUserCoinsManager>();
}
