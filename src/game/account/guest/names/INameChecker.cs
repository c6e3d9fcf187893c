namespace Orb.Common.NameChecker;

/// <summary>What is wrong with the name, in words or as the operator's code, and a free name like it, or "".</summary>
public delegate void NameCheckHandler(bool success, string? errorMsg, string suggestedName);

/// <summary>Asks the operator whether a player may have a name.</summary>
public interface INameChecker
{
    /// <summary>The operator's code for names that can't be.</summary>
    const string InvalidCharacters = "invalidchars";

    /// <summary>There was no answer that says more.</summary>
    const string UnknownError = "Unknown error";

    /// <summary>The answer comes once, later.</summary>
    void Check(string name, NameCheckHandler? completed);

    /// <summary>An answer as players understand it.</summary>
    static string? Explain(string? errorMsg) => errorMsg switch
    {
        InvalidCharacters => Text("LB_NAME_ERROR"),
        UnknownError => Text("LB_ERROR_DEFAULT_TRY_AGAIN_LATER"),
        _ => errorMsg?.Replace(", ", ",").Replace(",", ", "),
    };
}
