using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using Orb.Common.CurrentUser;
using Orb.Framework.Facebook;

namespace Orb.Common.Facebook;

/// <summary>A player with what Facebook knows of him.</summary>
public class FacebookPlayer(int id, string name, ICurrentUserManager? currentUserManager)
    : BasicPlayer(id, name, currentUserManager)
{
    const string PLAYER_PREFS_EXCLUDE_IDS_KEY = "PLAYER_PREFS_EXCLUDE_IDS_KEY";

    public string? FacebookName { get; set; }
    public string? FacebookID { get; set; }

    /// <summary>Nobody is invited twice: notes when it was.</summary>
    public static void SaveAlreadyInvitedUserToPlayerPrefs(string facebookId)
    {
        OrbLog.Log(LogType.Facebook, "Saving already invited user {0} to player prefs", facebookId);
        var stored = Preferences.GetText(PLAYER_PREFS_EXCLUDE_IDS_KEY, "{}");
        OrbLog.Log(LogType.Facebook, "player prefs without ids: {0}", stored);
        var invited = Read(stored) as JsonObject ?? [];
        invited[facebookId] = DateTimeOffset.UtcNow.ToUnixTimeMilliseconds().ToString(CultureInfo.InvariantCulture);
        Preferences.Set(PLAYER_PREFS_EXCLUDE_IDS_KEY, invited.ToJsonString());
        Preferences.Save();
    }

    static JsonNode? Read(string stored)
    {
        try { return JsonNode.Parse(stored); }
        catch (JsonException) { return null; }
    }
}

/// <summary>The player who is signed in there.</summary>
public class FacebookCurrentPlayer : FacebookPlayer
{
    const int LongestFirstName = 10;

    readonly IFacebookSdk _sdk;

    public FacebookCurrentPlayer(IFacebookSdk sdk) : base(-1, "", null)
    {
        _sdk = sdk;
        (FacebookID, FacebookToken) = (sdk.Session?.UserId, sdk.Session?.Token);
        Permissions = [.. sdk.Session?.Permissions ?? []];
    }

    public string? FacebookToken { get; }
    public IReadOnlyList<string> Permissions { get; }

    public bool IsLoggedIn
    {
        get
        {
            if (!_sdk.IsLoggedIn) OrbLog.Log(LogType.Facebook, "Not logged in as Facebook user");
            return _sdk.IsLoggedIn;
        }
    }

    public bool IsPermissionGranted(string permission)
        => (_sdk.IsInitialized || _sdk.IsLoggedIn) && Permissions.Contains(permission);

    /// <summary>The first name; to a long one the next initial is added.</summary>
    public void SetFacebookName(IReadOnlyDictionary<string, object> result)
    {
        var words = (result.GetValueOrDefault("name")?.ToString() ?? "").Split(' ');
        FacebookName = words is [{ Length: > LongestFirstName } first, { Length: > 0 } next, ..]
            ? first + next[0]
            : words[0];
    }
}
