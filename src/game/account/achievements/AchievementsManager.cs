using Orb.Framework.Clearable;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Core.AssetDownloading;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;

namespace Orb.Bingo.Achievements;

public enum LogType { Achievements = 0 }

/// <summary>All that can be achieved.</summary>
public interface IAchievementsManager : IClearable, IDisposable
{
    AchievementModel? GetAchievement(int id);
    string GetAchievementName(AchievementModel? achievement);
    string GetAchievementDescription(int id);

    /// <summary>In the order of the games; everything without any.</summary>
    IReadOnlyList<AchievementModel> GetAllAchievements(params int[] gameIds);

    /// <summary>Null when it can't be had. What is locked shows an empty place.</summary>
    Task<Sprite?> GetAchievementImage(int id, AchievementImageSize size, bool locked);
}

public class AchievementsConfig : Config
{
    [Config(Name = "ACHIEVS_ICONS_PATH")]
    public string AchievementsIconsPath { get; set; } =
        "https://localhost/achievements/<size>/<name>.png";
}

public class AchievementsManager : IAchievementsManager
{
    readonly IMessageSubscriber _messageSubscriber;
    readonly IAssetDownloader<Sprite> _loader;
    readonly AchievementsConfig _achievementsConfig;
    readonly ILocalizationManager _localizationManager;
    readonly SortedDictionary<int, AchievementModel> achievements = [];
    readonly Dictionary<(int Name, AchievementImageSize Size), Sprite> pictures = [];

    public AchievementsManager(IMessageSubscriber messageSubscriber, IAssetDownloader<Sprite> loader, AchievementsConfig achievementsConfig,
        ILocalizationManager localizationManager)
    {
        _messageSubscriber = messageSubscriber;
        _loader = loader;
        _achievementsConfig = achievementsConfig;
        _localizationManager = localizationManager;
        _messageSubscriber.Subscribe<SAchievementInfoPackSync>(OnCatalogue);
        _messageSubscriber.Subscribe<SAchievementInfoSync>(OnAchievement);
    }

    public void Clear()
    {
        achievements.Clear();
        pictures.Clear();
    }

    public void Dispose() => _messageSubscriber.UnsubscribeAll(this);

    void OnCatalogue(SAchievementInfoPackSync m)
    {
        achievements.Clear();
        foreach (var achievement in m.Achievements) achievements[achievement.Id] = achievement;
    }

    void OnAchievement(SAchievementInfoSync m)
    {
        if (m.Achievement is { } achievement) achievements[achievement.Id] = achievement;
    }

    public AchievementModel? GetAchievement(int id) => achievements.GetValueOrDefault(id);
    public string GetAchievementName(AchievementModel? achievement) => achievement == null ? "" : Text(achievement.Name);
    public string GetAchievementDescription(int id) => GetAchievement(id) is { } achievement ? Text(achievement.Description) : "";
    string Text(int id) => _localizationManager.GetTextValue("LB_" + id);

    public IReadOnlyList<AchievementModel> GetAllAchievements(params int[] gameIds) =>
        gameIds.Length == 0
            ? [.. achievements.Values]
            : [.. gameIds.SelectMany(game => achievements.Values.Where(a => a.Games.Contains(game)))];

    public Task<Sprite?> GetAchievementImage(int id, AchievementImageSize size, bool locked)
    {
        if (locked || id < 0) return Task.FromResult(Pictures.Get("icons/star-off"));
        var achievement = GetAchievement(id);
        return Load(size switch
        {
            AchievementImageSize.Small => achievement?.ImageSmall,
            AchievementImageSize.Medium => achievement?.ImageMedium,
            AchievementImageSize.Large => achievement?.ImageLarge,
            _ => id,
        } ?? id, size);
    }

    async Task<Sprite?> Load(int name, AchievementImageSize size)
    {
        if (pictures.TryGetValue((name, size), out var known)) return known;
        var address = _achievementsConfig.AchievementsIconsPath.Replace("<size>", size.ToString().ToLowerInvariant())
            .Replace("<name>", name.ToString());
        var result = await _loader.Download(address);
        if (result.Data is { } picture) return pictures[(name, size)] = picture;
        OrbLog.LogWarning(LogType.Achievements, "Failed to download achievement icon. Path = {0}, error: {1}", address,
            result.ErrorMessage);
        return null;
    }
}

public class AchievementsInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<AchievementsManager>();
}
