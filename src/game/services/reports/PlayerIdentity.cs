using Orb.Framework.Core.Signals;
using Orb.Framework.SharedSignals.LoginSignals;

namespace Orb.Bingo.Analytics.AppsFlyer;

public class LoginOkSync : Message, IMessageSync
{
    public int UserId;
    public string Login = "";
}

public class SLoginOkSyncHandler() : PlatformSyncHandler<LoginOkSync, SLoginOK>(Protocol.S_LOGIN_OK)
{
    protected override void Fill(LoginOkSync to, SLoginOK from) => (to.UserId, to.Login) = (from.uid, from.name ?? "");
}

/// <summary>Tells once for each player who plays.</summary>
public class AnalyticsAppsFlyerManager : IDisposable
{
    readonly IMessageSubscriber _messageSubscriber;
    readonly ISignalSender _signalSender;
    readonly IAttributionService _service;
    int _currentUserId;

    public AnalyticsAppsFlyerManager(IMessageSubscriber messageSubscriber, ISignalSender signalSender, IAttributionService service)
    {
        (_messageSubscriber, _signalSender, _service) = (messageSubscriber, signalSender, service);
        _messageSubscriber.Subscribe<LoginOkSync>(OnLogin);
    }

    public void Dispose() => _messageSubscriber.UnsubscribeAll(this);

    void OnLogin(LoginOkSync message)
    {
        if (message.UserId == _currentUserId) return;
        _currentUserId = message.UserId;
        _service.SetCustomerUserId(message.UserId.ToString());
        var signal = _signalSender.GetSignal<UserIdentifiedSignal>();
        (signal.UserId, signal.Username) = (message.UserId, message.Login);
        _signalSender.Send(signal);
    }
}

public class AnalyticsAppsFlyerInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<LoggedAttribution>();
        Container.Bind<AnalyticsAppsFlyerManager>();
    }
}
