using Orb.Common.Client.gui.ugui;
using Orb.Game.Kit;
using Pier = Orb.Game.Kit.View;

namespace Orb.Bingo.Lobby;

public class ScreenLobbyBaseView : RectTransformPanel
{
    public Node panelRoomlistContainer = null!;

    /// <summary>A background stands, with this id.</summary>
    public event Action<int>? BackgroundUpdated;
    protected void OnBackgroundUpdated(int id) => BackgroundUpdated?.Invoke(id);

    public Node PanelRoomListContainer => panelRoomlistContainer;

    [ViewTemplate("bingolobby_interface")]
    static Node Build()
    {
        var node = new Node("Lobby").Stretch();
        var view = node.Add<ScreenLobbyBaseView>();
        Kit.Scenery(node, Pier.Lobby);
        Kit.Lights(node, 66, 26, false);
        Kit.Shade(node, 600);
        view.panelRoomlistContainer = Kit.Group(node, "Rooms").Inside(top: 56, bottom: 126);
        return node;
    }
}
