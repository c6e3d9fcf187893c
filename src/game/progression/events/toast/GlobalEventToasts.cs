using System.Globalization;
using Orb.Bingo.Game;
using Orb.Bingo.Missions.Teams;
using Orb.Bingo.Toast;
using Orb.Common.Missions;
using Orb.Framework.Localization.Core;
using Orb.Framework.ToastNotifications.ExternalData;

namespace Orb.Common.GlobalEvent.Toast;

public class GlobalEventPointsReceivedToastOpenData(float winPoints) : ToastOpenData
{
    public float WinPoints => winPoints;
}

public class GlobalEventRewardReceivedToastOpenData : ToastOpenData
{
    public override bool Repeats(IToastOpenData other) => other is GlobalEventRewardReceivedToastOpenData;
}

public class GlobalEventPointsReceivedToastView
    : ToastView<ToastModel<GlobalEventPointsReceivedToastOpenData>, GlobalEventPointsReceivedToastOpenData>;

public class GlobalEventRewardReceivedToastView
    : ToastView<ToastModel<GlobalEventRewardReceivedToastOpenData>, GlobalEventRewardReceivedToastOpenData>;

public class GlobalEventPointsReceivedToastController
    : ToastController<GlobalEventPointsReceivedToastView, ToastModel<GlobalEventPointsReceivedToastOpenData>,
        GlobalEventPointsReceivedToastOpenData>
{
    [Inject] readonly ILocalizationManager _localizationManager = null!;
    [Inject] readonly IGlobalEventManager _globalEventManager = null!;

    protected override void OnApplyView(GlobalEventPointsReceivedToastView view)
    {
        view.TakeIconPlace();
        _globalEventManager.GlobalEventFactory?.GetEventCurrencySprite(picture => Model.Icon.Value = picture);
        Model.TitleText.Value = _localizationManager.GetTextValue("LB_GLOBAL_MISSION_EVENT_NOTIFY_TITLE");
        Model.DescriptionText.Value = _localizationManager.GetTextValue("LB_GLOBAL_MISSION_EVENT_NOTIFY_PROGRESS_TEXT",
            [new("points", Model.OpenData.WinPoints.ToString(CultureInfo.InvariantCulture))]);
        base.OnApplyView(view);
    }
}

public class GlobalEventRewardReceivedToastController
    : ToastController<GlobalEventRewardReceivedToastView, ToastModel<GlobalEventRewardReceivedToastOpenData>,
        GlobalEventRewardReceivedToastOpenData>
{
    [Inject] readonly ILocalizationManager _localizationManager = null!;
    [Inject] readonly IGlobalEventManager _globalEventManager = null!;

    protected override void OnApplyView(GlobalEventRewardReceivedToastView view)
    {
        view.TakeIconPlace();
        _globalEventManager.GlobalEventFactory?.GetEventSprite(picture => Model.Icon.Value = picture, inHeader: false);
        Model.TitleText.Value = _localizationManager.GetTextValue("LB_GLOBAL_MISSION_EVENT_NOTIFY_TITLE");
        Model.DescriptionText.Value = _localizationManager.GetTextValue("LB_GLOBAL_MISSION_EVENT_NOTIFY_CLAIM_TEXT");
        base.OnApplyView(view);
    }
}

/// <summary>Tells of new points, or of an island that is reached.</summary>
public class GlobalEventToastManager : IDisposable
{
    readonly IGlobalEventManager _globalEventManager;
    readonly IToastManager _toastManager;
    readonly ITeamsManager _teamsManager;
    readonly IQuietMoments _quietMoments;
    readonly Lazy<IEventScreen> _eventScreen;

    public GlobalEventToastManager(IGlobalEventManager globalEventManager, IToastManager toastManager,
        ITeamsManager teamsManager, IQuietMoments quietMoments, Lazy<IEventScreen> eventScreen)
    {
        _globalEventManager = globalEventManager;
        _toastManager = toastManager;
        _teamsManager = teamsManager;
        _quietMoments = quietMoments;
        _eventScreen = eventScreen;
        _globalEventManager.OnGlobalEventRewardReceived += GlobalEventRewardReceived;
        _globalEventManager.OnGlobalEventPointReceived += GlobalEventPointReceived;
    }

    public void Dispose()
    {
        _globalEventManager.OnGlobalEventRewardReceived -= GlobalEventRewardReceived;
        _globalEventManager.OnGlobalEventPointReceived -= GlobalEventPointReceived;
    }

    void GlobalEventPointReceived(float points) => Tell(new GlobalEventPointsReceivedToastOpenData(points));

    void GlobalEventRewardReceived(int count, MissionController mission)
    {
        if (!_teamsManager.IsTeamMission(mission.GetMission().id)
            && mission.GetGroup()?.gameId != Protocol.GAME_ID_BINGO)
            Tell(new GlobalEventRewardReceivedToastOpenData(), () => !_globalEventManager.ShowsReward(count));
    }

    /// <summary>Whoever looks at the road sees it there.</summary>
    void Tell<T>(T news, Func<bool>? isNews = null) where T : IToastOpenData => _quietMoments.Run(() =>
    {
        if (!_eventScreen.Value.IsVisible && isNews?.Invoke() != false) _toastManager.OpenToast(news);
    });
}

public class GlobalEventToastInstaller : Installer
{
    public override void InstallBindings()
    {
        Container
            .BindToast<GlobalEventPointsReceivedToastController, GlobalEventPointsReceivedToastView,
                GlobalEventPointsReceivedToastOpenData>();
        Container
            .BindToast<GlobalEventRewardReceivedToastController, GlobalEventRewardReceivedToastView,
                GlobalEventRewardReceivedToastOpenData>();
        Container.Bind<GlobalEventToastManager>();
    }
}
