namespace Orb.Common.NameChecker;

/// <summary>What the player reads when his name won't do, and a free name like it, or "".</summary>
public delegate void NameCheckHandler(bool success, string? errorMsg, string suggestedName);

/// <summary>Asks the operator whether a player may have a name.</summary>
public interface INameChecker
{
    /// <summary>The answer comes once, later.</summary>
    void Check(string name, NameCheckHandler? completed);
}
