using Orb.Framework.Core.Signals.Domain;

namespace Orb.Framework.Users.SigningUpWithEmail;

/// <summary>The server has given the player another credential.</summary>
public class EncryptedPasswordUpdatedSignal : Signal
{
    public long UserId { get; set; }
    public string Username { get; set; } = "";
    public string? EncryptedPassword { get; set; }

    public override void Clear() => (UserId, Username, EncryptedPassword) = (0, "", null);
}
