using Orb.Bingo.Resource;
using Orb.Framework.Core.Factories;

namespace Orb.Bingo.RoomList.Mobile;

public interface IRoomListFactoryMobile
{
    RoomListRowView CreateRoomListRowView();
    RoomListHeaderView CreateRoomListHeaderView();
}

public class RoomListFactoryMobile(Container container, IBingoResourceManager resources) : Factory(container), IRoomListFactoryMobile
{
    public RoomListRowView CreateRoomListRowView() => Create<RoomListRowView>("Window/RoomlistRow");
    public RoomListHeaderView CreateRoomListHeaderView() => Create<RoomListHeaderView>("Window/RoomlistHeader");

    /// <summary>Without a parent: the list hangs it where it belongs.</summary>
    T Create<T>(string template) where T : Component
    {
        var node = Templates.Build(resources.GetPrefabPath(template)!)!;
        DiContainer.InjectTree(node);
        return node.Get<T>()!;
    }
}
