using System.Security.Cryptography;
using System.Text;
using static Orb.Common.Client.Features;

namespace Orb.Common.Client;

// Who played last and where, so that the next start needs no questions. The credential is stored encrypted.
public sealed partial class Client
{
    const string User_ = "User", Pass = "Pass", OlderPass = "PassEncrypted", LastUsers = "PP_LAST_LOGGED_IN_USER_IDS",
        Server = "server", Port = "port", AddressOf = "AddressOf ";

    /// <summary>The server that the player has named, or null on the program's own.</summary>
    public static string? Away { get; private set; }

    /// <summary>Each server has a login of its own: he is perhaps somebody else there, and no server learns another's credential.</summary>
    static string Here(string key) => At(Away, key);

    static string At(string? server, string key) => server == null ? key : $"{key} at {server}";

    /// <param name="roomList">Null on the program's own server.</param>
    public static void ChooseLogin(Uri? roomList)
    {
        Away = roomList?.Authority;
        if (roomList == null || !ServerTrust.IsLocal(roomList.Host)) return;
        // A friend's server may come back with another address, and a guest has no other way to his account. By its key it is the same.
        var known = AddressOf + ServerTrust.Local!.GetPublicKeyString();
        var former = Preferences.GetText(known, Away!);
        Preferences.Set(known, Away!);
        if (former == Away || Preferences.Has(Here(User_))) return;
        foreach (var key in new[] { User_, Pass })
        {
            Preferences.Set(Here(key), Preferences.GetText(At(former, key)));
            Preferences.Delete(At(former, key));
        }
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
