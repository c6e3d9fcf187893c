using Orb.Framework.WindowSystem;

namespace Orb.Framework.Missions.Core.UI
{
    public interface IMissionManager { IWindowController? OpenMissionsPopUp(); }
}

namespace Orb.Framework.Missions.Daily.UI
{
    public interface IDailyMissionManager : Core.UI.IMissionManager;
}
