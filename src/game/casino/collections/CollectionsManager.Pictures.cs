using Orb.Bingo.Http;

namespace Orb.Bingo.Collections;

// The pictures of collections and their things, which come from the web.
public partial class CollectionsManager
{
    static readonly Dictionary<CollectionsIconSize, string> _sizesToString = new()
    {
        [CollectionsIconSize.SmallIcon] = "96", [CollectionsIconSize.BigIcon] = "350",
    };

    /// <summary>Small pictures lie in many cells and rows, and don't change while the game runs.</summary>
    readonly Dictionary<string, Task<Sprite?>> _small = [];

    static string Address(string template, int id, CollectionsIconSize size)
        => template.Replace("<id>", $"{id}").Replace("<size>", _sizesToString[size]);

    string ItemAddress(int id, CollectionsIconSize size) => Address(_config.ItemImgURL, id, size).AddHttps();

    public void ApplyItemImage(Picture image, int itemId, CollectionsIconSize size) => Load(image, ItemAddress(itemId, size), size);

    public void ApplyCollectionImage(Picture image, int collectionId, CollectionsIconSize size)
        => Load(image, Address(_config.ImgURL, collectionId, size).Replace("http://", "https://"), size);

    public Task<Sprite?> GetCollectionIcon(int collectionId, CollectionsIconSize size)
        => Download(Address(_config.ImgURL, collectionId, size).AddHttps(), size);

    public Task<Sprite?> GetCollectionItemIcon(int itemId, CollectionsIconSize size)
        => Download(ItemAddress(itemId, size), size);

    async void Load(Picture image, string address, CollectionsIconSize size)
    {
        if (await Download(address, size) is not { } picture || !image.Exists()) return;
        (image.Enabled, image.Sprite, image.Node.Active) = (true, picture, true);
    }

    Task<Sprite?> Download(string address, CollectionsIconSize size)
    {
        if (size != CollectionsIconSize.SmallIcon) return Download(address);
        // What couldn't be loaded is tried again.
        if (!_small.TryGetValue(address, out var picture) || picture is { IsCompletedSuccessfully: true, Result: null } or { IsFaulted: true })
            _small[address] = picture = Download(address);
        return picture;
    }

    async Task<Sprite?> Download(string address)
    {
        var result = await _loader.Download(address);
        if (result.Success) return result.Data;
        OrbLog.Log(LogType.Collections, LogLevel.Info, "Image not loaded: {0}", address);
        return null;
    }
}
