using Orb.Bingo.Game;
using Orb.Bingo.Missions.Teams;
using Orb.Common.Client;
using Orb.Common.CompleteProfile;
using Orb.Common.Missions;
using Orb.Common.Promotions;
using Orb.Framework.Core.Signals;
using Orb.Framework.Network;
using Orb.Framework.Network.Messages.LogFormatter;
using Orb.Framework.WindowSystem;
using MissionData = com.orbalt.common.nio.cmd.SMissions.MissionData;
using Type = com.orbalt.common.nio.cmd.data.MissionReward.Type;

namespace Orb.Common.GlobalEvent;

/// <summary>A road to look at the event's views with.</summary>
static class EventSamples
{
    const int Main = 6000, Islands = 24, Reached = 11;
    static readonly Type[] types =
        [Type.coins, Type.stamps, Type.voucher, Type.coins, Type.wofSpins, Type.item, Type.booklets, Type.chest];

    /// <summary>Fills the event's screen as if the server had told of such a road.</summary>
    public static void Show(EventScreenBaseView view)
    {
        var container = new Container();
        container.BindInert<INetClient>();
        container.BindInert<ICompleteProfileManager>();
        container.BindInert<IWindowManager>();
        container.BindInert<ITeamsManager>();
        container.BindInert<IPromotionsManager>();
        container.BindInert<IQuietMoments>();
        container.BindInert<IInvitations>();
        container.Bind<LogFormatterResolver>();
        container.Bind<SignalManager>();
        container.Bind<MessageManager>();
        container.Bind<GlobalEventConfig>();
        container.Install<MissionsInstaller>();
        container.Bind<GlobalEventManager>();
        container.Bind<EvolvingRoadManager>();
        container.Bind<GlobalEventAssetBundle>();
        container.Bind<GlobalEventResourceManager>();
        container.Bind<EventScreen>();
        container.Start(World.Current);
        var (config, messages) = (container.Resolve<GlobalEventConfig>(), container.Resolve<IMessageSyncSender>());
        config.EnableGlobalEvent = true;
        config.EnableGlobalEventStagesUi = true;
        config.EnableRoadRankLabel = true;
        config.EnableThemeAnimations = true;
        var ranks = messages.GetMessage<SMissionEvolvingRoadCfgSync>();
        (ranks.CurrentMissionId, ranks.Ranks) = (Main,
            [new() { missionId = Main }, new() { missionId = 2 }, new() { missionId = 3 }]);
        messages.Send(ranks);
        var stock = messages.GetMessage<SMissionStockInfoSync>();
        (stock.Missions, stock.AmountInStock) = ([Main + 14], [12]);
        messages.Send(stock);
        messages.Send(Road(messages.GetMessage<SMissionsSync>()));
        Env.Put("LB_" + Main, "Regatta Week");
        container.InjectTree(view.Node);
        container.Resolve<EventScreen>().Take(view);
        view.SetTimer(3 * 86400 + 4 * 3600);
    }

    static SMissionsSync Road(SMissionsSync message)
    {
        message.Groups = [new() { id = 6, type = (int)MissionGroup.Type.evolvingRoad }];
        message.Rewards = [.. types.Distinct().Select(Reward)];
        message.Missions =
        [
            new()
            {
                id = Main, description = 6000, groupId = 6,
                submissions = [.. Enumerable.Range(1, Islands).Select(i => Main + (long)i)]
            },
            .. Enumerable.Range(1, Islands).Select(i => new Mission
            {
                id = Main + i, parentMissionId = Main, targetValue = 100, sortWeight = -i,
                rewardId = Reward(types[(i - 1) % types.Length]).id,
                rewardInitialStockAmount = i == 14 ? 50 : 0, fallbackRewardId = Reward(Type.coins).id
            })
        ];
        message.MissionData =
        [
            new() { missionId = Main, mainMissionLogId = 1, status = 1 },
            .. Enumerable.Range(1, Islands).Select(i => new MissionData
            {
                missionId = Main + i, mainMissionLogId = 1, status = (sbyte)(i <= Reached ? 3 : 1),
                value = i <= Reached ? 100 : i == Reached + 1 ? 35 : 0
            })
        ];
        message.RewardData = [new() { id = 1, missionId = Main + Reached, mainMissionLogId = 1 }];
        return message;
    }

    public static MissionReward Reward(Type type) => new()
    {
        id = 100 + (int)type, type = type, icon = (int)type, description = (int)type,
        settings = type == Type.voucher ? "1000000" : type == Type.item ? "17" : ""
    };
}
