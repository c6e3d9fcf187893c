using Orb.Framework.Core.AssetDownloading;
using Orb.Game.Kit;
using SkiaSharp;

namespace Orb.Common.AvatarSquare;

public enum LogType { AvatarSquare = 0 }

/// <summary>An image that shows a player's picture.</summary>
public interface IAvatarImage
{
    string? PlayerName { get; set; }
}

/// <summary>
/// Beside the look that shows a player's picture: keeps it up to date. Until a picture has come, and for who has none, the look makes one
/// up from the name.
/// </summary>
public class AvatarImageSquare : Component, IAvatarImage
{
    [NotCopied] AvatarCell? cell;

    IPlayerFace Face => Node.Get<IPlayerFace>()!;

    public string? PlayerName
    {
        get => Face.Player;
        set
        {
            if (value == Face.Player) return;
            (Cell, Address) = (null, null);
            (Face.Player, Face.Image) = (value ?? "", null);
        }
    }

    /// <summary>Where its own picture comes from, if it is too large for the small ones.</summary>
    internal string? Address { get; set; }

    /// <summary>The player's place among the small pictures; large ones have none.</summary>
    internal AvatarCell? Cell
    {
        get => cell;
        set
        {
            if (cell == value) return;
            cell?.Viewers.Remove(this);
            cell = value;
            cell?.Viewers.Add(this);
            if (cell != null) Show(cell.Picture);
        }
    }

    internal void Show(SKImage? picture) => Face.Image = picture;

    /// <summary>Any picture from the web.</summary>
    public async void LoadSpriteFromURL(string address)
    {
        PlayerName = address;
        var result = await Container.Root.Resolve<IAssetDownloader<Sprite>>().Download(address);
        if (result.Data == null)
            OrbLog.LogWarning(LogType.AvatarSquare, "Failed to download avatar icon. Path = {0}, error: {1}", address, result.ErrorMessage);
        if (!Destroyed && PlayerName == address) Show(result.Data?.Render(1));
    }

    /// <summary>Shows nobody.</summary>
    public void ResetAvatar() => PlayerName = "";

    protected override void OnDestroy() => Cell = null;
}

/// <summary>One of the small pictures, and who shows it.</summary>
sealed class AvatarCell(string name)
{
    public string Name => name;
    public SKImage? Picture { get; private set; }

    /// <summary>The newest version that was asked for.</summary>
    public int Version { get; set; }

    public HashSet<AvatarImageSquare> Viewers { get; } = [];
    public bool IsFree => !Viewers.Any(v => v.Exists());

    public void Show(SKImage? picture)
    {
        Picture = picture;
        // Those that were never seen leave without a word.
        Viewers.RemoveWhere(v => !v.Exists());
        foreach (var viewer in Viewers) viewer.Show(picture);
    }
}
