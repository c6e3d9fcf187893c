using Orb.Common.Client.content.dialogs.energy.inventory.data;
using Orb.Framework.Clearable;
using Orb.Framework.Configs.Configs;

namespace Orb.Bingo.Daubers;

public class DaubersConfig : Config
{
    [Config(Name = "ENABLE_DAUBERS")]
    public bool Enable { get; set; }

    [Config(Name = "DAUBERS_UNLOCK_LEVEL")]
    public int UnlockLevel { get; set; } = 1;

    [Config(Name = "DEFAULT_ACTIVE_GAME_ITEM_ID_BINGO_DAUBER")]
    public int DefaultDauberId { get; set; } = 11;
}

public enum DauberSize { None = -1, Small = 0, Medium = 1, Big = 2 }

/// <summary>What marks the numbers on the cards.</summary>
public interface IDauber
{
    int Id { get; }
    string Name { get; }
    bool IsAvailable { get; }
    IGameItemExt? DauberGameItem { get; }
    int EventId { get; }
}

public interface IDaubersManager : IClearable
{
    /// <summary>From which, which may be null, to which.</summary>
    event Action<IDauber?, IDauber>? OnActiveDauberChanged;
    event Action? OnUnlockEvent;
    event Action? ShowDaubersEvent;

    IReadOnlyList<IDauber> Daubers { get; }
    IDauber? ActiveDauber { get; }
    IDauber? DefaultActiveDauber { get; }
    bool IsLockedByLevel { get; }

    /// <summary>Asks the server to make it the active one.</summary>
    void SetActiveDauber(int dauberId);
    IDauber? GetDauber(long dauberId);

    /// <summary>Shows it in this place, perhaps a moment later.</summary>
    void SetDauberImage(int id, Node image, DauberSize size);
}
