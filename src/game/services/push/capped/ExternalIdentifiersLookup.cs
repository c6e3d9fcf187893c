using Orb.Common.Push;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Signals.Domain;
using Orb.Framework.HttpClient.Rest;
using Orb.Framework.HttpClient.Signals;
using Orb.Framework.Notifications.Data;
using Orb.Framework.Notifications.PlatformClient.Messages.Sync;
using Orb.Framework.Notifications.Proxy;
using Orb.Framework.Notifications.Signals;
using Orb.Framework.SharedSignals.LoginSignals;

namespace Orb.Framework.Notifications.Signals
{
    public class GetUsersByExternalIdSuccessSignal : Signal
    {
        /// <summary>None when nobody is known there.</summary>
        public string[]? Usernames { get; set; }
        public override void Clear() => Usernames = null;
    }
}

namespace Orb.Framework.Notifications.PlatformClient.Messages.Sync
{
    public class LoadedSync : Message, IMessageSync
    {
        public bool RestoreGame;
    }
}

namespace Orb.Framework.Notifications.PlatformClient.Handlers.Sync
{
    public class LoadedSyncHandler() : PlatformSyncHandler<LoadedSync, Msg.Bool>(Protocol.S_LOADED)
    {
        protected override void Fill(LoadedSync to, Msg.Bool from) => to.RestoreGame = from.Value;
    }
}

namespace Orb.Framework.Notifications.Proxy
{
    public class UsersByExternalIdentifiersRequest : HttpRequestSignal
    {
        public string? Identifier { get; set; }
        public OrbaltApiExternalIdentifiers ApiExternalIdentifiers { get; set; }
        public override void Clear() => Identifier = null;
    }

    public class UsersByExternalIdentifiersResponse
    {
        public bool Known { get; set; }
        public string[]? Usernames { get; set; }
    }

    /// <summary>Asks the operator which players use a device.</summary>
    public class UsersByExternalIdentifiersProxy : AccessTokenProxy
    {
        protected override void OnInitialize() => SignalSubscriber.Subscribe<UsersByExternalIdentifiersRequest>(LookUp);

        void LookUp(UsersByExternalIdentifiersRequest request) => GetRequest<UsersByExternalIdentifiersResponse>(
            $"externalidentifier/{Uri.EscapeDataString(request.Identifier ?? "")}/party/{request.ApiExternalIdentifiers}/usernames", null, null,
            answer =>
            {
                OrbLog.Log(LogType.Push, "OnGetUsersByExternalIdentifiersRequestSucceed known: {0}", answer.Known);
                var signal = SignalSender.GetSignal<GetUsersByExternalIdSuccessSignal>();
                signal.Usernames = answer.Known ? answer.Usernames : null;
                SignalSender.Send(signal);
            },
            error => OrbLog.Log(LogType.Push, "OnGetUsersByExternalIdentifiersRequestFailed result data NULL => {0}", error.Message));
    }
}

namespace Orb.Framework.Source.Observers
{
    /// <summary>
    /// Tells the operator of the player's device only if it isn't known there yet. The game tells it at each start and binds neither this
    /// nor the look-up.
    /// </summary>
    public class OneSignalExternalIdObserver(IMessageSubscriber _messageSubscriber, ISignalSubscriber _signalSubscriber,
        ISignalSender _signalSender, IPushService _pushService) : IInitializable, IDisposable
    {
        string? _userName;

        public void Initialize()
        {
            _messageSubscriber.Subscribe<LoadedSync>(OnLoaded);
            _signalSubscriber.Subscribe<UserIdentifiedSignal>(OnUserIdentified);
            _signalSubscriber.Subscribe<GetUsersByExternalIdSuccessSignal>(OnFound);
        }

        public void Dispose()
        {
            _messageSubscriber.UnsubscribeAll(this);
            _signalSubscriber.UnsubscribeAll(this);
        }

        void OnUserIdentified(UserIdentifiedSignal signal) => _userName = signal.Username;

        void OnLoaded(LoadedSync message)
        {
            if (_pushService.UserId is not { } id) return;
            var request = _signalSender.GetSignal<UsersByExternalIdentifiersRequest>();
            (request.Identifier, request.ApiExternalIdentifiers) = (id, OrbaltApiExternalIdentifiers.oneSignal);
            _signalSender.Send(request);
        }

        void OnFound(GetUsersByExternalIdSuccessSignal signal)
        {
            if (signal.Usernames?.Contains(_userName) == true) return;
            var request = _signalSender.GetSignal<ExternalIdentifiersRequest>();
            (request.Identifier, request.ApiExternalIdentifiers) = (_pushService.UserId, OrbaltApiExternalIdentifiers.oneSignal);
            _signalSender.Send(request);
        }
    }
}
