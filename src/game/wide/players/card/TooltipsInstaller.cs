using Orb.Common.Client;

namespace Orb.Bingo.Tooltips;

/// <summary>The cards of players. Only the table of the wide presentation opens them.</summary>
public class TooltipsInstaller : Installer
{
    public override void InstallBindings()
    {
        if (Env.IsWebOrWindows) Container.Bind<IgnoreUserPopupsController>().Lazy();
    }
}
