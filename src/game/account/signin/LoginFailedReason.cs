using System.Reflection;

namespace Orb.Framework.Login.Domain
{
    /// <summary>Why the web refused a sign-in.</summary>
    public enum WebLoginFailedReason { None = -1, LoginFailedAccessTokenExpired = 1010, LoginFailedWebIsUnreachable = 1011 }
}

namespace Orb.Framework.Login
{
    /// <summary>Why a sign-in failed, on the game server or on the web, as a number and in words for the log.</summary>
    public class LoginFailedReason
    {
        public const string LoginFailedReasonPrefix = "LOGIN_FAILED_";

        static readonly FieldInfo[] reasons =
        [
            .. typeof(Protocol).GetFields().Where(f => f.IsLiteral && f.Name.StartsWith(LoginFailedReasonPrefix, StringComparison.Ordinal))
        ];

        public LoginFailedReason(int code)
            => (Code, Message) = (code, reasons.FirstOrDefault(r => (int)r.GetRawConstantValue()! == code)?.Name);

        public LoginFailedReason(Domain.WebLoginFailedReason reason) => (Code, Message) = ((int)reason, reason.ToString());

        public int Code { get; }

        /// <summary>Null for an unknown number.</summary>
        public string? Message { get; }
    }
}
