using Orb.Bingo.Coins;
using Orb.Common.Client.gui.ugui;
using Orb.Framework.Localization.Core;

namespace Orb.Common.GlobalEvent;

/// <summary>What the event's rewards look like and are called.</summary>
public class EventMissionHelper(ILocalizationManager _localizationManager)
{
    const string VOUCHER_REWARD_SPRITE_NAME = "Reward_100", RewardValue = "<rewardValue>";

    /// <summary>Coins are kept in ten-thousandths.</summary>
    const int Whole = 10_000, Fraction = 4;

    /// <param name="amount">Where the price of a voucher's cards is written.</param>
    public void SetReward(MissionReward reward, MultiImage image, Label? amount)
    {
        var voucher = reward.type == MissionReward.Type.voucher;
        image.SetSpriteName(voucher ? VOUCHER_REWARD_SPRITE_NAME : "Reward_" + reward.icon);
        if (amount == null) return;
        if (voucher) amount.Text = reward.settings is { Length: > Fraction } price ? price[..^Fraction] : "";
        amount.Node.Active = voucher;
    }

    /// <summary>With how much it is. Coins come in ten-thousandths, everything else is simply counted.</summary>
    public string GetRewardName(MissionReward reward, long amount)
        => _localizationManager.GetTextValue("LB_GLOBAL_MISSION_EVENT_REWARD_NAME_" + reward.description)
            .Replace(RewardValue, CoinsExtensions.MoneyToString(reward.type == MissionReward.Type.coins ? amount : amount * Whole));
}
