using Orb.Framework.Clearable;

namespace Orb.Bingo.CurrentUser.Booklets;

/// <summary>The current player's booklets of stamps.</summary>
public interface ICurrentUserBookletsManager : IClearable, IDisposable
{
    event Action<long>? BookletsAmountChanged;

    /// <summary>-1 until the server has told.</summary>
    long GetBooklets();
}

public class CurrentUserBookletsManager(ICurrentUserManager currentUserManager, IMessageSubscriber messageSubscriber)
    : CurrentUserBalance<UpdateCurrentUserBookletsSync>(currentUserManager, messageSubscriber), ICurrentUserBookletsManager
{
    public event Action<long>? BookletsAmountChanged;
    public long GetBooklets() => Amount;
    protected override void RaiseChanged(long amount) => BookletsAmountChanged?.Invoke(amount);
}

public class UpdateCurrentUserBookletsSync : PlayerAmountSync
{
    public long BookletsCount => Amount;
    protected override long Of(SPlayerList.Entry player) => player.booklets;
    protected override long Of(SUpdatePlayerRating rating) => rating.booklets;
}

public class SAddPlayerHandler : AddPlayerHandler<UpdateCurrentUserBookletsSync>;

public class SPlayerListHandler : PlayerListHandler<UpdateCurrentUserBookletsSync>;

public class SUpdatePlayerRatingHandler : PlayerRatingHandler<UpdateCurrentUserBookletsSync>;

public class CurrentUserBookletsInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<CurrentUserBookletsManager>();
}
