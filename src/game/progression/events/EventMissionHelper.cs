using Orb.Bingo.Coins;

namespace Orb.Common.GlobalEvent;

/// <summary>What the event's rewards are called.</summary>
public static class EventMissionHelper
{
    const string RewardValue = "<rewardValue>";

    /// <summary>Coins are kept in ten-thousandths.</summary>
    public const int Whole = 10_000;

    /// <summary>With how much it is. Coins come in ten-thousandths, everything else is simply counted.</summary>
    public static string GetRewardName(MissionReward reward, long amount)
        => Text("LB_GLOBAL_MISSION_EVENT_REWARD_NAME_" + reward.description)
            .Replace(RewardValue,
                CoinsExtensions.MoneyToString(reward.type == MissionReward.Type.coins ? amount : amount * Whole));

    /// <summary>How many there are of a reward that isn't there for everybody.</summary>
    public static string GetStock(string key, int left, int initial) => Text(key)
        .Replace("<valueLeft>", left.ToString()).Replace("<valueMax>", initial.ToString());
}
