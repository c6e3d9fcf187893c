using Orb.Framework.Configs.Configs;

namespace Orb.Common.Chat;

public class ChatConfig : Config
{
    [Config(Name = "ENABLE_GAME_CHAT_HISTORY")]
    public bool EnableGameChatHistory { get; set; }
}
