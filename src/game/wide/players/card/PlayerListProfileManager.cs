using System.Numerics;
using Orb.Bingo.Tooltips;
using Orb.Common.CurrentUser;

namespace Orb.Bingo.Profile.Web;

/// <summary>Opens the card of a player in the room, one at a time. Beside it there are no windows for profiles.</summary>
public class PlayerListProfileManager(Container _container) : IPlayerListProfileManager
{
    UserTooltipController? _userTooltip;

    public void Show(BasicPlayer player) { }

    /// <param name="at">In the layer of the menus, from its upper left corner.</param>
    /// <param name="right">The card lies to the right of that point, else to its left.</param>
    public void Show(BasicPlayer player, Vector2 at, bool right)
    {
        if (_userTooltip?.Stays(player) == true) return;
        _userTooltip?.Close();
        _userTooltip = _container.Create<UserTooltipController>();
        _userTooltip.Show(player, at, right);
    }

    /// <summary>Closes the card after this many milliseconds, unless the pointer is on it then.</summary>
    public void RequestClose(int delay) => _userTooltip?.AutoCloseWindow(delay);
}

public class FriendsProfileManager : IFriendsProfileManager
{
    public void Show(BasicPlayer player) { }
}

public class CurrentUserProfileManager : ICurrentUserProfileManager
{
    public void ShowProfile() { }
}
