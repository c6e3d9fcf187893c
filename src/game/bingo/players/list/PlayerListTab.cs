using Orb.Common.Game;
using Orb.Common.Util;
using Orb.Framework.Core.Factories;
using Orb.Game.Kit;

namespace Orb.Bingo.PlayerList.Mobile;

/// <summary>The tab of the side panel with the player himself, everybody else in the room, and the room.</summary>
public class PlayerListTab(Container diContainer) : Factory(diContainer), ISidePanelFeature
{
    public TabType Tab => TabType.PlayerList;

    public IGamePanelTab CreateTab(GamePanelHeaderView header, Node container) => new Content(this, container);

    /// <summary>There as long as it is seen: nobody follows a room's players for a list that is closed.</summary>
    sealed class Content(PlayerListTab tab, Node container) : IGamePanelTab
    {
        public void SetActive(bool enabled)
        {
            container.DestroyChildren();
            if (!enabled) return;
            var (me, players, room) = (Add<ProfileTabView>(ProfileTabView.Template),
                Add<PlayerListController>(PlayerListController.Template), Add<RoomInfoTabView>(RoomInfoTabView.Template));
            me.Node.At(10, 14, 340, 134);
            players.Node.Inside(10, 157, 10, 98);
            room.Node.Dock(.5f, 0, 0, 10, 340, 80);
            me.Follow();
            players.Follow();
            room.Follow();
        }

        TView Add<TView>(string template) where TView : Component => tab.CreateObject<TView>(template, container);
    }
}

public class PlayerListTabInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<PlayerListTab>();
}
