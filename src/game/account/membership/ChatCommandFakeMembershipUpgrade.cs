using Orb.Bingo.PlayerList.Membership;
using Orb.Common.Chat.Command;
using Orb.Framework.Core.Timers;

namespace Orb.Bingo.CurrentUser.Membership;

/// <summary>Employees see what a new member sees.</summary>
public class ChatCommandFakeMembershipUpgrade(
    ICurrentUserMembershipManager _membershipManager,
    ICurrentUserManager _currentUserManager,
    IMessageSyncSender _messageSyncSender) : ChatCommandBase
{
    const string Help = ". Use v for vip and s for svip. i.e => 'fmu s' will trigger upgrade to svip";

    public override IReadOnlyList<string> Commands => ["fmu", "fakeMembershipUpgrade"];
    public override string HelpDescription => "Fake a membership upgrade - use v for vip and s for svip";
    public override IReadOnlyList<string> Usages => ["/fmu {membership}"];
    public override bool IsAvailable => _membershipManager.CurrentUserMembership.HasFlag(Flags.Employee);

    public override void Action(string[] parameters)
    {
        base.Action(parameters);
        if (parameters is not [var word])
        {
            Messages.Add("Wrong number of parameters. Usages: " + string.Join(',', Usages) + Help);
            return;
        }
        Flags? membership = word.ToLowerInvariant() switch
        {
            "v" or "vip" => Flags.Normal | Flags.Vip,
            "s" or "svip" => Flags.Normal | Flags.Vip | Flags.SVip,
            _ => null,
        };
        if (membership is not { } flags)
        {
            Messages.Add("Wrong parameter. Usages: " + string.Join(',', Usages) + Help);
            return;
        }
        var time = (float)(Epoch.Device.GetLocalNow().DateTime - DateTime.UnixEpoch).TotalSeconds;
        var mine = _messageSyncSender.GetMessage<UpdateMembershipStatusSync>();
        (mine.UserId, mine.Membership, mine.Time) = (_currentUserManager.Id, flags, time);
        _messageSyncSender.Send(mine);
        var seen = _messageSyncSender.GetMessage<SUpdatePlayerMembershipSync>();
        (seen.UserId, seen.Membership, seen.Time) = (_currentUserManager.Id, flags, time);
        _messageSyncSender.Send(seen);
    }
}
