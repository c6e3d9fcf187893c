using Orb.Bingo.AutoOpen;
using Orb.Bingo.CurrentUser;
using Orb.Common.WebCommand;
using Orb.Framework.Clearable;
using Orb.Framework.WindowSystem;

namespace Orb.Common.MakeWish.Mobile;

/// <summary>Knows the operator's events, and hands in the players' wishes.</summary>
public class MakeWishManagerMobile : IMakeWishManagerMobile, IClearable
{
    const string Reload = "reloadCommunityEvents";

    readonly IWindowManager _windowManager;
    readonly IMessageSubscriber _messageSubscriber;
    readonly CurrentUserProxy _currentUserProxy;
    readonly MakeWishProxy _makeWishProxy;

    GetCommunityEventResponse? _events;

    public bool? LocalSubscribedForNewsletter { get; set; }

    public MakeWishManagerMobile(IWindowManager windowManager, IMessageSubscriber messageSubscriber, CurrentUserProxy currentUserProxy,
        MakeWishProxy makeWishProxy)
    {
        _windowManager = windowManager;
        _messageSubscriber = messageSubscriber;
        _currentUserProxy = currentUserProxy;
        _makeWishProxy = makeWishProxy;
        _currentUserProxy.UserInfoRequestSuccess += OnUserInfo;
        _messageSubscriber.Subscribe<SLoadedSync>(OnLoaded);
        _messageSubscriber.Subscribe<WebCommandSync>(OnWebCommand);
    }

    public void Dispose()
    {
        _currentUserProxy.UserInfoRequestSuccess -= OnUserInfo;
        _messageSubscriber.UnsubscribeAll(this);
    }

    public void Clear() => LocalSubscribedForNewsletter = null;

    /// <summary>The server knows better.</summary>
    void OnUserInfo(UsersResponse.UserInfo info) => LocalSubscribedForNewsletter = null;

    void OnLoaded(SLoadedSync message)
    {
        if (message is { Reconnection: false, IsReloading: false }) Fetch();
    }

    void OnWebCommand(WebCommandSync command)
    {
        if (command.Action == Reload) Fetch();
    }

    void Fetch() => _makeWishProxy.GetCommunityEventData(response => _events = response);

    public GetCommunityEventResponse.CommunityEvent? GetCommunityEventData(string? eventName = null)
        => _events?.communityEvents?.Find(e => eventName == null || e.techName == eventName);

    public void ShowWindow()
    {
        if (_currentUserProxy.CurrentUserInfo is not { } user)
        {
            OrbLog.LogError(LogType.MakeWish, "UserInfo is not present. Can't open Make a wish window.");
            return;
        }
        if (GetCommunityEventData() is not { techName: { } name, entryComponents.eventMessage: not null })
        {
            OrbLog.LogError(LogType.MakeWish, "CommunityEventData is not present. Can't open Make a wish window.");
            return;
        }
        _windowManager.Open<WindowMakeWishController>(new WindowMakeWishParameters
        {
            EventName = name, Email = user.email ?? "", AllowNewsletter = LocalSubscribedForNewsletter ?? user.subscribedForNewsletter,
        });
    }

    public void SendWish(string eventName, CommunityEventUserData wish, Action<UserCommonResponse?> answered)
        => _makeWishProxy.SendCommunityEvent(eventName, wish, answered);
}
