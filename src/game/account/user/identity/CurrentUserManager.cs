using Orb.Framework.Clearable;

namespace Orb.Bingo.CurrentUser;

/// <summary>Who is playing: id and name alone.</summary>
public interface ICurrentUserManager : IClearable, IDisposable
{
    /// <summary>0 while nobody is signed in.</summary>
    int Id { get; }

    /// <summary>Whoever signs in sets it before; the server then has the last word.</summary>
    string? Name { get; set; }
    bool IsCurrentPlayer(long userId);
    bool IsCurrentPlayer(string? name);
}

public class CurrentUserManager : ICurrentUserManager
{
    readonly IMessageSubscriber _messageSubscriber;

    public CurrentUserManager(IMessageSubscriber messageSubscriber)
    {
        _messageSubscriber = messageSubscriber;
        _messageSubscriber.Subscribe<LoginOkSync>(OnLoginOk);
    }

    public int Id { get; private set; }
    public string? Name { get; set; }

    public bool IsCurrentPlayer(long userId) => userId == Id;
    public bool IsCurrentPlayer(string? name) => name == Name;

    public void Clear() => (Id, Name) = (0, null);
    public void Dispose() => _messageSubscriber.UnsubscribeAll(this);

    void OnLoginOk(LoginOkSync message) => (Id, Name) = (message.UserId, message.Name);
}

/// <summary>The game server has let the player in.</summary>
public class LoginOkSync : Message, IMessageSync
{
    public int UserId;
    public string? Name;

    public override void Clear() => (UserId, Name) = (0, null);
}

/// <summary>Everybody else who hears of the sign-in may already ask who has signed in.</summary>
[HandlesFirst]
public class SLoginOkSyncHandler() : PlatformSyncHandler<LoginOkSync, SLoginOK>(Protocol.S_LOGIN_OK)
{
    protected override void Fill(LoginOkSync to, SLoginOK from) => (to.UserId, to.Name) = (from.uid, from.name);
}

public class CurrentUserInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<CurrentUserProxy>();
        Container.Bind<CurrentUserManager>();
    }
}
