using Orb.Bingo.AssetBundles;

namespace Orb.Bingo.Lobby;

/// <summary>What an operator puts behind the rows of the room lists: a bundle for each theme.</summary>
public class AssetBundleThemeLobby : AssetBundleBase
{
    const string LOBBY_ROOMLIST_BASE_PATH = "lobby/roomlist/", Row = "frame_roomlist_item_shadow_";

    public override string BundleName { get => basePath + base.BundleName; set => base.BundleName = value; }

    public void LoadBlockHeader(Action<Sprite?> callback, string theme) => Load("header", callback, theme);
    public void LoadRowRoom(Action<Sprite?> callback, string theme) => Load("row", callback, theme);
    public void LoadBlockBottom(Action<Sprite?> callback, string theme) => Load("folding", callback, theme);

    void Load(string part, Action<Sprite?> callback, string theme)
    {
        (basePath, BundleName) = (LOBBY_ROOMLIST_BASE_PATH, theme);
        LoadAsset<Sprite>((sprite, _) => callback(sprite), Row + part);
    }
}
