using Orb.Framework.HttpClient.Signals;

// What the sign-in asks of the web; LoginProxy makes the calls.
namespace Orb.Framework.Login.Rest.Requests;

public class CreateGuestRequest : HttpRequestSignal
{
    /// <summary>May be empty: the server chooses one.</summary>
    public string? Name { get; set; }

    public override void Clear() => Name = null;
}

public class RegisterGuestUserRequest : HttpRequestSignal
{
    public string? Email { get; set; }
    public string? Password { get; set; }
    public bool SubscribedForNewsletter { get; set; }

    public override void Clear() => (Email, Password, SubscribedForNewsletter) = (null, null, false);
}

public class CreateOrbUserRequest : HttpRequestSignal
{
    public string? Username { get; set; }
    public string? Email { get; set; }
    public string? Password { get; set; }
    public bool SubscribedForNewsletter { get; set; }

    public override void Clear()
    {
        Username = null;
        Email = null;
        Password = null;
        SubscribedForNewsletter = false;
    }
}

public class LoginOrbUserRequest : HttpRequestSignal
{
    /// <summary>A name or an e-mail address.</summary>
    public string? Login { get; set; }

    /// <summary>As it was typed, or the credential in its place.</summary>
    public string? Password { get; set; }
    public int GameId { get; set; }
}

/// <summary>Signs in by another company's account.</summary>
public abstract class SsoLoginRequest : HttpRequestSignal
{
    public int GameId { get; set; }
    public abstract string SsoProvider { get; }
}

public class LoginFBUserRequest : SsoLoginRequest
{
    public string? ProviderAccessToken { get; set; }

    /// <summary>The player who ties his account to this one; none for a sign-in.</summary>
    public string? UserId { get; set; }
    public string? FacebookAppId { get; set; }
    public override string SsoProvider => "FacebookConnect";
}

public class LoginAppleRequest : SsoLoginRequest
{
    public string? AuthorizationCode { get; set; }
    public override string SsoProvider => "AppleLogin";
}

/// <summary>For an application inside Facebook's own pages; no call answers it yet.</summary>
public class LoginFacebookRequest : SsoLoginRequest
{
    public string? SignedRequest { get; set; }
    public string? FacebookAppId { get; set; }
    public override string SsoProvider => "FacebookConnect";
}

public class PasswordResetRequest : HttpRequestSignal
{
    public string? Username { get; set; }

    public override void Clear() => Username = null;
}

public class UsernameRecoveryRequest : HttpRequestSignal
{
    public string? Email { get; set; }

    public override void Clear() => Email = null;
}

public class SuggestedRoomRequestSignal : HttpRequestSignal;

public class UserRenameInfoRequest : HttpRequestSignal;
