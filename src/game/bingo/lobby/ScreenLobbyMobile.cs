using Orb.Common.Client.content;
using Orb.Game.Kit;
using Pier = Orb.Game.Kit.View;

namespace Orb.Bingo.Lobby;

public class ScreenLobbyMobile : ScreenLobbyBase
{
    protected override ScreenLobbyBaseView CreateView(ContentPane contentPane)
    {
        var node = new Node("Lobby").Stretch();
        Kit.Scenery(node, Pier.Lobby);
        return node.Add<ScreenLobbyBaseView>();
    }

    /// <summary>This background needs no download.</summary>
    public override Task WaitUntilBackgroundSet(int timeout) => Task.CompletedTask;
}
