using Orb.Framework.Core.Url;
using Orb.Game;

namespace Orb.Bingo.Common.DI;

/// <summary>The composition root: installs every feature in its fixed order.</summary>
public sealed class BingoInstaller : Installer
{
    /// <summary>The present container, for code that is not itself injected.</summary>
    public static Container Instance => Container.Root;

    public override void InstallBindings()
    {
        var groups = InstallerOrder.Groups;
        Install(groups[0]);
        Container.Bind<UrlHelper>();
        Install(groups[1]);
        Install(groups[2]);
    }

    void Install(IReadOnlyList<Type> installers)
    {
        foreach (var type in installers) Container.Install((Installer)Container.Create(type));
    }
}
