using Orb.Common.Client;
using Orb.Framework.UI.Dialog;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Window;

/// <summary>Sets the window system up for the game.</summary>
public class WindowInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<DefaultLoadersFactory>();
        Container.Install<WindowSystemInstaller>();
        Container.Install<DialogInstaller>();
        Container.Resolve<IWindowManager>().SetCanvasConfig(new()
        {
            Depth = 1,
            BlockerConfig = new() { AnimationTime = .2f, Alpha = .5f },
            CanvasScaler = Env.IsWeb ? 1 : 0,
        });
    }
}
