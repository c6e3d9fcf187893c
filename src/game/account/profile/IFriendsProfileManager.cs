using Orb.Common.CurrentUser;

namespace Orb.Bingo.Profile;

/// <summary>The profiles of the player's friends, wherever they play.</summary>
public interface IFriendsProfileManager
{
    void Show(BasicPlayer player);
}
