namespace com.orbalt.common.nio.cmd;

public class SMailbox() : Msg(263)
{
    public List<MailboxMessage>? messages;

    public override void Fields(Codec c) => c.List(ref messages);
}

public class SMailboxNewMail() : Msg(270)
{
    public MailboxMessage? message;

    public override void Fields(Codec c) => c.Record(ref message);
}

public class SMailboxClaimAttachment() : Msg(817)
{
    public Response[]? responses;

    public override void Fields(Codec c) => c.List(ref responses, true);

    public class Response : IRecord
    {
        public long mailId, statusCode;

        public void Fields(Codec c)
        {
            c.F(ref mailId); c.F(ref statusCode);
        }
    }
}

public class SMailboxDeleteMail() : ResultMsg(840)
{
    public long mailId;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref mailId);
    }
}

public class CMailboxCreateMail() : Msg(398)
{
    public string? title, body;
    public int recipient;

    public override void Fields(Codec c)
    {
        c.F(ref title); c.F(ref body); c.F(ref recipient);
    }
}

public class CMailboxClaimAttachment() : Msg(733)
{
    public long[]? mailIds;

    public override void Fields(Codec c) => c.F(ref mailIds, true);
}

public class CMailboxDeleteMail() : Msg(767)
{
    public long mailId;

    public override void Fields(Codec c) => c.F(ref mailId);
}
