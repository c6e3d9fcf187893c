namespace Orb.Bingo.Friends;

/// <summary>What is new about a friend.</summary>
public class SUpdateBuddySync : Message, IMessageSync
{
    public int BuddyId, AvatarVersion;
    public string? Name, Room, SpecIcon, Showcase;
    public long Rating, Experience;
    public bool Vip, Employee, Admin;
    public long[]? ActiveGameItems;

    public override void Clear()
    {
        (BuddyId, AvatarVersion, Rating, Experience) = (0, 0, 0, 0);
        (Name, Room, SpecIcon, Showcase, ActiveGameItems) = (null, null, null, null, null);
        Vip = Employee = Admin = false;
    }
}
