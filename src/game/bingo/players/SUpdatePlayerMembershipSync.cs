using Flags = Orb.Bingo.Membership.Membership;

namespace Orb.Bingo.PlayerList.Membership;

/// <summary>What kind of member a player of the room is now.</summary>
public class SUpdatePlayerMembershipSync : Message, IMessageSync
{
    public int UserId;
    public Flags Membership;
}
