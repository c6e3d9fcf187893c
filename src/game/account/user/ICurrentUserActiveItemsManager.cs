namespace Orb.Bingo.CurrentUser.ActiveItems;

/// <summary>The items that the player uses, by their type.</summary>
public interface ICurrentUserActiveItemsManager
{
    /// <summary>Type of the item, and the item.</summary>
    event Action<int, long>? ActiveItemUpdatedEvent;
    IReadOnlyDictionary<int, long>? ActiveItems { get; }
    int CommonAvatarFrameTypeId { get; }
}
