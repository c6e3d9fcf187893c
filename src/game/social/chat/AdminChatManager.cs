namespace Orb.Common.Chat;

/// <summary>The staff's chat over all languages; it exists only in the presentation for large screens.</summary>
public class AdminChatManager
{
    public virtual void InitChatSelector(com.orbalt.client.nio.Message m) { }
}
