using Orb.Framework.Clearable;

namespace Orb.Bingo.Winners;

/// <summary>What the player has won since he signed in.</summary>
public interface ISessionWinningsManager : IDisposable, IClearable
{
    event Action<long>? CurrentUserWonCoinsChanged;
    long CurrentUserWonCoins { get; }
}

public interface IWinnersManager : IDisposable, IClearable
{
    string GetPrizeName(BingoPrizeType type);
}
