using System.Globalization;
using Orb.Common.Chat.Command;
using Orb.Common.Room;
using Orb.Framework.Core.Signals;
using Orb.Framework.Firebase.Core;
using R3;

namespace Orb.Framework.Crashlytics
{
    public enum LogType { Crashlytics = 0 }

    public interface ICrashlyticsManager
    {
        void Log(string message);
        void LogException(Exception exception);

        /// <summary>A fact that stands in every report.</summary>
        void SetCustomKey(string key, string value);
    }

    public class LoginOkSync : Message, IMessageSync
    {
        public string Login = "";
        public int UserId;
    }

    public class VersionSync : Message, IMessageSync
    {
        public string Version = "";
    }

    public class LoginOKSyncHandler() : PlatformSyncHandler<LoginOkSync, SLoginOK>(Protocol.S_LOGIN_OK)
    {
        protected override void Fill(LoginOkSync to, SLoginOK from) => (to.Login, to.UserId) = (from.name ?? "", from.uid);
    }

    public class VersionSyncHandler() : PlatformSyncHandler<VersionSync, SVersion>(Protocol.S_VERSION)
    {
        protected override void Fill(VersionSync to, SVersion from) => to.Version = from.version ?? "";
    }

    /// <summary>What helps to understand a failure. Here it goes to the log file, which the player can send.</summary>
    public class CrashlyticsManager : ICrashlyticsManager, IInitializable, IDisposable
    {
        [Inject] readonly IFirebaseManager _firebaseManager = null!;
        [Inject] readonly IMessageSubscriber _messageSubscriber = null!;
        [Inject] readonly ISignalSubscriber _signalSubscriber = null!;
        readonly Dictionary<string, string> _pendingCustomKeys = [];
        IDisposable? _firebaseInitSubscription;

        bool Ready => _firebaseManager.Initialized.CurrentValue == true;

        public void Initialize()
        {
            _firebaseInitSubscription = _firebaseManager.Initialized.Subscribe(ready =>
            {
                if (ready != true) return;
                foreach (var (key, value) in _pendingCustomKeys) Write(key, value);
                _pendingCustomKeys.Clear();
            });
            _messageSubscriber.Subscribe<LoginOkSync>(OnLogin);
            _messageSubscriber.Subscribe<VersionSync>(OnVersion);
            _signalSubscriber.Subscribe<RoomJoinedSignal>(OnRoomJoined);
        }

        public void Dispose()
        {
            _firebaseInitSubscription?.Dispose();
            _messageSubscriber.UnsubscribeAll(this);
            _signalSubscriber.UnsubscribeAll(this);
        }

        void OnLogin(LoginOkSync message)
        {
            SetCustomKey("Player name", message.Login);
            SetCustomKey("User ID", message.UserId.ToString(CultureInfo.InvariantCulture));
        }

        void OnVersion(VersionSync message) => SetCustomKey("Server version", message.Version);
        void OnRoomJoined(RoomJoinedSignal signal) => SetCustomKey("Server", $"{signal.Room?.Address}:{signal.Room?.Port}");

        public void SetCustomKey(string key, string value)
        {
            if (Ready) Write(key, value);
            else _pendingCustomKeys[key] = value;
        }

        static void Write(string key, string value) => OrbLog.Log(LogType.Crashlytics, "Set custom key '{0}':'{1}'", key, value);

        public void Log(string message)
        {
            if (Ready) OrbLog.Log(LogType.Crashlytics, LogLevel.Info, "{0}", message);
        }

        public void LogException(Exception exception)
        {
            if (Ready) OrbLog.LogException(exception);
        }
    }
}

namespace Orb.Bingo.Crashlytics
{
    public class CrashlyticsInstaller : Installer
    {
        public override void InstallBindings() => Container.Bind<Framework.Crashlytics.CrashlyticsManager>();
    }

    /// <summary>Leaves a mark in the reports; it ends nothing.</summary>
    public class ChatCommandForceCrash(Framework.Crashlytics.ICrashlyticsManager _crashlytics) : ChatCommand(["fc", "forceCrash"],
        ["/fc", "/fc {delaySeconds}"], "Sends log \"RecordForceCrash\" to crashlytics instantly or with delay if parameter is specified.",
        Flags.Employee)
    {
        protected override void Run(string[] words)
        {
            void Mark() => _crashlytics.Log("RecordForceCrash");
            if (words.Length == 0 || words[0] == "") Mark();
            else if (int.TryParse(words[0], CultureInfo.InvariantCulture, out var delay)) Delay.Call(delay, Mark);
            else Reply("Could not parse delay as int. Usage: fc <delay>");
        }
    }

    public class CrashlyticsChatCommandInstaller : Installer
    {
        public override void InstallBindings() => Container.Bind<ChatCommandForceCrash>().Lazy();
    }
}
