namespace Orb.Framework.Core.Logger;

/// <summary>Keeps what only the player or the operator may know out of the log.</summary>
public static class Secrets
{
    static readonly string[] marks = ["PASS", "TOKEN", "SECRET", "CREDENTIAL", "API_KEY", "RECEIPT"];

    /// <summary>Whether a setting of this name holds a secret.</summary>
    public static bool IsSecret(string? key) => key != null && marks.Any(m => key.Contains(m, StringComparison.OrdinalIgnoreCase));

    /// <summary>The value as a log line may show it.</summary>
    public static object? Hide(string? key, object? value) => value is null or "" || !IsSecret(key) ? value : "***";
}
