using Orb.Common.Chat.Command;

namespace Orb.Bingo.CurrentUser.Status;

public class ChatCommandAfk(IAfkStatusManager _afkStatusManager, ICurrentUserStatusManager _statusManager) : ChatCommand(
    ["afk"], ["/afk", "/afk {message}"],
    "Set your afk message if parameter is specified. Set your user status to afk/free if no parameter specified.",
    Flags.Vip | Flags.SVip | Flags.Admin | Flags.Employee)
{
    protected override void Run(string[] words)
    {
        if (words is [not "", ..]) _afkStatusManager.AfkMessage = string.Join(' ', words);
        else
            _statusManager.SetCurrentUserPersonalStatus(_statusManager.GetCurrentUserPersonalStatus() == Protocol.STATUS_AWAY
                ? Protocol.STATUS_FREE
                : Protocol.STATUS_AWAY);
    }
}

public class CurrentUserChatCommandInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<ChatCommandAfk>().Lazy();
}
