namespace Orb.Framework.DeepLinks;

/// <summary>What a link says: its parameters, in their order.</summary>
public static class DeepLinkParameters
{
    /// <summary>Parts without a name or a value are passed over. Of a name that comes twice, the first counts.</summary>
    public static Dictionary<string, string> Read(string address)
    {
        var found = new Dictionary<string, string>();
        var query = address.IndexOf('?');
        if (query < 0) return found;
        foreach (var part in Uri.UnescapeDataString(address[(query + 1)..]).Split('&', '?'))
            if (part.IndexOf('=') is > 0 and var at && at < part.Length - 1) found.TryAdd(part[..at], part[(at + 1)..]);
        return found;
    }

    /// <summary>For the log: codes that sign somebody in stay out of it.</summary>
    public static object? Shown(string name, string value)
        => name.Contains("authorizationCode", StringComparison.Ordinal) ? "***" : Secrets.Hide(name, value);
}
