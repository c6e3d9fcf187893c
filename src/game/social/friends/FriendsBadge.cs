using Orb.Game.Kit;

namespace Orb.Bingo.Friends;

public static class FriendsBadge
{
    /// <summary>Requests wait for the player's answer, and are red. While there are none, friends who are online are counted in green.</summary>
    public static void ShowFriends(this BadgeLook badge, int online, int requests)
        => (badge.Colour, badge.Count) = requests > 0 ? (Hue.Danger, requests) : (Hue.Leaf, online);
}
