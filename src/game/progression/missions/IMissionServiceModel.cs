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

    /// <summary>How the server answered the wish to join a team.</summary>
    public enum JoinTeamStatus { Success = 0, InternalError = 1, NotAllowed = 10, AlreadyTeamMember = 11, UnknownTeam = 12 }

    public interface ITeamMissionsService { ReadOnlyReactiveProperty<bool> FeatureEnabled { get; } }
}
