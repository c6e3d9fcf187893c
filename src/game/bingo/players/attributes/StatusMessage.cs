using Orb.Bingo.CurrentUser;
using Orb.Bingo.HTML;
using Orb.Bingo.Logger.Network;
using Orb.Framework.Localization.Core;

namespace Orb.Bingo.PlayerList.StatusMessage;

/// <summary>What players say of themselves.</summary>
public interface IPlayerListStatusMessageManager
{
    event Action<int, string>? PlayerStatusMessageChanged;

    /// <summary>A greeting for those who say nothing.</summary>
    string GetPlayerStatusMessage(int userId);
}

public class PlayerListStatusMessageManager(
    IMessageSubscriber messageSubscriber,
    IHTMLManager _htmlManager,
    ILocalizationManager _localizationManager)
    : PlayerAttribute<UpdateUserStatusMessageSync, string>(messageSubscriber), IPlayerListStatusMessageManager
{
    public event Action<int, string>? PlayerStatusMessageChanged;

    public string GetPlayerStatusMessage(int userId) =>
        Knows(userId, out var text)
            ? _htmlManager.DecodeSpecialCharacters(text)
            : _localizationManager.GetTextValue("LB_DEFAULT_PERSONAL_MSG");

    protected override void OnMessage(UpdateUserStatusMessageSync m)
    {
        var (id, text) = (m.UserId, m.StatusMessage);
        if (!string.IsNullOrEmpty(text) && Changed(id, text))
            PlayerStatusMessageChanged?.Invoke(id, _htmlManager.DecodeSpecialCharacters(text));
    }
}

public class UpdateUserStatusMessageSync : Message, IPlayerValueSync, ITraceLogSignal
{
    public int UserId;

    /// <summary>It travels escaped.</summary>
    public string? StatusMessage;

    public void Take(SPlayerList.Entry player) => (UserId, StatusMessage) = (player.uid, player.personalStatusMsg);
}

public class SAddPlayerHandler : AddPlayerHandler<UpdateUserStatusMessageSync>;

public class SPlayerListHandler : PlayerListHandler<UpdateUserStatusMessageSync>;

public class SUpdatePlayerStatusMsgHandler()
    : PlatformSyncHandler<UpdateUserStatusMessageSync, SUpdatePlayerStatusMsg>(Protocol.S_UPDATE_PLAYER_STATUS_MSG)
{
    protected override void Fill(UpdateUserStatusMessageSync to, SUpdatePlayerStatusMsg from)
        => (to.UserId, to.StatusMessage) = (from.uid, from.statusMsg);
}

public class PlayerListStatusMessageInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<PlayerListStatusMessageManager>();
}
