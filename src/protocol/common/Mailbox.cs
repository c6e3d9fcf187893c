namespace com.orbalt.common.nio.cmd;

public class SMailbox() : Msg(Protocol.S_MAILBOX)
{
    public List<MailboxMessage>? messages;

    public override void Fields(Codec c) => c.List(ref messages);
}

public class SMailboxNewMail() : Msg(Protocol.S_MAILBOX_NEW_MAIL)
{
    public MailboxMessage? message;

    public override void Fields(Codec c) => c.Record(ref message);
}

public class SMailboxClaimAttachment() : Msg(Protocol.S_MAILBOX_CLAIM_ATTACHMENT)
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

public class SMailboxDeleteMail() : ResultMsg(Protocol.S_MAILBOX_DELETE_MAIL)
{
    public long mailId;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref mailId);
    }
}

public class CMailboxCreateMail() : Msg(Protocol.C_MAILBOX_CREATE_MAIL)
{
    public string? title, body;
    public int recipient;

    public override void Fields(Codec c)
    {
        c.F(ref title); c.F(ref body); c.F(ref recipient);
    }
}

public class CMailboxClaimAttachment() : Msg(Protocol.C_MAILBOX_CLAIM_ATTACHMENT)
{
    public long[]? mailIds;

    public override void Fields(Codec c) => c.F(ref mailIds, true);
}

public class CMailboxDeleteMail() : Msg(Protocol.C_MAILBOX_DELETE_MAIL)
{
    public long mailId;

    public override void Fields(Codec c) => c.F(ref mailId);
}
