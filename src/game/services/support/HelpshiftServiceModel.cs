using R3;

namespace Orb.Framework.Helpshift.Models;

/// <summary>What the support desk tells.</summary>
public class HelpshiftServiceModel
{
    /// <summary>Null until the desk has spoken of a conversation.</summary>
    public ReactiveProperty<bool?> IsConversationOpen { get; } = new();
    public ReactiveProperty<int> UnreadMessages { get; } = new();
}
