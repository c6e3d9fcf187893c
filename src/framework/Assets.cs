namespace Orb.Game;

/// <summary>Finds the files that come with the game, wherever it is installed.</summary>
public static class Assets
{
    static readonly string root = Path.Combine(AppContext.BaseDirectory, "assets");

    public static string Find(params ReadOnlySpan<string> parts)
    {
        var path = root;
        foreach (var p in parts) path = Path.Combine(path, p);
        return path;
    }
}
