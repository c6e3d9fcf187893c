using System.Globalization;
using Orb.Common.Chat.Command;
using Orb.Common.Client;
using Orb.Common.Missions;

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

/// <summary>How many rewards of an island are left.</summary>
public class ChatCommandShowGlobalEventRewardStockInfo(IMissionsManager _missionsManager)
    : ChatCommand(["sgersi", "showGlobalEventRewardStockInfo"], ["/sgersi {milestoneIndex}"], "Get amount of rewards in stock.",
        Flags.Employee)
{
    protected override void Run(string[] words)
    {
        if (Lacks(words)) return;
        if (!int.TryParse(words[0], CultureInfo.InvariantCulture, out var index))
        {
            ReplyWithUsages("Could not parse milestoneIndex as int");
            return;
        }
        _missionsManager.DeleteCompletedMissionsWithoutRewards();
        var islands = _missionsManager.GetGlobalEventController()?.GetSubmissions();
        Reply(islands == null
            ? "No active mission"
            : index >= 0 && index < islands.Count
                ? $"rewards in stock: {_missionsManager.GetRewardsInStock(islands[index].GetMission().id)}"
                : "Unknown milestone");
    }
}

public class ChatCommandGlobalEventInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<ChatCommandAddGlobalEventPoints>().Lazy();
        Container.Bind<ChatCommandSpawnFlyingCandy>().Lazy();
        Container.Bind<ChatCommandShowGlobalEventRewardStockInfo>().Lazy();
    }
}
