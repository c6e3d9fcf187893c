using Orb.Common.CurrentUser;

namespace Orb.Bingo.PlayerList;

/// <summary>Who is in the current room. What else is known of these players lies in modules of its own, see <c>attributes</c>.</summary>
public interface IPlayerListManager
{
    /// <summary>A player has come; with the text of his show case.</summary>
    event Action<BasicPlayer, string?>? PlayerAdded;
    event Action<long>? PlayerRemoved;

    /// <summary>The server has told news of several players at once. Everybody is in the list.</summary>
    event Action<IEnumerable<BasicPlayer>>? PlayerListUpdated;

    /// <summary>A player has sat down at a table or left it: player and table.</summary>
    event Action<long, int>? PlayerGameUpdated;
    event Action<int>? PlayersCountChanged;
    event Action? PlayerListCleared;

    int GetPlayersCount();
    BasicPlayer? GetById(long id);
    BasicPlayer? GetByName(string name);

    /// <summary>Follows later changes: copy it before you change the list.</summary>
    IEnumerable<BasicPlayer> GetPlayers();

    /// <summary>In no order that means anything.</summary>
    BasicPlayer GetPlayerByIndex(int i);
    void Clear();
}
