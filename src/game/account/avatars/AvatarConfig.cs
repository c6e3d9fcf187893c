using Orb.Bingo.Http;
using Orb.Common.AvatarSquare;
using Orb.Framework.Configs.Configs;
using Orb.Framework.PlatformNetClient;

namespace Orb.Framework.Avatars;

/// <summary>Where players' pictures are: addresses with places for size and name.</summary>
public class AvatarConfig : Config
{
    [Config(Name = "SQUARE_PHOTO_URL")] public string AvatarUrl { get; set; } = "";
    [Config(Name = "VIP_FOTOS_PATH")] public string VipFotosUrl { get; set; } = "";
    [Config(Name = "ORBALT_PLATFORM")] public string OrbaltPlatform { get; set; } = "";
}

public class AvatarAddresses(AvatarConfig _avatarConfig, HttpConfig _httpConfig, IPlatformNetClient _client)
{
    /// <summary>The address of a player's picture, without a version; empty when there can't be one.</summary>
    public string Of(string? name, AvatarSize size)
    {
        var template = size.IsSquare ? _avatarConfig.AvatarUrl : _avatarConfig.VipFotosUrl;
        if (string.IsNullOrEmpty(name)) return "";
        if (string.IsNullOrEmpty(template))
        {
            OrbLog.LogError(LogType.Avatars, "AvatarManager: Wasn't able to get SQUARE_PHOTO_URL param! Can't load avatar, aborting...");
            return "";
        }
        // A name from outside must not lead to another place.
        var address = template.Replace("<orbalt_platform>", _avatarConfig.OrbaltPlatform).Replace("<size>", size.Name)
            .Replace("<name>", Uri.EscapeDataString(name.ToLowerInvariant()));
        if (address.StartsWith('/')) address = _client.ServerUrl + address;
        else if (!address.StartsWith("http://", StringComparison.Ordinal) && !address.StartsWith("https://", StringComparison.Ordinal))
            address = $"{_httpConfig.MobileBaseUrl}/{address}";
        return address.AddHttps();
    }
}

public enum LogType { Avatars = 0 }
