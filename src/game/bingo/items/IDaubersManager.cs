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

/// <summary>What marks the numbers on the cards.</summary>
public interface IDauber { int Id { get; } }

public interface IDaubersManager
{
    event Action? OnUnlockEvent;
    bool IsLockedByLevel { get; }
    IDauber DefaultActiveDauber { get; }
}
