using Orb.Bingo.PlayerList.Status;
using Orb.Common.CurrentUser;

namespace Orb.Common.Client.list;

/// <summary>What a row asks of its table of players.</summary>
public interface IPlayerTable
{
    void ShowPlayerProfile(BasicPlayer player);

    /// <summary>Asks for friendship, takes the request back or ends the friendship.</summary>
    void ToggleBuddy(BasicPlayer player);
    void ToggleIgnore(BasicPlayer player);
    bool IsIgnoring(BasicPlayer player);
    void StartChat(BasicPlayer player);
    bool IsCurrentPlayer(BasicPlayer player);
    IPlayerListStatusManager PlayerListStatusManager { get; }
}

/// <summary>What a table of players asks of its view. A small view leaves out what it has no room for.</summary>
public interface IPlayerTableView
{
    void SetRoomNameAndPlayersNumber(int playerNumber, string roomName) { }

    /// <summary>Marks the column by which the table is sorted.</summary>
    void SetSortBy(string name, bool ascending) { }
    void InitSortButton(string name, Action action) { }
}
