using Orb.Framework.Configs.Configs;

namespace Orb.Bingo.Casino;

/// <summary>By which all of them are found.</summary>
public interface ICasinoGameConfig
{
    int GameId { get; }
    int SubTypeId { get; }
    bool Enabled { get; }
    int UnlockLevel { get; }
    bool IsSupportedByPlatform { get; }
}

/// <summary>What the server sets for one side game or slot machine.</summary>
public abstract class CasinoGameConfig : Config, ICasinoGameConfig
{
    public abstract int GameId { get; }

    /// <summary>The slot machine; 0 for all other games.</summary>
    public virtual int SubTypeId => 0;
    public abstract bool Enabled { get; set; }

    /// <summary>From 2 on, the level with which it opens.</summary>
    public abstract int UnlockLevel { get; set; }
    public abstract bool IsSupportedByPlatform { get; set; }

    /// <summary>The highest bet can be doubled.</summary>
    public abstract bool EnableDoubleMaxBetCasinoGame { get; set; }
}
