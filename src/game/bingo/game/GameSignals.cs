using Orb.Framework.Core.Signals.Domain;

namespace Orb.Common.Game;

/// <summary>The client has entered a state, perhaps the one in which it was.</summary>
public class StateChangeSignal : Signal
{
    public int StateId { get; set; }
}

/// <summary>The game has loaded for the first time since the start.</summary>
public class GameLoadedSignal : Signal;
