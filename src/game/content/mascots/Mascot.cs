using System.Globalization;
using Orb.Bingo.AssetBundles;
using Orb.Framework.Configs.Configs;
using Orb.Game.Kit;

namespace Orb.Bingo.Pomby;

/// <summary>Settings that name the mascot of a window. 0 is the built-in one.</summary>
public interface IPombyConfig
{
    int PombyId { get; }
}

public class PombyConfig : Config
{
    /// <summary>Off: everywhere the built-in one.</summary>
    [Config(Name = "ENABLE_POMBY_THEME_LOAD")] public bool EnablePombyThemeLoad { get; set; } = true;
}

/// <summary>Mascots by their number.</summary>
public interface IAssetBundlePomby
{
    /// <summary>Hands over a view of which everybody makes a copy, now or when it has come.</summary>
    void GetPomby(int pombyId, Action<PombyController?> callback);
}

public class AssetBundlePomby : AssetBundleBase, IAssetBundlePomby
{
    const string BASE_PATH = "pomby/", POMBY = "Pomby";

    readonly PombyConfig _config;
    readonly IReadOnlyList<IPombyConfig> _allPombyConfigs;

    public AssetBundlePomby(PombyConfig config, IReadOnlyList<IPombyConfig> allPombyConfigs)
        => (_config, _allPombyConfigs, basePath) = (config, allPombyConfigs, BASE_PATH);

    public override string BundleName { get => basePath + base.BundleName; set => base.BundleName = value; }

    public override async Task Preload()
    {
        await base.Preload();
        foreach (var id in _allPombyConfigs.Select(c => c.PombyId).Where(id => id != 0).Distinct().ToArray())
        {
            await PreloadDependencies(Name(id));
            await PreloadBundle<PombyController>(Name(id));
        }
    }

    public void GetPomby(int pombyId, Action<PombyController?> callback)
    {
        BundleName = Name(pombyId);
        LoadAsset<PombyController>(
            (view, _) => callback((pombyId == 0 || !_config.EnablePombyThemeLoad ? null : view)
                ?? Templates.Build(POMBY)?.Get<PombyController>()), POMBY);
    }

    static string Name(int id) => id.ToString(CultureInfo.InvariantCulture);
}

public interface IPombyController
{
    /// <summary>"Show", "Hide", or whatever else the mascot can do.</summary>
    void PlayAnimation(string trigger);
}

/// <summary>The top of a mascot's view.</summary>
public abstract class PombyController : Component, IPombyController
{
    public abstract void PlayAnimation(string trigger);
}

/// <summary>Does what its animator knows under the name.</summary>
public class PombyAnimatorController : PombyController
{
    public Animator animator = null!;

    public override void PlayAnimation(string trigger) => animator.Trigger(trigger);
}

/// <summary>Comes in, is there, and goes. Each time it is shown it comes in again.</summary>
public class PombySkeletonController : PombyController
{
    public Animator skeleton = null!;
    public string appearAnim = "Appear", idleAnim = "Idle", hideAnim = "Hide";

    // After its appearance it goes over to idling by itself.
    protected override void OnEnable() => skeleton.Play(appearAnim, 0);

    public override void PlayAnimation(string trigger)
    {
        if (trigger == "Show") skeleton.Play(appearAnim, 0);
        else if (trigger == "Hide") skeleton.Play(hideAnim, 0);
    }
}

/// <summary>The puffin of the pier. It breathes, and looks after whoever passes.</summary>
static class Puffins
{
    const float Width = 300, Height = 400;

    [ViewTemplate("Pomby")]
    static Node Calm() => Build("puffin");

    [ViewTemplate("pomby/1/Pomby")]
    static Node Cheerful() => Build("puffin-cheer");

    static Node Build(string art)
    {
        var root = new Node("Pomby") { SizeDelta = new(Width, Height) };
        var shadow = Kit.Piece(root, "Shadow", static (c, r) =>
        {
            using var dark = Brush.Radial(r.MidX, r.MidY, r.Width / 2, [Hue.Sea950.A(.4f), Hue.Sea950.A(0)]);
            c.Save();
            c.Translate(0, r.MidY);
            c.Scale(1, r.Height / r.Width);
            c.Translate(0, -r.MidY);
            c.DrawCircle(r.MidX, r.MidY, r.Width / 2, dark);
            c.Restore();
        }, 0, "mascot shadow").At(50, Height - 34, Width - 100, 30).Node;
        var body = Kit.Art(root, art, name: "Body").Inside(0, 0, 0, 14).Node;
        // Its feet stay where they are.
        body.Pivot = new(.5f, 0);
        body.Stretch(0, 14, 0, 0);

        var puffin = root.Add<PombySkeletonController>();
        var motion = puffin.skeleton = root.Add<Animator>();
        motion.State(puffin.appearAnim, .6).Scale(body, Ease.OutBack, (0, .2f), (.6, 1)).Fade(root, Ease.OutQuad, (0, 0), (.15, 1))
            .Scale(shadow, Ease.OutQuad, (0, .3f), (.6, 1)).Then(puffin.idleAnim);
        motion.State(puffin.idleAnim, 2.4).Scale(body, new System.Numerics.Vector2(1.012f, .985f), Ease.InOutSine)
            .Turn(body, 1.2f, Ease.InOutSine).Loop(mirrored: true);
        motion.State(puffin.hideAnim, .25).Scale(body, .6f, Ease.InQuad).Fade(root, 0, Ease.InQuad);
        return root;
    }
}

/// <summary>A mascot whose picture a bundle brings.</summary>
public sealed class MascotOfBundle : Component, IFilledByBundle
{
    [ViewTemplate("bundle/Mascot")]
    static Node Build()
    {
        var node = Templates.Build("Pomby")!;
        node.Add<MascotOfBundle>();
        return node;
    }

    public void Fill(BundleLooks looks)
    {
        if (looks.Picture("picture") is { } picture) Node.Find("Body")!.Get<Picture>()!.Sprite = picture;
    }
}

public class PombyInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<AssetBundlePomby>().Lazy();
}
