using System.Globalization;

namespace Orb.Common.Facebook;

static class AppLinkKeys
{
    public const string GiftToken = "giftToken", Port = "port", Machine = "machine", OpenShop = "openShop";
}

/// <summary>What a link into the game asks for; empty where it says nothing.</summary>
public record AppLink(string GiftToken = "", string Machine = "", int Port = 0, string OpenShop = "")
{
    static readonly AppLink nothing = new();

    /// <summary>A friend's link: a gift and the room where he sits, or nothing.</summary>
    public static AppLink ParseShared(string? url)
        => Parse(url, [AppLinkKeys.GiftToken, AppLinkKeys.Port, AppLinkKeys.Machine]) is { GiftToken: not "", Machine: not "", Port: > 0 } link
            ? link
            : nothing;

    /// <summary>A link of an advert.</summary>
    public static AppLink ParseAdvert(string? url) => url?.Split('?') is [_, var query]
        ? Parse(query, [AppLinkKeys.GiftToken, AppLinkKeys.Port, AppLinkKeys.Machine, AppLinkKeys.OpenShop])
        : nothing;

    /// <summary>A port that isn't one spoils the whole link.</summary>
    static AppLink Parse(string? text, string[] keys)
    {
        var values = new Dictionary<string, string>();
        foreach (var pair in (text ?? "").Split('&').Select(p => p.Split('=')))
            if (pair is [var key, var value] && keys.Contains(key))
                values[key] = value;
        var port = 0;
        if (values.TryGetValue(AppLinkKeys.Port, out var number)
            && !int.TryParse(number, NumberStyles.None, CultureInfo.InvariantCulture, out port)) return nothing;
        return new(values.GetValueOrDefault(AppLinkKeys.GiftToken, ""), values.GetValueOrDefault(AppLinkKeys.Machine, ""), port,
            values.GetValueOrDefault(AppLinkKeys.OpenShop, ""));
    }
}
