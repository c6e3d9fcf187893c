using Orb.Common.CurrentUser;

namespace Orb.Bingo.PlayerList;

/// <summary>Who is in the present room.</summary>
public interface IPlayerListManager
{
    event Action<int>? PlayersCountChanged;
    int GetPlayersCount();
    BasicPlayer? GetById(long id);
    void Clear();
}
