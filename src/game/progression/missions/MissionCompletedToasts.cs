using System.Collections;
using Orb.Bingo.Game;
using Orb.Bingo.Missions.Daily;
using Orb.Bingo.Missions.Teams;
using Orb.Bingo.Toast;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Core.Signals;
using Orb.Framework.Localization.Core;
using Orb.Framework.Missions.Core;
using Orb.Framework.ToastNotifications.ExternalData;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Missions.Toast;

public class MissionsDailyToastConfig : Config
{
    /// <summary>Seconds; 0 leaves the notice until it is closed.</summary>
    [Config(Name = "PERSONAL_MISSION_COMPLETE_NOTIFY_DELAY")] public int MissionCompletedToastDelay { get; set; } = 5;
}

public abstract class MissionCompletedToastOpenData(int missionType) : ToastOpenData
{
    public int MissionType => missionType;

    /// <summary>One notice leads to the rewards of all missions of its kind.</summary>
    public override bool Repeats(IToastOpenData other) => other.GetType() == GetType();
}

public class DailyMissionCompletedToastOpenData(int missionType) : MissionCompletedToastOpenData(missionType);

public class TeamMissionCompletedToastOpenData(int missionType) : MissionCompletedToastOpenData(missionType);

public class MissionCompletedToastView<T> : ToastView<ToastModel<T>, T> where T : MissionCompletedToastOpenData;

public abstract class MissionCompletedToastController<T> : ToastController<MissionCompletedToastView<T>, ToastModel<T>, T>
    where T : MissionCompletedToastOpenData
{
    [Inject] readonly MissionToastManager _manager = null!;
    [Inject] readonly ILocalizationManager _localizationManager = null!;
    Routine? _watch;

    protected abstract string Icon { get; }
    protected abstract void OpenMissions();

    /// <summary>The player looks at these missions.</summary>
    protected abstract bool AreMissionsOpen { get; }
    [Inject] protected IWindowManager WindowManager { get; private set; } = null!;

    protected override void OnApplyView(MissionCompletedToastView<T> view)
    {
        Model.Icon.Value = Pictures.Get("icons/" + Icon);
        Model.TitleText.Value = _localizationManager.GetTextValue("LB_PERSONAL_MISSION_COMPLETE_NOTIFY_TITLE");
        Model.DescriptionText.Value = _localizationManager.GetTextValue("LB_PERSONAL_MISSION_COMPLETE_NOTIFY_DESCRIPTION");
        Model.GreenButtonText.Value = _localizationManager.GetTextValue("LB_PERSONAL_MISSION_COMPLETE_NOTIFY_BUTTON");
        Model.GreenButtonEnabled.Value = true;
        base.OnApplyView(view);
        _watch = Routines.Run(MakeRoom());
    }

    protected override void OnCloseView(MissionCompletedToastView<T> view)
    {
        _watch?.Stop();
        base.OnCloseView(view);
    }

    /// <summary>A win has the screen for itself, and the notice comes back afterwards. In front of the missions nobody needs it.</summary>
    IEnumerator MakeRoom()
    {
        yield return Wait.Until(() => _manager.IsWinRunning || AreMissionsOpen);
        _watch = null;
        Close();
        if (!AreMissionsOpen) _manager.Open(Model.OpenData);
    }

    protected override void ButtonGreenClick()
    {
        OpenMissions();
        base.ButtonGreenClick();
        Close();
    }
}

public class DailyMissionCompletedToastController : MissionCompletedToastController<DailyMissionCompletedToastOpenData>
{
    [Inject] readonly MissionsDailyToastConfig _config = null!;
    [Inject] readonly IDailyMissionsManager _missionsManager = null!;

    protected override string Icon => "missions";
    protected override void OpenMissions() => _missionsManager.OpenMissionsPopUp();
    protected override bool AreMissionsOpen => WindowManager.IsOpened<DailyMissionsPopupController>();

    protected override void OnApplyView(MissionCompletedToastView<DailyMissionCompletedToastOpenData> view)
    {
        Model.LifeTime = _config.MissionCompletedToastDelay;
        base.OnApplyView(view);
    }
}

public class TeamMissionCompletedToastController : MissionCompletedToastController<TeamMissionCompletedToastOpenData>
{
    [Inject] readonly ITeamsManager _teamsManager = null!;

    protected override string Icon => "team";
    protected override void OpenMissions() => _teamsManager.OpenTeamsWindow();
    protected override bool AreMissionsOpen => WindowManager.IsOpened<TeamMissionsWindowController>();
}

/// <summary>Tells the player at once that he has completed a mission.</summary>
public class MissionToastManager : IDisposable
{
    readonly Container _container;
    readonly ISignalSubscriber _signalSubscriber;
    readonly IToastManager _toastManager;
    readonly IWindowManager _windowManager;
    readonly DailyMissionsConfig _dailyConfig;

    public MissionToastManager(Container container, ISignalSubscriber signalSubscriber, IToastManager toastManager,
        IWindowManager windowManager, DailyMissionsConfig dailyConfig)
    {
        _container = container;
        _signalSubscriber = signalSubscriber;
        _toastManager = toastManager;
        _windowManager = windowManager;
        _dailyConfig = dailyConfig;
        signalSubscriber.Subscribe<MissionFinishedSignal>(OnFinished);
    }

    public bool IsWinRunning => _container.Resolve<ScreenGameBase>().IsWinAnimationCurrentlyPlaying;

    void OnFinished(MissionFinishedSignal signal)
    {
        // Whoever looks at his missions sees it there.
        if (signal.GroupType == MissionsGroupType.Daily && _dailyConfig.Enabled && !_windowManager.IsOpened<DailyMissionsPopupController>())
            Open(new DailyMissionCompletedToastOpenData(signal.MissionType));
        else if (signal.GroupType == MissionsGroupType.TeamDaily && !_windowManager.IsOpened<TeamMissionsWindowController>())
            Open(new TeamMissionCompletedToastOpenData(signal.MissionType));
    }

    public void Open<T>(T data) where T : IToastOpenData => _toastManager.OpenToast(data);

    public void Dispose() => _signalSubscriber.UnsubscribeAll(this);
}

public class MissionsDailyToastInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<MissionToastManager>();
        Container
            .BindToast<DailyMissionCompletedToastController, MissionCompletedToastView<DailyMissionCompletedToastOpenData>,
                DailyMissionCompletedToastOpenData>();
    }
}

public class MissionsTeamsToastInstaller : Installer
{
    public override void InstallBindings() =>
        Container
            .BindToast<TeamMissionCompletedToastController, MissionCompletedToastView<TeamMissionCompletedToastOpenData>,
                TeamMissionCompletedToastOpenData>();
}
