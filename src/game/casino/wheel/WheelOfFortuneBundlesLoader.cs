using System.Globalization;
using Orb.Bingo.AssetBundles;

namespace Orb.Common.WheelOfFortune;

/// <summary>Titles and hosts of the wheel's window: those that the operator delivers, or the built-in ones.</summary>
public class WheelOfFortuneBundlesLoader(WheelOfFortuneViewConfig config) : AssetBundleBase
{
    public const string DefaultTitle = "WheelOfFortune/DefaultParts/Title", DefaultPomby = "WheelOfFortune/DefaultParts/Pomby";
    const string Title = "Title", Pomby = "Pomby", DEFAULT_BUNDLES_PATH = "wheeloffortune/default/", BONUS_TITLE_PATH = "wheeloffortune/bonus/",
        PombyPath = "pomby/", BackgroundPath = "background/", TitleBundle = "title";
    const float TIMEOUT = 5;

    public override async Task Preload()
    {
        await base.Preload();
        await PreloadThemes(config.PombyId.Values, PombyPath);
        await PreloadThemes(config.BackgroundId.Values, BackgroundPath);
        await PreloadBundle<Node>(DEFAULT_BUNDLES_PATH + TitleBundle);
        await PreloadBundle<Node>(BONUS_TITLE_PATH + TitleBundle);
    }

    async Task PreloadThemes(IEnumerable<int> ids, string path)
    {
        foreach (var id in ids.Distinct().Where(id => id != 0).Select(Name).ToArray())
        {
            await PreloadDependencies(id);
            await PreloadBundle<Node>(path + id);
        }
    }

    /// <summary>A wheel with words of its own has another title than the others.</summary>
    public async Task<TitleComponent> GetTitle(string? title, string? description)
    {
        var delivered = string.IsNullOrEmpty(title) && string.IsNullOrEmpty(description)
            ? null
            : await LoadAssetAsync<TitleComponent>(Title, BONUS_TITLE_PATH + TitleBundle, TIMEOUT);
        return delivered?.Node.Clone().Get<TitleComponent>() ?? Templates.Build(DefaultTitle)!.Get<TitleComponent>()!;
    }

    public async Task<PombyData> GetPomby(int pombyId)
    {
        var delivered = pombyId == 0 ? null : await LoadAssetAsync<Node>(Pomby, PombyPath + Name(pombyId), TIMEOUT);
        return delivered == null ? new() { Pomby = Templates.Build(DefaultPomby), IsDefault = true } : new() { Pomby = delivered.Clone() };
    }

    static string Name(int id) => id.ToString(CultureInfo.InvariantCulture);
}
