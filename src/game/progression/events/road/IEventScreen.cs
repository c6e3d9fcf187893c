using Orb.Bingo.Game;

namespace Orb.Common.GlobalEvent;

/// <summary>The screen of the event that all players take part in.</summary>
public interface IEventScreen : IScreenBase
{
    /// <summary>There is an event, and the player takes part in it.</summary>
    bool CanShow { get; }
    void ShowRankDialog();
}
