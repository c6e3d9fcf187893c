namespace Orb.Common.Smiles;

public enum LogType { Smiles = 0 }

/// <summary>One of the game's own little pictures for the chat. In a text it is written as its number in angle brackets.</summary>
public class SmileData(int id, string? mnemonic)
{
    public int Id => id;

    /// <summary>What players may type for it.</summary>
    public string? Mnemonic => mnemonic;

    /// <summary>Null until it is loaded.</summary>
    public Sprite? Icon { get; protected set; }

    /// <summary>Once one category for members lists it, it is theirs everywhere.</summary>
    public bool VIPsOnly { get; set; }
    public string ChatTag => $"<{id}>";

    public virtual Task LoadSmile(AssetBundleSmiles loader)
    {
        Icon = loader.SmileSprites.GetValueOrDefault(id);
        return Task.CompletedTask;
    }
}

/// <summary>A smile that moves.</summary>
public class AnimatedSmile(int id, string? mnemonic) : SmileData(id, mnemonic)
{
    /// <summary>To be copied; null until it is loaded.</summary>
    public AnimatedSmileView? Prefab { get; private set; }
    public string AnimatedSmileName => Id.ToString();

    public override Task LoadSmile(AssetBundleSmiles loader) => loader.LoadAnimatedSmilePrefab((view, _) =>
    {
        if (view == null) return;
        (Prefab, Icon) = (view, view.image.Sprite);
    }, this);
}
