namespace Orb.Common.AvatarSquare;

/// <summary>In which sizes the operator keeps pictures; the name is part of their addresses.</summary>
public sealed record AvatarSize(string Name, int Index, int Width, int Height)
{
    public static readonly AvatarSize
        FULL_SIZE = new("game_full_size", 0, 78, 98), LARGE_SIZE = new("game_large_size", 1, 65, 82),
        MEDIUM_SIZE = new("game_medium_size", 2, 47, 59),
        SUBMEDIUM_SIZE = new("game_submedium_size", 5, 34, 42), SMALL_SIZE = new("game_small_size", 3, 25, 32),
        NANO_SIZE = new("smallthumb", 4, 20, 20) { IsSquare = false },
        SQUARE_NORMAL_SIZE = new("300", 5, 300, 300), SQUARE_SMALL_SIZE = new("100", 6, 100, 100),
        FACEBOOK_SQUARE_SMALL_SIZE = new("facebook50", 7, 50, 50), SQUARE_BIG_SIZE = new("600", 8, 600, 600);

    public static IReadOnlyList<AvatarSize> Values { get; } =
    [
        FULL_SIZE, LARGE_SIZE, MEDIUM_SIZE, SUBMEDIUM_SIZE, SMALL_SIZE, NANO_SIZE, SQUARE_NORMAL_SIZE, SQUARE_SMALL_SIZE,
        FACEBOOK_SQUARE_SMALL_SIZE, SQUARE_BIG_SIZE
    ];

    /// <summary>Square pictures have an address of their own.</summary>
    public bool IsSquare { get; private init; } = Width == Height;

    /// <summary>Null for an unknown number; the first of those that share one.</summary>
    public static AvatarSize? Get(int index) => Values.FirstOrDefault(s => s.Index == index);

    public override string ToString() => Name;
}
