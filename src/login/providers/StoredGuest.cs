using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Orb.Framework.Login.Domain;

namespace Orb.Framework.Login.Login2.Providers;

/// <summary>This device's guest account, which has no other key than what is stored here, encrypted.</summary>
public class StoredGuest
{
    const string Key = "GuestAccountCredentials";
    static readonly JsonSerializerOptions fields = new() { IncludeFields = true };

    public bool Exists => Preferences.Has(Key);

    /// <summary>Fails when it can't be read.</summary>
    public WebInfo? Load() => JsonSerializer.Deserialize<WebInfo>(
        Encoding.UTF8.GetString(ProtectedStorage.Unprotect(Convert.FromBase64String(Preferences.GetText(Key)))), fields);

    public void Save(WebInfo info)
    {
        Preferences.Set(Key, Convert.ToBase64String(ProtectedStorage.Protect(Encoding.UTF8.GetBytes(JsonSerializer.Serialize(info, fields)))));
        Preferences.Save();
    }

    public void Delete()
    {
        Preferences.Delete(Key);
        Preferences.Save();
    }

    /// <summary>This player has another way in now.</summary>
    public void Forget(long userId) => Change(userId, _ => Delete());

    public void Rename(long userId, string name) => Change(userId, info =>
    {
        info.Username = name;
        Save(info);
    });

    /// <summary>Only if it is this player's; what can't be read stays as it is.</summary>
    void Change(long userId, Action<WebInfo> change)
    {
        if (!Exists) return;
        try
        {
            if (Load() is { } info && info.UserId == userId) change(info);
        }
        catch (Exception e) when (e is JsonException or FormatException or CryptographicException)
        {
            OrbLog.LogError(LoginLogType.General, "The stored guest can't be read: {0}", e.Message);
        }
    }
}
