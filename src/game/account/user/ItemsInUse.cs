using Orb.Common.Client;

namespace Orb.Bingo.PlayerList;

/// <summary>Which dauber, avatar frame and card skin each player uses.</summary>
public abstract class ItemsInUse<TMessage>(IMessageSubscriber messageSubscriber)
    : PlayerAttribute<TMessage, Dictionary<int, long>>(messageSubscriber) where TMessage : IMessageSync
{
    public int DauberTypeId => 2;
    public int CommonAvatarFrameTypeId => 5;
    public int BingoCardSkinId => 8;

    protected long ItemOf(int userId, int typeId) => Of(userId)?.GetValueOrDefault(typeId, -1) ?? -1;

    /// <summary>Types that the server doesn't mention keep their items.</summary>
    protected void Take(int userId, IReadOnlyList<long> items)
    {
        if (!Knows(userId, out var inUse)) Store(userId, inUse = []);
        foreach (var item in items)
        {
            if (Env.GetCollections().GetItemType((int)item) is not (> 0 and var type)
                || inUse.GetValueOrDefault(type, -1) == item) continue;
            inUse[type] = item;
            OnItem(userId, type, item);
        }
    }

    protected abstract void OnItem(int userId, int type, long item);
}
