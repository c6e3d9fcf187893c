namespace com.orbalt.common.nio.cmd.data;

public class GiftDto : IRecord
{
    public long id, senderId, recipientId, productId;
    public int type, senderType, recipientType;

    public void Fields(Codec c)
    {
        c.F(ref id); c.F(ref type); c.F(ref senderType); c.F(ref senderId); c.F(ref recipientType); c.F(ref recipientId);
        c.F(ref productId);
    }
}
