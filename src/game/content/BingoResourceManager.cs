using Orb.Common.Client;

namespace Orb.Bingo.Resource;

public class BingoResourceManager : IBingoResourceManager
{
    /// <summary>Candidates in their order; {0} is the name and {1} the kind of device.</summary>
    static readonly string[]
        mobile =
        [
            "{0}", .. In("Bingo", "mobile/{1}/", "mobile/common/", "common/", ""),
            .. In("Common", "mobile/{1}/", "mobile/common/", "common/", ""), .. In("Minigames", "mobile/common/", "common/")
        ],
        shared =
        [
            .. In("Bingo", "common/", ""), .. In("Common", "common/", ""), "Prefabs/Minigames/web/{0}_web",
            .. In("Minigames", "web/", "common/")
        ],
        web = ["{0}_web", "{0}", .. Own("web"), .. shared],
        desktop = ["{0}_windows", "{0}", .. Own("windows"), .. Own("web"), .. shared];

    static IEnumerable<string> In(string group, params string[] folders) => folders.Select(f => $"Prefabs/{group}/{f}{{0}}");
    static IEnumerable<string> Own(string platform) => new[] { "Bingo", "Common" }.SelectMany(group
        => new[] { $"Prefabs/{group}/{platform}/{{0}}_web", $"Prefabs/{group}/{platform}/{{0}}" });

    public string? GetPrefabPath(string name)
    {
        var device = Orb.Bingo.Layout.LayoutManager.IsTablet ? "tablet" : "phone";
        var candidates = Env.IsWindows ? desktop : Env.IsWeb ? web : mobile;
        return candidates.Select(c => string.Format(c, name, device)).FirstOrDefault(Templates.Has);
    }
}

public class ResourceInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<BingoResourceManager>().Lazy();
        Container.Bind<BuiltInContent>().AsFallback<IAddressableManager>();
        Container.Bind<Orb.Framework.AssetsManager.EngineBehaviourFactory>()
            .AsFallback<Orb.Framework.AssetsManager.IEngineBehaviourFactory>();
    }
}
