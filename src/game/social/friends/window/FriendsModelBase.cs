using Orb.Common.CurrentUser;

namespace Orb.Bingo.Friends;

/// <summary>Somebody in a list of the window.</summary>
public class FriendsModelBase(BasicPlayer player)
{
    public BasicPlayer Player => player;
}
