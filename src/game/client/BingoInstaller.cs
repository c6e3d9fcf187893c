using Orb.Framework;
using Orb.Framework.Core.ContainerExtension;
using Orb.Framework.Core.Pause;

namespace Orb.Bingo.Common.DI;

/// <summary>The composition root: binds the services that belong to nobody and installs every feature, in a fixed order.</summary>
public sealed class BingoInstaller : Installer
{
    static readonly Dictionary<Feature, bool> features = new()
    { [Feature.Missions] = true, [Feature.RewardedVideo] = true, [Feature.Payments] = true };

    /// <summary>The current container, for code that is not itself injected.</summary>
    public static Container Instance => Container.Root;

    public override void InstallBindings()
    {
        OrbLog.Log(Framework.Core.LogType.Core, "BingoInstaller.InstallBindings() begin");
        FeaturesConfig.Init(features, NonExistentFeatureHandling.Enabled);
        Container.Install<PauseInstaller>();
        Container.Install<ContainerExtensionInstaller>();
        foreach (var type in InstallerOrder.All)
            if (typeof(Installer).IsAssignableFrom(type)) Container.Install((Installer)Container.Create(type));
            else Container.Bind(type);
    }
}
