using Orb.Bingo.Client.Logger;
using CoreLog = Orb.Framework.Core.LogType;

namespace Orb.Common.Client.gui.ugui;

public abstract class AbstractMultiImage : Picture
{
    public abstract void SetSpriteName(string? name);
    public abstract void SetSpriteIndex(int id);
    public abstract bool HasSpriteName(string? spriteName);
}

/// <summary>Shows one of several sprites, by name or by number.</summary>
public class MultiImage : AbstractMultiImage
{
    public Sprite?[]? sprites;

    /// <summary>Takes the size of each sprite that it shows.</summary>
    public bool FitToSize { get; set; }

    /// <summary>An unknown name changes nothing, an empty one clears the picture.</summary>
    public override void SetSpriteName(string? name)
    {
        if (sprites == null) OrbLog.LogError(CoreLog.Core, "MultiImage#SetSpriteName - sprites = null!!!");
        else if (string.IsNullOrEmpty(name)) Show(null);
        else if (Named(name) is { } sprite) Show(sprite);
    }

    public void SetSpriteWithPartialName(string? partialName, string? defaultSprite = null)
        => Show(GetSpriteWithPartialName(partialName, defaultSprite));

    /// <summary>The default counts only when no part of a name is given.</summary>
    public Sprite? GetSpriteWithPartialName(string? partialName, string? defaultSprite = null)
    {
        if (sprites == null) OrbLog.LogError(CoreLog.Core, "MultiImage#GetSpriteName - sprites = null!!!");
        return string.IsNullOrEmpty(partialName)
            ? Named(defaultSprite)
            : sprites?.FirstOrDefault(s => s?.Name.Contains(partialName, StringComparison.Ordinal) == true);
    }

    public override void SetSpriteIndex(int id) => Show(GetSpriteIndex(id));
    public Sprite? GetSpriteIndex(int id) => sprites?.ElementAtOrDefault(id);

    /// <summary>Exchanges a sprite of the list; what is shown stays.</summary>
    public void UpdateSprite(Sprite? sprite, int index)
    {
        if (index >= 0 && index < sprites?.Length) sprites[index] = sprite;
    }

    public override bool HasSpriteName(string? spriteName) => Named(spriteName) != null;
    public string[] GetSpritesNames() => [.. GetSprites().Select(s => s?.Name ?? "null")];
    public Sprite?[] GetSprites() => [.. sprites ?? []];
    public void Dispose() => sprites = null;

    protected override void OnDestroy()
    {
        Dispose();
        base.OnDestroy();
    }

    Sprite? Named(string? name) => sprites?.FirstOrDefault(s => s != null && s.Name == name);

    void Show(Sprite? sprite)
    {
        Sprite = sprite;
        if (FitToSize) SetNativeSize();
    }
}

/// <summary>Puts one sprite on all pictures that are its direct children.</summary>
public class MultiImageGroup : Component
{
    public Sprite?[]? _sprites;

    public Sprite? CurrentSprite { get; set; }

    public void SetSprite(Sprite? sprite)
    {
        CurrentSprite = sprite;
        foreach (var image in GetImages()) image.Sprite = sprite;
    }

    public void SetSpriteByIndex(int index)
    {
        if (index >= 0 && index < _sprites?.Length) SetSprite(_sprites[index]);
        else OrbLog.LogError(OrbLogType.Utils, "Cant set current sprite by index: {0} {1}", index, Node.Name);
    }

    public Picture[] GetImages() => [.. Node.Children.Where(c => c.Active).Select(c => c.Get<Picture>()).OfType<Picture>()];
    public Sprite?[]? GetSprites() => _sprites;
    public string[]? GetSpritesNames() => _sprites?.Select(s => s?.Name ?? "null").ToArray();
}
