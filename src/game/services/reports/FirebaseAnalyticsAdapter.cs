using System.Globalization;
using Orb.Framework.Analytics.Firebase;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Signals.Domain;

namespace Orb.Framework.Analytics.Firebase
{
    /// <summary>The service that counts what players do.</summary>
    public interface IFirebaseAnalytics
    {
        void SetUserId(string id);
        void LogEvent(string name, IReadOnlyDictionary<string, string?> parameters);
    }

    /// <summary>Nothing leaves this machine: what would be reported goes to the log file.</summary>
    public class LoggedFirebaseAnalytics : IFirebaseAnalytics
    {
        public void SetUserId(string id) => OrbLog.Log(LogType.AnalyticsEvent, "Firebase knows the player as {0}", id);

        public void LogEvent(string name, IReadOnlyDictionary<string, string?> parameters) => OrbLog.Log(LogType.AnalyticsEvent,
            "Firebase gets {0} | data: {1}", name, string.Join(';', parameters.Select(p => $"{p.Key}={p.Value}")));
    }

    public class LoginOkSync : Message, IMessageSync
    {
        public long UserId;
        public string UserName = "";
    }

    public class LoginOkSyncHandler() : PlatformSyncHandler<LoginOkSync, SLoginOK>(Protocol.S_LOGIN_OK)
    {
        protected override void Fill(LoginOkSync to, SLoginOK from) => (to.UserId, to.UserName) = (from.uid, from.name ?? "");
    }

    /// <summary>Tells the service who plays. What an adapter of the game reports, it subscribes in <see cref="Subscribe"/>.</summary>
    public abstract class FirebaseAnalyticsAdapter : IAnalyticsAdapter
    {
        readonly IFirebaseAnalytics _service;

        protected FirebaseAnalyticsAdapter(IMessageSubscriber messageSubscriber, IFirebaseAnalytics service)
        {
            _service = service;
            messageSubscriber.Subscribe<LoginOkSync>(m => service.SetUserId(m.UserId.ToString(CultureInfo.InvariantCulture)));
        }

        protected ISignalSubscriber Subscriber { get; private set; } = null!;

        public void Init(ISignalSubscriber subscriber)
        {
            Subscriber = subscriber;
            Subscribe();
        }

        protected abstract void Subscribe();

        protected void Report<T>(string name, Func<T, Dictionary<string, string?>> fill) where T : Signal
            => Subscriber.Subscribe<T>(signal => _service.LogEvent(name, fill(signal)));
    }
}

namespace Orb.Bingo.Analytics.Firebase
{
    /// <summary>The game reports no events there.</summary>
    public class AnalyticsFirebaseAdapter(IMessageSubscriber messageSubscriber, IFirebaseAnalytics service)
        : FirebaseAnalyticsAdapter(messageSubscriber, service)
    {
        protected override void Subscribe() { }
    }

    public class AnalyticsFirebaseInstaller : Installer
    {
        public override void InstallBindings() => Container.Bind<LoggedFirebaseAnalytics>();
    }
}
