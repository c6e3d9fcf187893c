using Orb.Framework.Clearable;

namespace Orb.Bingo.CurrentUser.Stamps;

/// <summary>The stamps that the current player has collected.</summary>
public interface ICurrentUserStampsManager : IClearable, IDisposable
{
    event Action<long>? CurrentUserStampsAmountChanged;

    /// <summary>-1 until the server has told.</summary>
    long GetCurrentUserStamps();
}

public class CurrentUserStampsManager(ICurrentUserManager currentUserManager, IMessageSubscriber messageSubscriber)
    : CurrentUserBalance<UpdateCurrentUserStampsSync>(currentUserManager, messageSubscriber), ICurrentUserStampsManager
{
    public event Action<long>? CurrentUserStampsAmountChanged;
    public long GetCurrentUserStamps() => Amount;
    protected override void RaiseChanged(long amount) => CurrentUserStampsAmountChanged?.Invoke(amount);
}

public class UpdateCurrentUserStampsSync : PlayerAmountSync
{
    public long StampsCount => Amount;
    protected override long Of(SPlayerList.Entry player) => player.stamps;
    protected override long Of(SUpdatePlayerRating rating) => rating.stamps;
}

public class SAddPlayerHandler : AddPlayerHandler<UpdateCurrentUserStampsSync>;

public class SPlayerListHandler : PlayerListHandler<UpdateCurrentUserStampsSync>;

public class SUpdatePlayerRatingHandler : PlayerRatingHandler<UpdateCurrentUserStampsSync>;

public class CurrentUserStampsInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<CurrentUserStampsManager>();
}
