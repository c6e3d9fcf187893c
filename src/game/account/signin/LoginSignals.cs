using Orb.Framework.Core.Signals.Domain;

namespace Orb.Bingo.Login;

/// <summary>How a player signs in or registers.</summary>
public enum LoginTypeEnum { None = 0, Guest = 1, Orbalt = 2, Facebook = 3, Apple = 4 }

/// <summary>The player signs out.</summary>
public class LogoutSignal : Signal;

/// <summary>The server has answered a sign-in by name: the loading goes on.</summary>
public class LoginLoadingStartSignal : Signal;

/// <summary>The game has loaded for the first time since the program started.</summary>
public class LoginLoadingEndSignal : Signal
{
    /// <summary>It is the first time ever for this player.</summary>
    public bool FirstTime { get; set; }

    public override void Clear() => FirstTime = false;
}

public class RegistrationStartedSignal : Signal
{
    public LoginTypeEnum LoginType { get; set; }

    public override void Clear() => LoginType = LoginTypeEnum.None;
}

public class RegistrationFinishedSignal : Signal
{
    public string UserName { get; set; } = "";
    public LoginTypeEnum LoginType { get; set; }

    public override void Clear() => (UserName, LoginType) = ("", LoginTypeEnum.None);
}
