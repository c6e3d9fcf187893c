using System.Security.Cryptography;
using System.Text;
using Orb.Common.Facebook;
using static Orb.Common.Client.Features;

namespace Orb.Common.Client;

// Who played last and where, so that the next start needs no questions. The credential is stored encrypted.
public sealed partial class Client
{
    const string User_ = "User", Pass = "Pass", OlderPass = "PassEncrypted", LastUsers = "PP_LAST_LOGGED_IN_USER_IDS",
        Server = "server", Port = "port", LastAway = "LastAway";

    /// <summary>The server that the player has named, or null on the program's own.</summary>
    static string? away;

    public static bool IsAway => away != null;

    /// <summary>
    /// Each server has its own login: he is perhaps somebody else there, and nobody there gets the credential that he has at home.
    /// </summary>
    static string Here(string key) => At(away, key);

    static string At(string? server, string key) => server == null ? key : $"{key} at {server}";

    public static void ChooseLogin(string? server)
    {
        away = server;
        if (server == null) return;
        var last = Preferences.GetText(LastAway, server);
        Preferences.Set(LastAway, server);
        if (last == server) return;
        // Facebook would sign him in as who he was there.
        var facebook = Service<IFacebookManager>();
        if (facebook.PreviouslyAuthorizedWithFacebook) facebook.PreviouslyAuthorizedWithFacebook = false;
        // An unknown server may be the last one with another address, and a guest has no other way back.
        if (Preferences.Has(Here(User_))) return;
        foreach (var key in new[] { User_, Pass }) Preferences.Set(Here(key), Preferences.GetText(At(last, key)));
    }

    /// <summary>Who played here last.</summary>
    public static string SavedName => Preferences.GetText(Here(User_));

    public void SaveUserData()
    {
        SaveRoomInPrefs(Env.GetString("GAME_SERVER", "")!, Rooms.CurrentPort);
        SavePlayer();
    }

    /// <summary>The room stays: a link may have named it, and the sign-in goes on there.</summary>
    public void SavePlayer()
    {
        Preferences.Set(Here(User_), UserName.Name ?? "");
        SaveCredential(Login.PasswordEncrypted);
        Preferences.Save();
    }

    public void SaveRoomInPrefs(string server, int port)
    {
        Preferences.Set(Here(Server), server);
        Preferences.Set(Here(Port), port);
    }

    public void ResetServerData() => SaveRoomInPrefs("", 0);

    /// <summary>The next start asks who is there.</summary>
    public static void ForgetLogin()
    {
        foreach (var key in new[] { User_, Pass, OlderPass, Server, Port }) Preferences.Delete(Here(key));
    }

    /// <summary>The newest first.</summary>
    public void SaveLastLoginId(string id)
    {
        var ids = Preferences.GetText(LastUsers).Split('|').Where(i => i != "" && i != id);
        Preferences.Set(LastUsers, string.Join('|', ids.Prepend(id)));
    }

    public void LoadUserData()
    {
        if (SavedName is not "" and var name) UserName.Name = name;
        if (LoadCredential() is { } credential) Login.PasswordEncrypted = credential;
    }

    static void SaveCredential(string? credential)
    {
        if (string.IsNullOrEmpty(credential)) Preferences.Delete(Here(Pass));
        else Preferences.Set(Here(Pass), Convert.ToBase64String(ProtectedStorage.Protect(Encoding.UTF8.GetBytes(credential))));
    }

    static string? LoadCredential()
    {
        var stored = Preferences.GetText(Here(Pass));
        if (Unprotect(stored) is { } credential) return credential;
        // Older versions stored it as it is.
        if (stored == "") stored = Preferences.GetText(Here(OlderPass));
        if (stored == "") return null;
        Preferences.Delete(Here(OlderPass));
        SaveCredential(stored);
        return stored;
    }

    static string? Unprotect(string stored)
    {
        var content = new byte[stored.Length];
        if (!Convert.TryFromBase64String(stored, content, out var length)
            || !ProtectedStorage.IsProtected(content.AsSpan(0, length))) return null;
        try { return Encoding.UTF8.GetString(ProtectedStorage.Unprotect(content.AsSpan(0, length))); }
        catch (CryptographicException e)
        {
            OrbLog.LogException(e);
            return "";
        }
    }
}
