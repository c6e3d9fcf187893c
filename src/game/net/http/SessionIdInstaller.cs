using Orb.Framework.SessionInfoProvider;

namespace Orb.Bingo.SessionId;

/// <summary>Keeps the session's id, which web services and the game server are told.</summary>
public interface ISessionIdManager : IDisposable;

public class SessionIdManager : ISessionIdManager
{
    public virtual void Dispose() { }
}

public class SessionIdInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<SessionIdManager>();
        Container.Install<SessionInfoProviderInstaller>();
    }
}
