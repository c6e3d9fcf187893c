using Orb.Bingo.Backgrounds;
using Orb.Bingo.Pomby;
using Orb.Bingo.Stamps.Reward;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Core.Signals;
using Orb.Framework.Missions.Core;
using Orb.Framework.Missions.Core.UI;
using Orb.Framework.Missions.Daily.UI;
using Orb.Framework.UserConfig.PropertyBased;
using Orb.Framework.UserConfig.PropertyBased.Config;
using Orb.Framework.WindowSystem;
using R3;

namespace Orb.Framework.Missions.Daily
{
    public interface IDailyMissionServiceModel : IMissionServiceModel;

    public class DailyMissionServiceModel : MissionServiceModel, IDailyMissionServiceModel;

    public interface IDailyMissionService : IMissionService;

    public class DailyMissionService : MissionService<IDailyMissionServiceModel>, IDailyMissionService
    {
        public override MissionsGroupType ServiceType => MissionsGroupType.Daily;
    }
}

namespace Orb.Framework.Missions.Daily.UI
{
    public interface IDailyMissionManager : IMissionManager;
}

namespace Orb.Bingo.Missions.Daily
{
    public interface IDailyMissionsManager : IDailyMissionManager
    {
        /// <summary>Does nothing while there are no missions, and explains them to whoever comes for the first time.</summary>
        void OpenDailyMissionsPopUp();
    }

    public class DailyMissionsConfig : Config, IBackgroundConfig, IPombyConfig
    {
        [Config(Name = "ENABLE_PERSONAL_MISSIONS")] public bool Enabled { get; set; }
        [Config(Name = "ENABLE_PERSONAL_MISSIONS_WELCOME_DIALOG")] public bool EnableWelcomeDialog { get; set; }

        /// <summary>The window shows the player's coins, or his booklets, with a way to more of them.</summary>
        [Config(Name = "ENABLE_PERSONAL_MISSIONS_COINS_BUTTON")] public bool EnablePersonalMissionsCoinsButton { get; set; } = true;
        [Config(Name = "ENABLE_PERSONAL_MISSIONS_BOOKLETS_BUTTON")] public bool EnablePersonalMissionsBookletsButton { get; set; }

        /// <summary>Of the picture in the window; 0 is the pier.</summary>
        [Config(Name = "PERSONAL_MISSIONS_THEME_BACKGROUND")] public int BackgroundId { get; set; }
        [Config(Name = "PERSONAL_MISSIONS_THEME_POMBY")] public int PombyId { get; set; }
    }

    public class DailyMissionsUserConfig : PropertyUserConfig
    {
        /// <summary>The player has found the missions.</summary>
        [UserConfigProperty("USER_CFG_PERSONAL_MISSION_WAS_OPEN_BY_HEADER_BUTTON", false, false)]
        public ReactiveProperty<bool> MissionOpenedByHeader { get; } = new();

        [UserConfigProperty("USER_CFG_PERSONAL_MISSION_WELCOME_DIALOG_WAS_SHOWN", false, false)]
        public ReactiveProperty<bool> WelcomeDialogWasShownAlready { get; } = new();
    }

    public class DailyMissionsManager : MissionManager, IDailyMissionsManager, IDisposable
    {
        readonly DailyMissionsConfig _config;
        readonly DailyMissionsUserConfig _userConfig;
        readonly ISignalSubscriber _signalSubscriber;
        readonly ISignalSender _signalSender;

        public DailyMissionsManager(DailyMissionsConfig config, DailyMissionsUserConfig userConfig, ISignalSubscriber signalSubscriber,
            ISignalSender signalSender)
        {
            _config = config;
            _userConfig = userConfig;
            _signalSubscriber = signalSubscriber;
            _signalSender = signalSender;
            signalSubscriber.Subscribe<MissionRewardClaimedSignal>(OnRewardClaimed);
        }

        public void Dispose() => _signalSubscriber.UnsubscribeAll(this);

        protected override IWindowController? GetNewMissionsPopUpController() => WindowManager.Open<DailyMissionsPopupController>();
        protected override IWindowController? GetNewGiveUpPopupController(GiveUpPopupParameters parameters)
            => WindowManager.Open<GiveUpDailyPopupController>(parameters);

        public void OpenDailyMissionsPopUp()
        {
            if (!_config.Enabled) return;
            if (_userConfig.WelcomeDialogWasShownAlready.Value || !_config.EnableWelcomeDialog)
            {
                OpenMissionsPopUp();
                return;
            }
            WindowManager.Open<DailyMissionsWelcomeWindowController>();
            _userConfig.WelcomeDialogWasShownAlready.Value = true;
        }

        /// <summary>Missions of every kind pay here.</summary>
        void OnRewardClaimed(MissionRewardClaimedSignal signal)
        {
            foreach (var reward in signal.MissionData?.RewardList ?? [])
                if (RewardPictures.TypeOf(reward) == MissionReward.Type.stamps)
                {
                    var stamps = _signalSender.GetSignal<StampsRewardClaimedSignal>();
                    stamps.StampsCount = reward.Amount;
                    _signalSender.Send(stamps);
                }
                else
                    WindowManager.DeferredOpen<DailyMissionsRewardClaimWindowController>(
                        parameters: new DailyMissionsRewardClaimWindowParameters { RewardData = reward });
        }
    }
}
