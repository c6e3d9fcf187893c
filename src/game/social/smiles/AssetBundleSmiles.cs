using Orb.Bingo.AssetBundles;
using Orb.Common.Client;

namespace Orb.Common.Smiles;

/// <summary>All smiles that there are, with their pictures and what players may type for them.</summary>
public class AssetBundleSmiles : AssetBundleBase
{
    const string BASE_PATH = "smilies/", Pictures = "spriteasset", Moving = "animated";
    const float TextHeight = 1.45f;

    /// <summary>Texts keep the sets that they know also when the game starts over.</summary>
    static readonly Dictionary<string, TextSprites> textSprites = [];

    readonly OrderedDictionary<int, SmileData> smiles = [];
    readonly Dictionary<int, string> bundles = [];
    List<(string Mnemonic, string ChatTag)> mnemonics = [];
    string bundleName = "";

    public Dictionary<int, Sprite> SmileSprites { get; } = [];

    public override string BundleName { get => BASE_PATH + bundleName; set => bundleName = value; }

    static IEnumerable<string> Bundles => new[] { "SMILE_BUNDLES_BASE", "SMILE_BUNDLES_EVENT" }
        .SelectMany(key => Env.GetString(key, "")!.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries));

    /// <summary>Reads the list of smiles. What is already known keeps its picture.</summary>
    public void AddSmiles()
    {
        foreach (var token in Env.GetString("RES_SMILES", "")!.Split(',', StringSplitOptions.RemoveEmptyEntries))
        {
            var cut = token.IndexOf('§');
            if (!int.TryParse(token.AsSpan(cut + 1, token.Length - cut - 2 + (token.Length == cut + 1 ? 1 : 0)), out var id)) continue;
            var mnemonic = cut > 0 ? token[..cut] : null;
            var animated = token[^1] == 'g';
            if (smiles.TryGetValue(id, out var known) && known is AnimatedSmile == animated && known.Mnemonic == mnemonic) continue;
            var smile = smiles[id] = animated ? new AnimatedSmile(id, mnemonic) : new SmileData(id, mnemonic);
            if (SmileSprites.ContainsKey(id)) smile.LoadSmile(this).ReportFailure();
        }
    }

    public override async Task Preload()
    {
        foreach (var bundle in Bundles)
        {
            await PreloadDependencies(bundle);
            await PreloadBundle<SpriteAtlas>(bundle);
        }
    }

    public async Task LoadSmileys()
    {
        foreach (var bundle in Bundles)
        {
            BundleName = bundle;
            var loaded = new TaskCompletionSource<SpriteAtlas?>();
            LoadAsset<SpriteAtlas>((atlas, _) => loaded.TrySetResult(atlas), Pictures);
            if (await loaded.Task is { } sprites) Take(bundle, sprites);
        }
        foreach (var smile in smiles.Values.ToArray())
            if (smile.Icon == null)
                await smile.LoadSmile(this);
        mnemonics = [.. smiles.Values.Where(s => s.Mnemonic != null).SelectMany(s => Spellings(s.Mnemonic!).Select(m => (m, s.ChatTag)))];
    }

    /// <summary>Many type a nose between the eyes and the mouth.</summary>
    static string[] Spellings(string mnemonic)
        => mnemonic is [':' or ';', var mouth and not '-'] ? [mnemonic, $"{mnemonic[0]}-{mouth}"] : [mnemonic];

    void Take(string bundle, SpriteAtlas sprites)
    {
        foreach (var name in sprites.Names)
        {
            if (!int.TryParse(name, out var id)) continue;
            if (!bundle.Contains(Moving) && sprites.Find(name) is { } sprite) SmileSprites[id] = sprite;
            bundles[id] = bundle;
        }
        if (!textSprites.TryGetValue(bundle, out var set))
        {
            textSprites[bundle] = set = new TextSprites();
            // Those that move leave a gap, over which their view lies.
            foreach (var name in sprites.Names)
                set.Add(new TextSprite(name, () => bundle.Contains(Moving) ? null : sprites.Find(name)) { Height = TextHeight });
            SmilesTextMeshProUtility.FillSpriteListUnicodeByName(set);
        }
        TextSprites.Default.FallBackOn(set);
    }

    /// <summary>The view that plays a smile, to be copied.</summary>
    public async Task LoadAnimatedSmilePrefab(Action<AnimatedSmileView?, AssetInfo?> callback, AnimatedSmile smile)
    {
        if (!bundles.TryGetValue(smile.Id, out var bundle)) return;
        BundleName = bundle;
        var loaded = new TaskCompletionSource();
        LoadAsset<AnimatedSmileView>((view, info) =>
        {
            callback(view, info);
            loaded.TrySetResult();
        }, smile.AnimatedSmileName);
        await loaded.Task;
    }

    /// <summary>By its number, with or without brackets. One without a picture doesn't count.</summary>
    public SmileData? GetSmile(string text) => int.TryParse(text.AsSpan().Trim("<>"), out var id) ? GetSmile(id) : null;
    public SmileData? GetSmile(int id) => smiles.TryGetValue(id, out var smile) && smile.Icon != null ? smile : null;

    /// <summary>Puts smiles in place of what was typed for them. Others lose those that are for members.</summary>
    public string ReplaceMnemonic(string src, bool isSVip)
    {
        foreach (var (mnemonic, tag) in mnemonics)
            src = src.Replace(mnemonic.ToLowerInvariant(), tag).Replace(mnemonic.ToUpperInvariant(), tag);
        if (!isSVip)
            foreach (var smile in smiles.Values)
                if (smile.VIPsOnly)
                    src = src.Replace(smile.ChatTag, "");
        return src;
    }
}
