using System.Globalization;
using Orb.Bingo.AssetBundles;
using Orb.Common.Client;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Bingo.BoardGame;

/// <summary>Pictures and ways of the current event. What nobody has is null; all may come on a later frame.</summary>
public class BoardGameResourceManager(AssetBundleBoardGame _assetBundleBoardGame)
{
    const string EventSpriteNameLobby = "btn_event_lobby", EventSpriteNameHeader = "btn_event_header";

    public void GetEventSprite(Action<Sprite?> callback, bool inHeader)
        => _assetBundleBoardGame.LoadAsset(inHeader ? EventSpriteNameHeader : EventSpriteNameLobby, callback);
    public void LoadLayoutMap(string? name, Action<BoardGameLayoutMap?> callback)
        => _assetBundleBoardGame.LoadAsset(name, callback);
    public void LoadMapBackground(string? name, Action<Sprite?> callback)
        => _assetBundleBoardGame.LoadAsset(name, callback);
    public void GetRewardSprite(string? name, Action<Sprite?> callback)
        => _assetBundleBoardGame.LoadAsset(name, callback);
}

/// <summary>
/// Looks into the bundle of the event's design, and then into what all designs share, which comes with the program.
/// </summary>
public class AssetBundleBoardGame : AssetBundleBase
{
    const string BasePath = "board_game/", COMMON_ASSETS_FOLDER = "commonboardgameassets", Languages = "common";

    readonly BoardGameConfig _boardGameConfig;

    static AssetBundleBoardGame() => BuiltInBundles.Add(BasePath + COMMON_ASSETS_FOLDER, new SpriteAtlas("board",
    [
        new Sprite("beach", 1334, 750, Boardwalk.Beach),
        Icon("btn_event_lobby", "dice"), Icon("btn_event_header", "dice"),
        Icon("prize_coins", "chest"), Icon("prize_vouchers", "ticket"), Icon("prize_stamps", "stamp"),
        Icon("prize_spins", "wheel"),
    ]));

    public AssetBundleBoardGame(BoardGameConfig boardGameConfig)
        => (_boardGameConfig, basePath) = (boardGameConfig, BasePath);

    static Sprite Icon(string name, string icon) => new(name, 64, 64, c => c.Icon(icon, 32, 32, 64));
    static string Platform => Env.IsWeb ? "web" : "mobile";

    public override string BundleName => basePath + _boardGameConfig.BundleId.ToString(CultureInfo.InvariantCulture);

    public override async Task Preload()
    {
        if (!_boardGameConfig.EnableBoardGame) return;
        await base.Preload();
        await PreloadDependencies(BundleName);
        await LoadBundle<Node>(null, BundleName);
        await LoadBundle<SpriteAtlas>(null, BundleName);
        await LoadBundle<SpriteAtlas>(null, basePath + COMMON_ASSETS_FOLDER);
    }

    public void LoadAsset<T>(string? assetName, Action<T?> callback) where T : class
        => base.LoadAsset<T>((asset, _) => callback(asset), assetName ?? "");

    protected override List<BundleInfo> GetPossibleBundlesNames(string bundleName)
        => [new(Full(Platform, bundleName)), new(Full(DEFAULT_PLATFORM, bundleName))];

    protected override List<AssetInfo> GetPossibleAssetsNames(string assetName) =>
    [
        new(Full(Platform, BundleName), assetName), new(Full(DEFAULT_PLATFORM, BundleName), assetName),
        new(Full(DEFAULT_PLATFORM, basePath + COMMON_ASSETS_FOLDER), assetName),
    ];

    static string Full(string platform, string bundle) => $"{Languages}/{platform}/{bundle}";
}
