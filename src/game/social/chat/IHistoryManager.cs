using Orb.Common.Util.support;

namespace Orb.Common.Chat.History;

/// <summary>What has been said in each channel.</summary>
public interface IHistoryManager
{
    /// <summary>A line of the game itself, in the present channel.</summary>
    void AddInfoMessage(string message, Color? color = null, string? playerName = null);
    void AddInfoMessage(IChatChannel? channel, string message, Color? color = null, string? playerName = null);
}
