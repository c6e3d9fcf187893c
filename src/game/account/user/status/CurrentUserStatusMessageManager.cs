using Orb.Bingo.HTML;
using Orb.Framework.Clearable;

namespace Orb.Bingo.CurrentUser.StatusMessage;

/// <summary>A few words of the player about himself. They travel escaped.</summary>
public interface ICurrentUserStatusMessageManager
{
    event Action<string>? StatusMessageChanged;

    /// <summary>Asks the server for it; empty takes the words away.</summary>
    void ChangeStatusMessage(string? newStatus);

    /// <summary>Null when there are none.</summary>
    string? GetStatusMessage();
}

public class CurrentUserStatusMessageManager : ICurrentUserStatusMessageManager, IClearable, IDisposable
{
    readonly IMessageSubscriber _messageSubscriber;
    readonly IMessageNotifySender _messageNotifySender;
    readonly ICurrentUserManager _currentUserManager;
    readonly IHTMLManager _htmlManager;
    string _statusMessage = "";

    public CurrentUserStatusMessageManager(IMessageSubscriber messageSubscriber, IMessageNotifySender messageNotifySender,
        ICurrentUserManager currentUserManager, IHTMLManager htmlManager)
    {
        _messageSubscriber = messageSubscriber;
        _messageNotifySender = messageNotifySender;
        _currentUserManager = currentUserManager;
        _htmlManager = htmlManager;
        _messageSubscriber.Subscribe<UpdateUserStatusMessageSync>(OnMessage);
    }

    public event Action<string>? StatusMessageChanged;

    public string? GetStatusMessage() => _statusMessage == "" ? null : _htmlManager.DecodeSpecialCharacters(_statusMessage);

    public void ChangeStatusMessage(string? newStatus)
    {
        var escaped = _htmlManager.EncodeSpecialCharacters(newStatus ?? "");
        if (escaped == _statusMessage) return;
        var request = _messageNotifySender.GetMessage<CPersonalStatusMessageNotify>();
        request.StatusMessage = escaped == "" ? null : escaped;
        _messageNotifySender.Send(request);
    }

    public void Clear() => _statusMessage = "";
    public void Dispose() => _messageSubscriber.UnsubscribeAll(this);

    void OnMessage(UpdateUserStatusMessageSync m)
    {
        var message = m.StatusMessage ?? "";
        if (m.UserId != _currentUserManager.Id || message == _statusMessage) return;
        _statusMessage = message;
        StatusMessageChanged?.Invoke(_htmlManager.DecodeSpecialCharacters(message));
    }
}

public class CPersonalStatusMessageNotify : Message, IMessageNotify
{
    public string? StatusMessage;
}

public class CPersonalStatusMessageNotifyHandler()
    : PlatformNotifyHandler<CPersonalStatusMessageNotify, Msg.Str>(Protocol.C_PERSONAL_STATUS_MSG)
{
    protected override void Fill(Msg.Str to, CPersonalStatusMessageNotify from) => to.Value = from.StatusMessage;
}

public class UpdateUserStatusMessageSync : Message, IPlayerValueSync
{
    public int UserId;
    public string? StatusMessage;

    public void Take(SPlayerList.Entry player) => (UserId, StatusMessage) = (player.uid, player.personalStatusMsg);
}

public class SAddPlayerHandler : AddPlayerHandler<UpdateUserStatusMessageSync>;

public class SUpdatePlayerStatusMsgHandler()
    : PlatformSyncHandler<UpdateUserStatusMessageSync, SUpdatePlayerStatusMsg>(Protocol.S_UPDATE_PLAYER_STATUS_MSG)
{
    protected override void Fill(UpdateUserStatusMessageSync to, SUpdatePlayerStatusMsg from)
        => (to.UserId, to.StatusMessage) = (from.uid, from.statusMsg);
}

public class CurrentUserStatusMessageInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<CurrentUserStatusMessageManager>();
}
