using System.Globalization;
using Orb.Common.Chat.Command;
using Orb.Common.Client;
using Flags = Orb.Bingo.Membership.Membership;

namespace Orb.Common.GlobalEvent;

public class ChatCommandAddGlobalEventPoints()
    : ChatCommand(["agp", "addGlobalEventPoints"], ["/agp {userName} {amount}"], "Adds points to user.", Flags.Admin)
{
    protected override void Run(string[] words)
    {
        if (Lacks(words, 2)) return;
        if (int.TryParse(words[1], CultureInfo.InvariantCulture, out var amount))
            Env.GetClient().AddMsg(new CMissionAddGlobalEventPoints(words[0].Trim(), amount));
        else ReplyWithUsages("Could not parse amount as int");
    }
}

/// <summary>Shows a bubble that brings nothing.</summary>
public class ChatCommandSpawnFlyingCandy(IGlobalEventManager _globalEventManager, IMessageSyncSender _messageSyncSender)
    : ChatCommand(["SpawnFlyingCandy", "sfc"], ["/sfc [{amount}]"], "Spawn a flying candy if Road is enabled.",
        Flags.Admin)
{
    protected override void Run(string[] words)
    {
        if (!_globalEventManager.Enabled)
        {
            Reply("GlobalEvent is not enabled");
            return;
        }
        var message = _messageSyncSender.GetMessage<SMissionSurprisePointsSync>();
        _ = int.TryParse(words.FirstOrDefault(), CultureInfo.InvariantCulture, out var amount);
        (message.SurpriseId, message.Amount) = (-1, amount);
        _messageSyncSender.Send(message);
    }
}

public class ChatCommandGlobalEventInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<ChatCommandAddGlobalEventPoints>().Lazy();
        Container.Bind<ChatCommandSpawnFlyingCandy>().Lazy();
    }
}
