using System.Globalization;
using Orb.Bingo.AssetBundles;
using Orb.Bingo.Room;

namespace Orb.Bingo.Game;

/// <summary>The scenery of the current room. Each theme is a bundle: view templates "game/themes/NUMBER/Background" and so on.</summary>
public class AssetBundleThemeGame(IBingoRoomManager roomManager) : AssetBundleBase
{
    public const string THEME_BASE_PATH = "game/themes/";

    string NewTheme => (roomManager.GetCurrentRoom()?.ThemeId ?? 0).ToString(CultureInfo.InvariantCulture);

    public override string BundleName { get => basePath + base.BundleName; set => base.BundleName = value; }

    public override async Task Preload()
    {
        basePath = THEME_BASE_PATH;
        await base.Preload();
        await PreloadDependencies(NewTheme);
        await PreloadBundle<Node>(NewTheme);
    }

    /// <summary>Gives a view to be copied, or null when the theme has none.</summary>
    public void LoadPrefab(Action<Node?, AssetInfo?> callback, string assetName)
    {
        if (assetName == "") return;
        (basePath, BundleName) = (THEME_BASE_PATH, NewTheme);
        LoadAsset(callback, assetName);
    }
}
