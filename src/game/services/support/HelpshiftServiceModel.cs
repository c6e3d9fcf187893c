using R3;

namespace Orb.Framework.Helpshift.Models;

/// <summary>What the support desk tells.</summary>
public class HelpshiftServiceModel
{
    public ReactiveProperty<int> UnreadMessages { get; } = new();
}
