using Orb.Common.CurrentUser;

namespace Orb.Bingo.PlayerList.ContextMenu.Mobile;

public partial class PlayerContextMenuParameters
{
    /// <summary>Where the menu was opened.</summary>
    public enum ActionType { Chat = 0, PlayerList = 1 }
}

/// <summary>What one can do with another player.</summary>
public interface IPlayerContextMenuManager
{
    /// <param name="target">What was pressed; the menu opens beside it.</param>
    /// <param name="userId">-1 for one who isn't in the room.</param>
    void ShowPlayerContextMenu(string userName, Node target, PlayerContextMenuParameters.ActionType type, int userId);
    void ShowPlayerContextMenu(BasicPlayer player, Node target);
}
