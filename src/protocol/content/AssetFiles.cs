namespace Orb.Content;

public enum AssetKind { View, Picture, Atlas, Sound }

/// <summary>What the files of a bundle are: data, and nothing that runs.</summary>
public static class AssetFiles
{
    /// <summary>A folder with this ending is one set of pictures.</summary>
    public const string AtlasEnding = ".atlas";

    /// <summary>The asset to which a file belongs, by its path without ending; null for a file of no use to the game.</summary>
    public static (string Path, AssetKind Kind)? Asset(string file)
    {
        var kind = Path.GetExtension(file).ToLowerInvariant() switch
        {
            ".json" => AssetKind.View,
            ".png" or ".jpg" or ".webp" => AssetKind.Picture,
            ".ogg" => AssetKind.Sound,
            _ => (AssetKind?)null,
        };
        if (kind == null) return null;
        var folder = file.LastIndexOf('/') is >= 0 and var slash ? file[..slash] : "";
        if (!folder.EndsWith(AtlasEnding, StringComparison.OrdinalIgnoreCase)) return (file[..^Path.GetExtension(file).Length], kind.Value);
        return kind == AssetKind.Picture ? (folder[..^AtlasEnding.Length], AssetKind.Atlas) : null;
    }
}
