using Orb.Framework.Clearable;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Localization.Core;

namespace Orb.Bingo.CurrentUser.Status;

public class CurrentUserStatusConfig : Config
{
    /// <summary>After this many seconds without a touch the player counts as away.</summary>
    [Config(Name = "AFK_TIMEOUT")]
    public int AfkTimeout { get; set; } = 300;
}

public interface IAfkStatusManager
{
    /// <summary>What others read who write to the player while he is away.</summary>
    string AfkMessage { get; set; }
}

/// <summary>Notices when the player goes and comes back.</summary>
public class AfkStatusManager : IAfkStatusManager, IClearable, IDisposable, ITickable
{
    const int None = -1;

    readonly IMessageSubscriber _messageSubscriber;
    readonly ICurrentUserStatusManager currentUserStatusManager;
    readonly CurrentUserStatusConfig currentUserStatusConfig;
    readonly ILocalizationManager _localizationManager;
    bool _isLoaded, isBack;
    float _idleSecondsCount;
    int _oldPStatus = None;
    string? _manualAfkMessage;

    public AfkStatusManager(IMessageSubscriber messageSubscriber, ICurrentUserStatusManager statusManager, CurrentUserStatusConfig config,
        ILocalizationManager localizationManager)
    {
        _messageSubscriber = messageSubscriber;
        currentUserStatusManager = statusManager;
        currentUserStatusConfig = config;
        _localizationManager = localizationManager;
        _messageSubscriber.Subscribe<SLoadedSync>(OnLoaded);
    }

    public string AfkMessage
    {
        get => string.IsNullOrEmpty(_manualAfkMessage) ? _localizationManager.GetTextValue("LB_CHAT_SORRY_IM_AFK") : _manualAfkMessage;
        set => _manualAfkMessage = value;
    }

    public void Tick()
    {
        if (!_isLoaded) return;
        var status = currentUserStatusManager.GetCurrentUserPersonalStatus();
        if (World.Current.Input is { AnyPressed: true } or { Touches.Count: > 0 })
        {
            _idleSecondsCount = 0;
            isBack = _oldPStatus != None;
        }
        else if ((_idleSecondsCount += Clock.RealDelta) >= currentUserStatusConfig.AfkTimeout && (_oldPStatus == None || isBack)
            && status is not (Protocol.STATUS_AWAY or Protocol.STATUS_INVISIBLE))
        {
            (_oldPStatus, isBack) = (status, false);
            currentUserStatusManager.SetCurrentUserPersonalStatus(Protocol.STATUS_AWAY);
        }
        // The server may not have told yet that the player is away when he is back.
        if (!isBack || status != Protocol.STATUS_AWAY) return;
        currentUserStatusManager.SetCurrentUserPersonalStatus(_oldPStatus);
        (_oldPStatus, isBack) = (None, false);
    }

    public void Clear() => _isLoaded = false;
    public void Dispose() => _messageSubscriber.UnsubscribeAll(this);

    void OnLoaded(SLoadedSync m)
    {
        var away = currentUserStatusManager.GetCurrentUserPersonalStatus() == Protocol.STATUS_AWAY;
        // What was asked of the last connection may have been lost: to be away later is then the player's own wish.
        if (!away) (_oldPStatus, isBack) = (None, false);
        // Whoever left the game while he was away comes back with his first touch.
        else if (!_isLoaded) _oldPStatus = Protocol.STATUS_FREE;
        _isLoaded = true;
    }
}
