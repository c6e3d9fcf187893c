namespace Orb.Engine;

/// <summary>A small picture that stands in a line of text like a letter.</summary>
public sealed class TextSprite(string name, Func<Sprite?> read)
{
    Sprite? sprite;
    int codePoint;

    public TextSprite(Sprite sprite) : this(sprite.Name, () => sprite) { }

    public string Name { get; } = name;

    /// <summary>Read when a text first shows it.</summary>
    public Sprite? Sprite => sprite ??= read();

    /// <summary>The character that it is shown for; 0 for none.</summary>
    public int CodePoint
    {
        get => codePoint;
        set
        {
            codePoint = value;
            TextSprites.Change();
        }
    }

    /// <summary>The height, as a part of the type size.</summary>
    public float Height { get; init; } = 1.25f;
    internal float Width => Sprite is { Size: { Y: > 0 } size } ? Height * size.X / size.Y : Height;
}

/// <summary>Pictures for texts, found by name, number or character, also in the sets that it falls back on.</summary>
public sealed class TextSprites
{
    static int changes;
    readonly List<TextSprite> sprites = [];
    readonly List<TextSprites> fallbacks = [];
    readonly Dictionary<string, TextSprite> names = new(StringComparer.Ordinal);
    readonly Dictionary<int, TextSprite> characters = [];
    int read = -1;

    /// <summary>The set of all texts.</summary>
    public static TextSprites Default { get; } = new();
    public IReadOnlyList<TextSprite> Sprites => sprites;
    public IReadOnlyList<TextSprites> Fallbacks => fallbacks;

    public TextSprite Add(TextSprite sprite)
    {
        sprites.Add(sprite);
        Change();
        return sprite;
    }
    public void FallBackOn(TextSprites other)
    {
        if (other == this || fallbacks.Contains(other)) return;
        fallbacks.Add(other);
        Change();
    }
    public void Clear()
    {
        sprites.Clear();
        fallbacks.Clear();
        Change();
    }

    public TextSprite? At(int index) => index >= 0 && index < sprites.Count ? sprites[index] : null;
    public TextSprite? Find(string name)
    {
        Read();
        return names.GetValueOrDefault(name);
    }
    public TextSprite? For(int codePoint)
    {
        Read();
        return characters.GetValueOrDefault(codePoint);
    }

    internal static void Change() => changes++;

    void Read()
    {
        if (read == changes) return;
        read = changes;
        names.Clear();
        characters.Clear();
        Collect(this, []);
    }

    void Collect(TextSprites set, HashSet<TextSprites> seen)
    {
        if (!seen.Add(set)) return;
        foreach (var sprite in set.sprites)
        {
            names.TryAdd(sprite.Name, sprite);
            if (sprite.CodePoint != 0) characters.TryAdd(sprite.CodePoint, sprite);
        }
        foreach (var other in set.fallbacks) Collect(other, seen);
    }
}
