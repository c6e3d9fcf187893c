using Orb.Bingo.Ignore;

namespace Orb.Common.Chat.Ignore;

/// <summary>Whose lines the player doesn't see.</summary>
public interface IChatIgnoreManager
{
    bool IsIgnoredForChannel(ChatType type, int userId, string userName);
}

public class ChatIgnoreManager(IIgnoreManager _ignoreManager) : IChatIgnoreManager
{
    public bool IsIgnoredForChannel(ChatType type, int userId, string userName) => _ignoreManager.IsIgnored(userId, userName, type.type switch
    {
        ChatType.Types.LOBBY => IgnoreType.LobbyChat,
        ChatType.Types.GAME => IgnoreType.GameChat,
        ChatType.Types.PRIVAT => IgnoreType.PrivateChat,
        _ => IgnoreType.All,
    });
}

public class ChatIgnoreInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<ChatIgnoreManager>().Lazy();
}
