using Orb.Framework.Configs.Configs;

namespace Orb.Common.Chat;

public class ChatConfig : Config
{
    [Config(Name = "ENABLE_GAME_CHAT_HISTORY")]
    public bool EnableGameChatHistory { get; set; }

    /// <summary>Stretches or shortens the time in which pages turn.</summary>
    [Config(Name = "SNAP_SCROLL_TIME_FACTOR")]
    public double SnapScrollTimeFactor { get; set; } = 1;
}
