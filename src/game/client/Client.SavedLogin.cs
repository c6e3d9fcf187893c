using System.Security.Cryptography;
using System.Text;
using Orb.Common.Facebook;
using static Orb.Common.Client.Features;

namespace Orb.Common.Client;

// Who played last and where, so that the next start needs no questions. The credential is stored encrypted.
public sealed partial class Client
{
    const string User_ = "User", Pass = "Pass", OlderPass = "PassEncrypted", Server = "server", Port = "port",
        LastUsers = "PP_LAST_LOGGED_IN_USER_IDS", Away = "Away", Apart = "LoginsApart";

    /// <summary>The player is on another server than the program's own, and perhaps somebody else there.</summary>
    public static bool IsAway { get; private set; }

    /// <summary>
    /// Whoever plays on other servers in between is himself again on the program's own, and nobody there gets the credential of his account
    /// here.
    /// </summary>
    static string Here(string key) => IsAway ? key + Away : key;

    /// <summary>The older login was Facebook's, whoever has signed in since.</summary>
    static bool wasFacebook;

    public static void ChooseLogin(Uri roomList, bool away)
    {
        IsAway = away;
        if (Preferences.GetBool(Apart)) return;
        wasFacebook = Service<IFacebookManager>().PreviouslyAuthorizedWithFacebook;
        // Older versions kept one login for all servers. Until somebody has signed in, it counts wherever it may belong.
        var server = Preferences.GetText(Server);
        var abroad = server != "" && !ServerTrust.IsLoopback(server);
        var isHomesAlone = away && !roomList.IsLoopback && server != "" && !abroad;
        var pass = Preferences.GetText(Pass) is not "" and var newer ? newer : Preferences.GetText(OlderPass);
        Preferences.Set(User_ + Away, isHomesAlone ? "" : Preferences.GetText(User_));
        Preferences.Set(Pass + Away, isHomesAlone ? "" : pass);
        if (abroad) Preferences.Delete(Server);
    }

    void PartLogins()
    {
        if (Preferences.GetBool(Apart)) return;
        // The older login has just opened an account here, and would open none elsewhere. Facebook brings a new credential for it.
        if (!IsAway && (Login.PasswordEncrypted == LoadCredential()
            || UserName.Name == SavedName && wasFacebook))
            foreach (var key in new[] { User_, Pass }) Preferences.Delete(key + Away);
        Preferences.Set(Apart, true);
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
        PartLogins();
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
