using System.Security.Cryptography;
using System.Text;
using static Orb.Common.Client.Features;

namespace Orb.Common.Client;

// Who played last and where, so that the next start needs no questions. The credential is stored encrypted.
public sealed partial class Client
{
    const string User_ = "User", Pass = "Pass", OlderPass = "PassEncrypted", LastUsers = "PP_LAST_LOGGED_IN_USER_IDS",
        Away = "Away", Other = "Other";

    /// <summary>
    /// Whoever plays on other servers in between is himself again on his own, and nobody there gets the credential of his account here.
    /// </summary>
    public static void ChooseLogin(Uri roomList, bool away)
    {
        var server = Preferences.GetText("server");
        // Older versions wrote down the server alone: he may have been away on this machine, too.
        var before = Preferences.GetBool(Away,
            server == "" || ServerTrust.IsLoopback(server) == roomList.IsLoopback ? away : roomList.IsLoopback);
        Preferences.Set(Away, away);
        if (away == before) return;
        foreach (var key in new[] { User_, Pass })
        {
            var mine = Preferences.GetText(key);
            Preferences.Set(key, Preferences.GetText(key + Other));
            Preferences.Set(key + Other, mine);
        }
        Preferences.Delete("server");
        Preferences.Delete("port");
    }

    public void SaveUserData()
    {
        SaveRoomInPrefs(Env.GetString("GAME_SERVER", "")!, Rooms.CurrentPort);
        SavePlayer();
    }

    /// <summary>The room stays: a link may have named it, and the sign-in goes on there.</summary>
    public void SavePlayer()
    {
        Preferences.Set(User_, UserName.Name ?? "");
        SaveCredential(Login.PasswordEncrypted);
        Preferences.Save();
    }

    public void SaveRoomInPrefs(string server, int port)
    {
        Preferences.Set("server", server);
        Preferences.Set("port", port);
    }

    public void ResetServerData() => SaveRoomInPrefs("", 0);

    /// <summary>The newest first.</summary>
    public void SaveLastLoginId(string id)
    {
        var ids = Preferences.GetText(LastUsers).Split('|').Where(i => i != "" && i != id);
        Preferences.Set(LastUsers, string.Join('|', ids.Prepend(id)));
    }

    public void LoadUserData()
    {
        if (Preferences.GetText(User_) is not "" and var name) UserName.Name = name;
        if (LoadCredential() is { } credential) Login.PasswordEncrypted = credential;
    }

    static void SaveCredential(string? credential)
    {
        if (string.IsNullOrEmpty(credential)) Preferences.Delete(Pass);
        else Preferences.Set(Pass, Convert.ToBase64String(ProtectedStorage.Protect(Encoding.UTF8.GetBytes(credential))));
    }

    static string? LoadCredential()
    {
        var stored = Preferences.GetText(Pass);
        if (Unprotect(stored) is { } credential) return credential;
        // Older versions stored it as it is.
        if (stored == "") stored = Preferences.GetText(OlderPass);
        if (stored == "") return null;
        Preferences.Delete(OlderPass);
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
