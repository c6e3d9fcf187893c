using Orb.Framework.Core.Network;
using Orb.Framework.Core.Signals.Domain;
using Orb.Framework.Login.Login2.Providers;

namespace Orb.Framework.Login2
{
    /// <summary>Measures real time, which goes on while the game is paused.</summary>
    public class Timer
    {
        double start;

        public float CurrentTime => (float)Clock.RealNow;
        public float ElapsedTime => (float)(Clock.RealNow - start);
        public void Reset() => start = Clock.RealNow;
    }
}

// How a sign-in goes on, for analytics.
namespace Orb.Framework.Login2.Events
{
    public abstract class BaseLoginSignal : Signal;

    /// <summary>A step has ended.</summary>
    public abstract class LoginStepSignal : BaseLoginSignal
    {
        public bool Success { get; set; }

        /// <summary>In seconds.</summary>
        public float Duration { get; set; }
        public string? Error { get; set; }

        public override void Clear() => (Success, Duration, Error) = (false, 0, null);
        public override string ToString()
            => $"{base.ToString()} {nameof(Success)}: {Success}, {nameof(Duration)}: {Duration}, {nameof(Error)}: {Error}";
    }

    public class InitializationStateEntryEventSignal : BaseLoginSignal;

    public class CheckForStoredLoginCredentialsStateEntryEventSignal : BaseLoginSignal;

    public class WaitForSignInWebStateEventSignalEntry : BaseLoginSignal;

    public class LoginBeginEventSignal : BaseLoginSignal
    {
        public LoginMethod LoginMethod { get; set; }

        public override void Clear() => LoginMethod = LoginMethod.Undefined;
    }

    public class SignedInWebEventSignal : BaseLoginSignal;

    public class QueryPlatformConfigStateEntryEventSignal : BaseLoginSignal;

    public class QueryPlatformConfigStateExitEventSignal : LoginStepSignal;

    public class QuerySuggestedRoomStateEntryEventSignal : BaseLoginSignal;

    public class QuerySuggestedRoomStateExitEventSignal : LoginStepSignal;

    public class ConnectToGameServerStateEntryEventSignal : BaseLoginSignal;

    public class ConnectToGameServerStateExitEventSignal : LoginStepSignal;

    public class QueryParamsStateEntryEventSignal : BaseLoginSignal;

    public class QueryParamsStateExitEventSignal : LoginStepSignal;

    public class LoginGameServerRequestEventSignal : BaseLoginSignal;

    public class LoginGameServerResponseEventSignal : LoginStepSignal
    {
        public string? ErrorInfo => Error;
    }

    public class GameServerLoadedRequestEventSignal : BaseLoginSignal;

    public class GameServerLoadedResponseEventSignal : LoginStepSignal;
}

namespace Orb.Framework.Login.Login2.Signals
{
    public class AccountCreatedSignal : Signal
    {
        public LoginMethod RegistrationMethod { get; set; }
        public long UserId { get; set; }
        public string? Username { get; set; }

        public override void Clear() => (RegistrationMethod, UserId, Username) = (LoginMethod.Undefined, 0, null);
    }

    /// <summary>The player wants the lost connection back.</summary>
    public class FastReconnectSignal : Signal;

    public class StartFastReconnectToServerSignal : Signal;

    /// <summary>The sign-in has failed, or the session has ended. It starts over only when it is told to.</summary>
    public class LostConnectionToServerSignal : Signal
    {
        public DisconnectReason DisconnectReason { get; set; }
        public LoginFailedReason? LoginFailedReason { get; set; }

        public override void Clear() => (DisconnectReason, LoginFailedReason) = (DisconnectReason.Regular, null);
    }
}
