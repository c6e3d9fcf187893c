using Orb.Framework.Core.ApplicationInfo;
using Orb.Framework.PlatformNetClient;
using Orb.Framework.SessionInfoProvider.Network.Messages;

// The game server hears when the application pauses and goes on.
namespace Orb.Framework.SessionInfoProvider
{
    /// <summary>Keeps the session's record in step with the application.</summary>
    public class SessionInfoProvider(ISessionInfo _sessionInfo) : IInitializable, IDisposable
    {
        static readonly string id = Installation.Session.ToString();

        public void Initialize()
        {
            _sessionInfo.ChangeState(SessionState.Started, id);
            AppState.PauseChanged += OnPauseChanged;
        }

        public void Dispose() => AppState.PauseChanged -= OnPauseChanged;

        void OnPauseChanged(bool paused) => _sessionInfo.ChangeState(paused ? SessionState.Paused : SessionState.Resumed, id);
    }

    /// <summary>Changes without a connection are not told later.</summary>
    public class SessionStateNotifier : IInitializable, IDisposable
    {
        [Inject] readonly IPlatformNetClient _client = null!;
        [Inject] readonly IMessageNotifySender _notifySender = null!;
        [Inject] readonly ISessionInfo _sessionInfo = null!;

        public void Initialize() => _sessionInfo.SessionStateChanged += OnSessionStateChanged;
        public void Dispose() => _sessionInfo.SessionStateChanged -= OnSessionStateChanged;

        void OnSessionStateChanged(SessionState state, string sessionId, bool idChanged)
        {
            if (state is SessionState.Started or SessionState.Resumed) Tell<SessionUpdateNotify>(sessionId);
            else Tell<SessionPauseNotify>(sessionId);
        }

        void Tell<T>(string sessionId) where T : SessionNotify
        {
            if (!_client.IsConnected) return;
            var message = _notifySender.GetMessage<T>();
            message.SessionId = sessionId;
            _notifySender.Send(message);
        }
    }

    public class SessionInfoProviderInstaller : Installer
    {
        public override void InstallBindings()
        {
            Container.Bind<SessionInfoProvider>();
            Container.Bind<SessionStateNotifier>();
        }
    }
}

namespace Orb.Framework.SessionInfoProvider.Network.Messages
{
    public abstract class SessionNotify : Message, IMessageNotify
    {
        public string SessionId = "";

        public override void Clear() => SessionId = "";
    }

    /// <summary>The session has begun or goes on.</summary>
    public class SessionUpdateNotify : SessionNotify;

    /// <summary>The session rests or is over.</summary>
    public class SessionPauseNotify : SessionNotify;
}

namespace Orb.Framework.SessionInfoProvider.Network.Handlers
{
    public class SessionUpdateNotifyHandler() : PlatformNotifyHandler<SessionUpdateNotify, Msg.Str>(Protocol.C_UPDATE_AWSMA_SESSION)
    {
        protected override void Fill(Msg.Str to, SessionUpdateNotify from) => to.Value = from.SessionId;
    }

    public class SessionPauseNotifyHandler() : PlatformNotifyHandler<SessionPauseNotify, Msg.Str>(Protocol.C_PAUSE_AWSMA_SESSION)
    {
        protected override void Fill(Msg.Str to, SessionPauseNotify from) => to.Value = from.SessionId;
    }
}
