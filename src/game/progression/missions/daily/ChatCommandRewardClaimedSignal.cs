using System.Globalization;
using Orb.Framework.Core.Signals;
using Orb.Framework.Missions.Core;
using MissionData = Orb.Framework.Missions.Core.MissionData;
using MissionRewardData = Orb.Framework.Missions.Core.MissionRewardData;

namespace Orb.Bingo.Missions.Daily.ChatCommand;

/// <summary>Staff see what a player sees who takes a reward.</summary>
public class ChatCommandRewardClaimedSignal(ISignalSender _signalSender) : Orb.Common.Chat.Command.ChatCommand(["rc", "rewardClaimed"],
    ["/rc {typeId}", "/rewardClaimed {typeId}"],
    "Shows missions reward window with temporary data.", Flags.Admin)
{
    protected override void Run(string[] words)
    {
        if (words is not [{ Length: > 0 } type, ..]) Reply("Minimum 2 parameters are needed");
        else if (!int.TryParse(type, NumberStyles.Integer, CultureInfo.InvariantCulture, out _)) Reply("Couldn't parse type Id");
        else
        {
            Send(_signalSender);
            Reply("Signal sent");
        }
    }

    /// <summary>As if the server had paid a mission with a card.</summary>
    public static void Send(ISignalSender sender)
    {
        var signal = sender.GetSignal<MissionRewardClaimedSignal>();
        signal.MissionData = new MissionData { RewardList = { new MissionRewardData(MissionReward.Type.voucher, 0, 0, 1, "100") } };
        sender.Send(signal);
    }
}

public class MissionsDailyChatCommandInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<ChatCommandRewardClaimedSignal>().Lazy();
}
