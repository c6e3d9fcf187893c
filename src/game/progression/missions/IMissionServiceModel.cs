using R3;

namespace Orb.Framework.Missions.Core
{
    public interface IMissionServiceModel
    {
        /// <summary>Rewards that wait to be taken.</summary>
        ReadOnlyReactiveProperty<int> UnclaimedRewardCount { get; }
    }
}

namespace Orb.Framework.Missions.Daily
{
    public interface IDailyMissionServiceModel : Core.IMissionServiceModel;
}

namespace Orb.Framework.Missions.Teams
{
    public interface IPlayerMissionServiceModel : Core.IMissionServiceModel;
    public interface ITeamProgressMissionServiceModel : Core.IMissionServiceModel;

    public interface ITeamMissionsService { ReadOnlyReactiveProperty<bool> FeatureEnabled { get; } }
}
