namespace com.orbalt.common.nio.cmd.data;

public class MailboxMessage : IRecord
{
    public long id, sender, recipient, rewardSource, rewardProductId;
    public string? title, body, icon;
    public MessageType type;
    public MessageSubType subtype;
    public int createdDate, expirationDate;
    public bool rewardClaimed;

    public void Fields(Codec c)
    {
        c.F(ref id); c.F(ref title); c.F(ref body); c.Enum(ref type); c.Enum(ref subtype); c.F(ref icon); c.F(ref createdDate);
        c.F(ref expirationDate); c.F(ref sender); c.F(ref recipient); c.F(ref rewardSource); c.F(ref rewardProductId);
        c.F(ref rewardClaimed);
    }

    public enum MessageType { unknown = 0, news = 1, @event = 2, sale = 3, p2p = 4, gift = 5, reward = 6, clanAnnouncement = 7 }

    public enum MessageSubType { unknown = 0, none = 1, mission = 2, playerLeft = 3, playerJoined = 4, clanDescription = 5, clanBadge = 6 }
}
