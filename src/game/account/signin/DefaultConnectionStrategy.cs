using Orb.Framework.SharedModels.Login;
using R3;

namespace Orb.Framework.UserConfig.Core.Delivery.ConnectionStrategy;

/// <summary>Connected is who has signed in at a game server.</summary>
public class DefaultConnectionStrategy(ISharedLoginModel _sharedLoginModel) : IConnectionStrategy, IInitializable, IDisposable
{
    readonly CompositeDisposable _compositeDisposable = [];

    public bool IsConnected { get; set; }
    public void Initialize()
        => _compositeDisposable.Add(
            _sharedLoginModel.State.Subscribe(state => IsConnected = state == LoginState.SignedInGameServerIdle));
    public void Dispose() => _compositeDisposable.Dispose();
}
