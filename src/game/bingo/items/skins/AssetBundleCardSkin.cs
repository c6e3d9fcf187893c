using Orb.Bingo.AssetBundles;
using Orb.Bingo.Game.Card;

namespace Orb.Bingo.CardSkin;

public interface IAssetBundleCardSkin
{
    /// <summary>Dresses a card in the skin that the player uses, now or when it has come.</summary>
    void LoadActive(CardView view);

    /// <summary>Shows a skin as a whole card.</summary>
    void LoadSkin(int skinId, Node container);
}

/// <summary>Fetches skins, each once. Where one can't be had, the default skin takes its place.</summary>
public class AssetBundleCardSkin : AssetBundleBase, IAssetBundleCardSkin
{
    const string CARD_SKINS_PATH = "game/cardskins/", CARD_SKIN_PREFIX = "cardskins_", CARDSKINS = "cardskins";

    readonly Dictionary<int, CardSkinView> _skins = [];

    /// <summary>What to do with skins that are on their way.</summary>
    readonly Dictionary<int, List<Action<CardSkinView>>> _delayedActions = [];

    [Inject] readonly ICardSkinsManager _cardSkinsManager = null!;
    [Inject] readonly CardSkinConfig _config = null!;

    public AssetBundleCardSkin()
    {
        basePath = CARD_SKINS_PATH;
        CardSkinTemplates.Offer(id => $"{CARD_SKINS_PATH}{CARD_SKIN_PREFIX}{id}/skin");
    }

    public override string BundleName { get => basePath + base.BundleName; set => base.BundleName = value; }

    int CurrentSkin => _cardSkinsManager.ActiveCardSkin?.Id ?? _config.DefaultCardSkinId;

    public void LoadActive(CardView view)
    {
        var id = CurrentSkin;
        // The player may have chosen another one in the meantime.
        Load(id, skin =>
        {
            if (view.Exists() && id == CurrentSkin) view.SetSkinPrefab(skin);
        });
    }

    public void LoadSkin(int skinId, Node container) =>
        Load(skinId, skin =>
        {
            if (container.Exists()) skin.Node.Clone(container).Get<CardSkinView>()!.GenerateDummyCells();
        });

    void Load(int skinId, Action<CardSkinView> apply)
    {
        if (_skins.TryGetValue(skinId, out var skin))
        {
            apply(skin);
            return;
        }
        if (_delayedActions.TryGetValue(skinId, out var waiting))
        {
            waiting.Add(apply);
            return;
        }
        _delayedActions[skinId] = [apply];
        BundleName = CARD_SKIN_PREFIX + skinId;
        LoadAsset<CardSkinView>((loaded, _) => Arrived(skinId, loaded), "skin");
    }

    void Arrived(int skinId, CardSkinView? skin)
    {
        if (skin is { IsReady: true })
        {
            Keep(skinId, skin);
            return;
        }
        if (skinId == _config.DefaultCardSkinId)
        {
            OrbLog.LogError(LogType.CardSkin, "Default Skin is not available: " + skinId);
            // Cards stay as they are; the next one asks again.
            _delayedActions.Clear();
            return;
        }
        OrbLog.LogWarning(LogType.CardSkin, "Setting default skin for " + skinId);
        Load(_config.DefaultCardSkinId, usual => Keep(skinId, usual));
    }

    void Keep(int skinId, CardSkinView skin)
    {
        _skins[skinId] = skin;
        if (_delayedActions.Remove(skinId, out var waiting))
            foreach (var apply in waiting)
                World.Tell(apply, skin, this);
    }

    public override async Task Preload()
    {
        await PreloadDependencies(CARDSKINS);
        await PreloadBundle<CardSkinView>(CARDSKINS);
        Load(_config.DefaultCardSkinId, _ => { });
    }
}
