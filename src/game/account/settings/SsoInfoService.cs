using Orb.Bingo.Login;
using Orb.Common.Guest;
using Orb.Framework.Clearable;

namespace Orb.Framework.Users;

public interface ISsoInfoService
{
    /// <summary>Null when nobody knows.</summary>
    Task<ISsoConnectionInfo?> GetSsoConnectionInfo();
}

/// <summary>Asks once by whose accounts the player can sign in, and again when that may have changed.</summary>
public class SsoInfoService : ISsoInfoService, IClearable, IDisposable
{
    readonly UsersProxy _usersProxy;
    readonly IMessageSubscriber _messageSubscriber;
    Task<ISsoConnectionInfo?>? _known;

    public SsoInfoService(UsersProxy usersProxy, IMessageSubscriber messageSubscriber)
    {
        (_usersProxy, _messageSubscriber) = (usersProxy, messageSubscriber);
        _messageSubscriber.Subscribe<SLoginOkSync>(OnLogin);
        _messageSubscriber.Subscribe<SSOLoginResultSync>(OnSsoLogin);
    }

    public void Dispose() => _messageSubscriber.UnsubscribeAll(this);

    public async Task<ISsoConnectionInfo?> GetSsoConnectionInfo()
    {
        var asked = _known ??= _usersProxy.GetSsoConnectionInfo();
        var info = await asked;
        // The answer may be about somebody who has gone meanwhile.
        if (_known != asked) return null;
        if (info == null) _known = null;
        return info;
    }

    public void Clear() => _known = null;
    void OnLogin(SLoginOkSync message) => Clear();
    void OnSsoLogin(SSOLoginResultSync message) => Clear();
}
