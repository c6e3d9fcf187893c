using Orb.Common.CurrentUser;

namespace Orb.Bingo.Profile;

/// <summary>The profiles of the players in the room.</summary>
public interface IPlayerListProfileManager
{
    void Show(BasicPlayer player);
}
