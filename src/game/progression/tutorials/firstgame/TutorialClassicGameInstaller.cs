using Orb.Common.Chat.Command;
using Orb.Common.Client;
using Orb.Framework.WindowSystem;
using Flags = Orb.Bingo.Membership.Membership;

namespace Orb.Bingo.Tutorial.ClassicGame;

/// <summary>The wide presentations have no such game.</summary>
public class TutorialClassicGameInstaller : Installer
{
    public override void InstallBindings()
    {
        if (Env.IsWebOrWindows) return;
        Container.Bind<TutorialClassicGameManager>().Lazy();
        Container.Bind<AssetBundleTutorialTheme>().Lazy();
        Container.Bind<PombyFactory>().Lazy();
        Container.Bind<WindowTutorialClassicGameFactory>().Lazy();
        Container.BindWindow<WindowTutorialClassicGameController>("Mobile/Tutorials/GameCore/TutorialRoom");
        Container.BindWindow<WindowTutorialClassicGameCompletedController>("Mobile/Tutorials/GameCore/TutorialCompletedDialog");
    }
}

/// <summary>For the staff: the first game again.</summary>
public class ChatCommandStartTutorial(Lazy<ITutorialClassicGameManager> _tutorial)
    : ChatCommand(["startTutorial", "st"], ["/startTutorial"], "Start a tutorial.", Flags.Admin)
{
    protected override void Run(string[] words) => _tutorial.Value.StartTutorial();
}

public class TutorialChatCommandInstaller : Installer
{
    public override void InstallBindings()
    {
        if (!Env.IsWebOrWindows) Container.Bind<ChatCommandStartTutorial>().Lazy();
    }
}
