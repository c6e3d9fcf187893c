using Orb.Framework.Core.Signals.Domain;

namespace Orb.Bingo.Login;

/// <summary>The player signs out.</summary>
public class LogoutSignal : Signal;
