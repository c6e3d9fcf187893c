namespace Orb.Bingo.Resource;

public interface IBingoResourceManager
{
    /// <summary>The full path of a view template for this platform and device, or null when there is none of this name.</summary>
    string? GetPrefabPath(string name);
}
