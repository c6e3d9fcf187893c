using Orb.Framework.Core.Factories;

namespace Orb.Bingo.CurrentUser.Experience.LevelUp;

public interface IBingoExperienceFactory
{
    RewardCardView CreateRewardCard(LevelUpRewardType type, Node parent);
}

public class BingoExperienceFactory(Container diContainer) : Factory(diContainer), IBingoExperienceFactory
{
    public const string Folder = "dialogs/levelUp/";

    public RewardCardView CreateRewardCard(LevelUpRewardType type, Node parent) => type switch
    {
        LevelUpRewardType.LevelUpGift => CreateObject<RewardCardLevelUpView>(Folder + "RewardCardLevelUp", parent),
        LevelUpRewardType.HourlyGift => CreateObject<RewardCardHourlyView>(Folder + "RewardCardHourly", parent),
        LevelUpRewardType.UnlockRoomValue => CreateObject<RewardCardUnlockRoomView>(Folder + "RewardCardUnlockRoom", parent),
        _ => throw new ArgumentOutOfRangeException(nameof(type)),
    };
}
