using Orb.Common.Client.data.list;
using Orb.Framework.Clearable;

namespace Orb.Common.CurrentUser;

/// <summary>The signed-in player as a whole record, which views can listen to.</summary>
public interface ICurrentUserManager : IClearable
{
    /// <summary>The record was set or replaced: whoever listens to it must do so again.</summary>
    event Action? PlayerDataSet;

    BasicPlayer Me { get; }
    void SetMe(BasicPlayer me);

    /// <summary>Below 1 while nobody is signed in. Changes in silence.</summary>
    int Id { get; set; }
    int GameId { get; set; }

    bool IsCurrentPlayer(long id);
    bool IsCurrentPlayer(string? name);

    /// <summary>Whether this is the current player's own record.</summary>
    bool IsCurrentPlayer(BasicPlayer player);

    /// <summary>An empty record takes the player's place.</summary>
    void ResetUserData();

    int GetDaysSinceRegistration();

    /// <summary>The listener stays with the current record.</summary>
    void AddListener(ItemListener listener);
    void RemoveListener(ItemListener listener);

    /// <summary>Called when the player of the current record signs out.</summary>
    void AddResetListener(Action listener);
    void FireOnChange();
}
