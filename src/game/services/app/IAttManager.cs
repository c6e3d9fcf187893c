using R3;

namespace Orb.Framework.AppTrackingTransparency.Core
{
    public enum LogType { Att = 0 }

    /// <summary>What the player has said to being tracked by advertisers.</summary>
    public enum AttStatus { NotDetermined = 0, Restricted = 1, Denied = 2, Authorized = 3 }
}

namespace Orb.Framework.AppTrackingTransparency.Core.Managers
{
    public interface IAttManager
    {
        ReadOnlyReactiveProperty<AttStatus> Status { get; }
        ReadOnlyReactiveProperty<string?> IdentifierForAdvertising { get; }

        /// <summary>Asks the player, where the system wants it.</summary>
        void RequestAtt();
    }

    /// <summary>This device has no identifier for advertisers, and so nobody is asked.</summary>
    public class UnsupportedPlatformAttManager : IAttManager, IInitializable
    {
        public ReadOnlyReactiveProperty<AttStatus> Status { get; } = new ReactiveProperty<AttStatus>(AttStatus.NotDetermined);
        public ReadOnlyReactiveProperty<string?> IdentifierForAdvertising { get; } = new ReactiveProperty<string?>();

        public void Initialize() => OrbLog.Log(LogType.Att, LogLevel.Info, "AttManger initialize.");
        public void RequestAtt() { }
    }
}

namespace Orb.Bingo.AppTrackingTransparency
{
    public class AttInstaller : Installer
    {
        public override void InstallBindings()
            => Container.Bind<Framework.AppTrackingTransparency.Core.Managers.UnsupportedPlatformAttManager>();
    }
}
