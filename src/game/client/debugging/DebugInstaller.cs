using Orb.Bingo.Game.CardPanel;
using Orb.Common.Chat;
using Orb.Common.Client;

namespace Orb.Bingo.Debugging;

/// <summary>What the panel of debug options needs besides the game itself.</summary>
sealed class DebugInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<ChatCommandSetStops>().Lazy();
        Container.BindInert<ICardsPanelManager>();
    }
}
