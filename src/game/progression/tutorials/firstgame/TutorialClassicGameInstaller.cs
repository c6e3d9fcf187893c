using Orb.Common.Chat.Command;
using Orb.Common.Client;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Tutorial.ClassicGame;

/// <summary>Large screens have no such game.</summary>
public class NoClassicGame : ITutorialClassicGameManager
{
    public bool CanStartTutorial => false;
    public bool TutorialRunning => false;
    public void StartTutorial() { }
    public void StopTutorial(bool skip) { }
}

public class TutorialClassicGameInstaller : Installer
{
    public override void InstallBindings()
    {
        if (Env.IsWebOrWindows)
        {
            Container.Bind<NoClassicGame>();
            return;
        }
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
