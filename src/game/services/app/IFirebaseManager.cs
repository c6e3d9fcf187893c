using R3;

namespace Orb.Framework.Firebase.Core;

public enum LogType { Firebase = 0 }

/// <summary>Whether the operator's cloud services can be used; null until that is known.</summary>
public interface IFirebaseManager
{
    ReadOnlyReactiveProperty<bool?> Initialized { get; }
}

/// <summary>Files of this machine stand in for the services, and those are always there.</summary>
public class FirebaseManager : IFirebaseManager, IInitializable
{
    readonly ReactiveProperty<bool?> _initialized = new();

    public ReadOnlyReactiveProperty<bool?> Initialized => _initialized;

    public void Initialize()
    {
        OrbLog.Log(LogType.Firebase, LogLevel.Info, "Firebase dependencies resolved");
        _initialized.Value = true;
    }
}

public class FirebaseInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<FirebaseManager>();
}
