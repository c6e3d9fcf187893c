using Orb.Framework.Clearable;

namespace Orb.Bingo.CurrentUser.Booster;

/// <summary>The coin boosters that the player has.</summary>
public interface ICurrentUserBoosterManager : IClearable, IDisposable
{
    UsersResponse.CoinBooster[] CurrentBoosters { get; }
}

public class CurrentUserBoosterManager : ICurrentUserBoosterManager
{
    readonly CurrentUserProxy _currentUserProxy;

    public CurrentUserBoosterManager(CurrentUserProxy currentUserProxy)
    {
        _currentUserProxy = currentUserProxy;
        _currentUserProxy.UserInfoRequestSuccess += Take;
    }

    public UsersResponse.CoinBooster[] CurrentBoosters { get; private set; } = [];

    public void Clear() => CurrentBoosters = [];
    public void Dispose() => _currentUserProxy.UserInfoRequestSuccess -= Take;

    void Take(UsersResponse.UserInfo info) => CurrentBoosters = info.coinBoosters ?? [];
}

public class CurrentUserBoosterInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<CurrentUserBoosterManager>();
}
