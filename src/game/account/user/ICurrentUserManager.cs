using Orb.Framework.Clearable;

namespace Orb.Common.CurrentUser;

/// <summary>The signed-in player as a whole record, which views can listen to.</summary>
public interface ICurrentUserManager : IClearable
{
    /// <summary>The record was set or replaced: whoever listens to it must do so anew.</summary>
    event Action? PlayerDataSet;

    BasicPlayer Me { get; }
    void SetMe(BasicPlayer me);

    /// <summary>Below 1 while nobody is signed in.</summary>
    int Id { get; set; }
    int GameId { get; set; }
    bool IsCurrentPlayer(long id);

    int GetDaysSinceRegistration();
    void FireOnChange();
}
