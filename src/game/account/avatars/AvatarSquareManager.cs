using System.Collections;
using Orb.Bingo.Avatar;
using Orb.Bingo.Client.Logger;
using Orb.Common.CurrentUser;
using Orb.Framework.Core.AssetDownloading;
using SkiaSharp;

namespace Orb.Common.AvatarSquare;

/// <summary>Keeps the small pictures of players.</summary>
public interface IAvatarSquareManager
{
    /// <summary>Few pictures are there so far: lists may ask for theirs at once.</summary>
    bool IsVirgin { get; }
    bool IsCached(string? name);

    /// <summary>Shows a player's picture now and whenever it changes.</summary>
    void ApplyAvatar(AvatarImageSquare image, string name, int avatarVersion);

    /// <summary>A player has another picture now.</summary>
    event Action<BasicPlayer>? AvatarReplaced;

    /// <summary>Fetches the picture of the record's version, wherever it is shown.</summary>
    void ReplaceAvatar(BasicPlayer player);
}

/// <summary>
/// Has room for this many pictures. One gives way to another player's only when nobody shows it any more. Few are fetched at a time, so
/// that a long list doesn't stop everything else.
/// </summary>
public class AvatarSquareManager(IAssetDownloader<Sprite> _loader, Container _container) : IAvatarSquareManager
{
    const int Room = 100, FewPictures = 7, MostDownloads = 2;

    static readonly AvatarSize size = AvatarSize.SQUARE_SMALL_SIZE;

    readonly Dictionary<string, AvatarCell> cells = new(StringComparer.OrdinalIgnoreCase);
    int downloads;

    public event Action<BasicPlayer>? AvatarReplaced;

    public bool IsVirgin => cells.Count < FewPictures;
    public bool IsCached(string? name) => name != null && cells.ContainsKey(name);

    public void ApplyAvatar(AvatarImageSquare image, string name, int avatarVersion)
    {
        var cell = cells.GetValueOrDefault(name);
        var isNew = cell == null;
        if (cell == null && MakeRoom()) cells[name] = cell = new(name) { Version = avatarVersion };
        (image.PlayerName, image.Cell) = (name, cell);
        if (isNew && cell != null) Routines.Run(Download(cell, avatarVersion));
    }

    bool MakeRoom()
    {
        if (cells.Count < Room) return true;
        return cells.Values.FirstOrDefault(c => c.IsFree) is { } idle && cells.Remove(idle.Name);
    }

    public void ReplaceAvatar(BasicPlayer player)
    {
        AvatarReplaced?.Invoke(player);
        // Several records of one player may tell the same.
        if (!cells.TryGetValue(player.Name, out var cell) || cell.Version == player.AvatarVersion) return;
        cell.Version = player.AvatarVersion;
        Routines.Run(Download(cell, player.AvatarVersion));
    }

    IEnumerator Download(AvatarCell cell, int version)
    {
        while (downloads >= MostDownloads) yield return null;
        downloads++;
        var address = _container.Resolve<IAvatarManager>().GetAvatarUrlPath(cell.Name, size, version);
        var download = _loader.Download(address);
        while (!download.IsCompleted) yield return null;
        downloads--;
        // A newer version is on its way, or the room went to somebody else.
        if (cell.Version != version || cells.GetValueOrDefault(cell.Name) != cell) yield break;
        cell.Show(Check(cell.Name, address, download.Result));
    }

    static SKImage? Check(string name, string address, DownloadDataResult<Sprite> result)
    {
        if (result.Data is not { } picture)
            OrbLog.LogWarning(OrbLogType.Avatar, "Failed to download avatar icon {0}, path: {1}, error: {2}", name, address,
                result.ErrorMessage);
        else if (picture.Size != new System.Numerics.Vector2(size.Width, size.Height))
            OrbLog.LogWarning(OrbLogType.Avatar, "Wrong avatar size for {0}, path: {1}, expected: {2}x{3}, downloaded: {4}x{5}", name,
                address, size.Height, size.Width, picture.Size.X, picture.Size.Y);
        else return picture.Render(1);
        return null;
    }
}

public class AvatarSquareInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<AvatarSquareManager>();
}
