using Orb.Bingo.CurrentUser.Membership;
using Orb.Common.Chat.Command;
using Flags = Orb.Bingo.Membership.Membership;

namespace Orb.Bingo.CurrentUser.Status;

public class ChatCommandAfk(
    IAfkStatusManager _afkStatusManager,
    ICurrentUserStatusManager _statusManager,
    ICurrentUserMembershipManager _membershipManager) : ChatCommandBase
{
    public override IReadOnlyList<string> Commands => ["afk"];
    public override string HelpDescription
        => "Set your afk message if parameter is specified. Set your user status to afk/free if no parameter specified.";
    public override IReadOnlyList<string> Usages => ["/afk", "/afk {message}"];
    public override bool IsAvailable
        => (_membershipManager.CurrentUserMembership & (Flags.Vip | Flags.SVip | Flags.Admin | Flags.Employee)) != 0;

    public override void Action(string[] parameters)
    {
        base.Action(parameters);
        if (parameters is [not "", ..]) _afkStatusManager.AfkMessage = string.Join(' ', parameters);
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
