using Orb.Bingo.CurrentUser.Achievements;
using Orb.Bingo.Toast;
using Orb.Common.Chat.Command;
using Orb.Framework.Configs.Configs;
using Orb.Framework.ToastNotifications.ExternalData;

namespace Orb.Bingo.Achievements.Toast;

public enum LogType { AchievementsToast = 0 }

public class AchievementsToastConfig : Config
{
    [Config(Name = "ENABLE_ACHIEVEMENTS_NOTIFICATIONS")] public bool EnableNotifications { get; set; }

    /// <summary>In seconds.</summary>
    [Config(Name = "ACHIEVEMENTS_NOTIFICATION_DELAY_SEC")] public int ToasterShowTime { get; set; } = 5;

    [Config(Name = "ENABLE_ACHIEVEMENTS_NOTIFICATIONS_EVENT")] public bool EnableEventNotifications { get; set; }
    [Config(Name = "ACHIEVEMENTS_NOTIFICATION_DELAY_SEC_EVENT")] public int EventToasterShowTime { get; set; } = 5;
}

/// <summary>Congratulates the player on what he has achieved.</summary>
public class AchievementsToastManager : IDisposable
{
    readonly ICurrentUserAchievementsManager _currentUserAchievementsManager;
    readonly IAchievementsManager _achievementsManager;
    readonly IToastManager _toastManager;
    readonly AchievementsToastConfig _config;

    public AchievementsToastManager(ICurrentUserAchievementsManager currentUserAchievementsManager,
        IAchievementsManager achievementsManager, IToastManager toastManager, AchievementsToastConfig config)
    {
        _currentUserAchievementsManager = currentUserAchievementsManager;
        _achievementsManager = achievementsManager;
        _toastManager = toastManager;
        _config = config;
        _currentUserAchievementsManager.AchievementUnlocked += OnUnlocked;
    }

    public void Dispose() => _currentUserAchievementsManager.AchievementUnlocked -= OnUnlocked;

    async void OnUnlocked(IReadOnlyList<int> ids)
    {
        foreach (var id in ids)
        {
            if (_achievementsManager.GetAchievement(id) is not { } achievement)
                OrbLog.LogError(LogType.AchievementsToast, "Achievement {0} was not found", id);
            else if (achievement.Category == AchievementModel.Event ? _config.EnableEventNotifications : _config.EnableNotifications)
                _toastManager.OpenToast(new AchievementUnlockedToastOpenData(id,
                    await _achievementsManager.GetAchievementImage(id, AchievementImageSize.Large, locked: false)));
        }
    }
}

public class AchievementUnlockedToastOpenData(int achievementId, Sprite? image) : ToastOpenData
{
    public int AchievementId => achievementId;
    public Sprite? Image => image;
}

public class AchievementUnlockedToastView : ToastView<ToastModel<AchievementUnlockedToastOpenData>, AchievementUnlockedToastOpenData>;

public class AchievementUnlockedToastController : ToastController<AchievementUnlockedToastView, ToastModel<AchievementUnlockedToastOpenData>
    , AchievementUnlockedToastOpenData>
{
    [Inject] readonly IAchievementsManager _achievementsManager = null!;
    [Inject] readonly AchievementsToastConfig _config = null!;

    protected override void OnApplyView(AchievementUnlockedToastView view)
    {
        var achievement = _achievementsManager.GetAchievement(Model.OpenData.AchievementId);
        Model.LifeTime = achievement?.Category == AchievementModel.Event ? _config.EventToasterShowTime : _config.ToasterShowTime;
        Model.Icon.Value = Model.OpenData.Image;
        Model.TitleText.Value = _achievementsManager.GetAchievementName(achievement);
        Model.DescriptionText.Value = _achievementsManager.GetAchievementDescription(Model.OpenData.AchievementId);
        base.OnApplyView(view);
    }
}

public class ChatCommandAchievementUnlocked(
    IAchievementsManager _achievementsManager,
    ICurrentUserAchievementsManager _currentUserAchievementsManager) : ChatCommand(
    ["au", "achievementUnlocked"], ["/au {id}", "/achievementUnlocked {id}"], "Sends achievement unlocked signal.", Flags.Admin)
{
    protected override void Run(string[] words) => Reply(Try(words.FirstOrDefault()));

    string Try(string? text)
    {
        if (string.IsNullOrEmpty(text)) return "Minimum 2 parameters are needed";
        if (!int.TryParse(text, out var id)) return "Couldn't parse achievement Id";
        if (_achievementsManager.GetAchievement(id) == null) return "Achievement ID is wrong, try another one";
        _currentUserAchievementsManager.RaiseAchievementUnlocked([id]);
        return "Signal sent";
    }
}

public class AchievementsToastInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.BindToast<AchievementUnlockedToastController, AchievementUnlockedToastView, AchievementUnlockedToastOpenData>();
        Container.Bind<AchievementsToastManager>();
    }
}

public class AchievementsChatCommandInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<ChatCommandAchievementUnlocked>().Lazy();
}
