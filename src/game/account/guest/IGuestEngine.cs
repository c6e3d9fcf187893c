namespace Orb.Common.Guest;

/// <summary>The answer to a sign-in with name and credential.</summary>
public class IngameLoginResultSync : Message, IMessageSync
{
    public bool Success;
    public string? EncryptedPassword, ErrorMsg;

    public override void Clear() => (Success, EncryptedPassword, ErrorMsg) = (false, null, null);
}

/// <summary>Makes guest accounts and signs in with name and credential.</summary>
public interface IGuestEngine
{
    void IngameLogin(string username, string encryptedPassword, bool rememberMe, bool auto, Action<IngameLoginResultSync> callback);
    void PostReloadingActions();
}
