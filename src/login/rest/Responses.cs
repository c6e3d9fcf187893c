using Orb.Framework.HttpClient.Signals;
using Orb.Framework.HttpClient.Rest;
using Orb.Framework.Login.Rest.Domain;

namespace Orb.Framework.Login.Rest.Domain
{
    /// <summary>How a sign-in over the web ended.</summary>
    public class LoginOrbData
    {
        public bool Result;
        public string? AccessToken, EncryptedPassword, UserName, ErrorMsg;
        public long UserId;

        /// <summary>This very sign-in has made the account.</summary>
        public bool IsRegisteredOnRuntime;
    }
}

namespace Orb.Framework.Login.Rest.Response
{
    public class CreateGuestUserResponse : HttpResponseSignal
    {
        public string? UserName { get; set; }
        public long UserId { get; set; }
        public string? EncryptedPassword { get; set; }
        public string? AccessToken { get; set; }
    }

    public class RegisterGuestUserResponse : HttpResponseSignal
    {
        public string? EncryptedPassword { get; set; }

        public override void Clear()
        {
            base.Clear();
            EncryptedPassword = null;
        }
    }

    public class LoginResponse : HttpResponseSignal
    {
        public LoginOrbData LoginOrbData { get; set; } = new();
    }

    public class PasswordResetResponse : HttpResponseSignal;

    public class UsernameRecoveryResponse : HttpResponseSignal
    {
        public ErrorMessage? ErrorMessage { get; set; }
    }

    public class SuggestedRoomResponseSignal : HttpResponseSignal
    {
        public int? Port { get; set; }

        public override void Clear()
        {
            base.Clear();
            Port = null;
        }
    }
}

namespace Orb.Framework.Rest.Response
{
    public class CreateOrbUserResponse : HttpResponseSignal
    {
        public string? AccessToken { get; set; }
        public string? EncryptedPassword { get; set; }

        public override void Clear()
        {
            base.Clear();
            AccessToken = EncryptedPassword = null;
        }
    }
}
