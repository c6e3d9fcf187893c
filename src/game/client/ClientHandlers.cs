namespace Orb.Common.Client;

/// <summary>The server has an answer for the client on the web.</summary>
public class SIngameComCallSync : Message, IMessageSync
{
    public short ParentMsgId;
    public string? Url;
    public bool Encrypted;

    public override void Clear() => (ParentMsgId, Url, Encrypted) = (0, null, false);
}
