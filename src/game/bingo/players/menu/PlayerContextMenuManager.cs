using Orb.Bingo.ContextMenu;
using Orb.Common.CurrentUser;
using Orb.Framework.Configs.Configs;

namespace Orb.Bingo.PlayerList.ContextMenu.Mobile;

/// <summary>What one can do with another player: a small menu beside him.</summary>
public interface IPlayerContextMenuManager
{
    /// <param name="userId">Below 0 for somebody who isn't in the room.</param>
    void ShowPlayerContextMenu(string userName, Node target, PlayerContextMenuParameters.ActionType type, int userId);
    void ShowPlayerContextMenu(BasicPlayer player, Node target);
}

public class PlayerContextMenuConfig : Config
{
    [Config(Name = "ENABLE_PLAYER_ACTION_MENU")] public bool PlayerActionEnabled { get; set; }
    [Config(Name = "ENABLE_PLAYER_ACTION_PROFILE")] public bool PlayerActionProfileEnabled { get; set; }
    [Config(Name = "ENABLE_PLAYER_ACTION_MESSAGE")] public bool PlayerActionMessageEnabled { get; set; }
    [Config(Name = "ENABLE_PLAYER_ACTION_REPORT")] public bool PlayerActionReportEnabled { get; set; }
    [Config(Name = "ENABLE_PLAYER_ACTION_IGNORE")] public bool PlayerActionIgnoreEnabled { get; set; }
}

public class PlayerContextMenuParameters : ContextMenuParametersBase
{
    public enum ActionType { Chat = 0, PlayerList = 1 }

    public int UserId { get; init; }
    public string UserName { get; init; } = "";
    public bool ProfileButtonEnabled { get; init; }
    public bool MessageButtonEnabled { get; init; }
    public bool ReportButtonEnabled { get; init; }
    public bool IgnoreButtonEnabled { get; init; }

    /// <summary>From where it was opened.</summary>
    public ActionType Type { get; init; }
}

public class PlayerContextMenuManager(
    ICurrentUserManager _currentUserManager,
    IPlayerListManager _playerListManager,
    PlayerContextMenuConfig _config,
    IContextMenuManager _contextMenuManager) : IPlayerContextMenuManager
{
    PlayerContextMenuController? _playerContextMenuController;

    public void ShowPlayerContextMenu(BasicPlayer player, Node target)
        => ShowPlayerContextMenu(player.Name, target, PlayerContextMenuParameters.ActionType.PlayerList, player.Id);

    public void ShowPlayerContextMenu(string userName, Node target, PlayerContextMenuParameters.ActionType type, int userId)
    {
        if (!_config.PlayerActionEnabled) return;
        var other = !_currentUserManager.IsCurrentPlayer(userName);
        var parameters = new PlayerContextMenuParameters
        {
            UserName = userName, UserId = userId, Target = target, ViewParent = target.GetInParents<CanvasRoot>()!.Node, Type = type,
            ProfileButtonEnabled = _config.PlayerActionProfileEnabled && _playerListManager.GetByName(userName) != null,
            MessageButtonEnabled = _config.PlayerActionMessageEnabled && other,
            ReportButtonEnabled = _config.PlayerActionReportEnabled && other,
            IgnoreButtonEnabled = _config.PlayerActionIgnoreEnabled && other,
        };
        if (parameters is
            { ProfileButtonEnabled: false, MessageButtonEnabled: false, ReportButtonEnabled: false, IgnoreButtonEnabled: false }) return;
        _contextMenuManager.Open(parameters, ref _playerContextMenuController);
    }
}

public class PlayerContextMenuInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<PlayerContextMenuManager>();
        Container.Bind<PlayerContextMenuFactory>();
    }
}
