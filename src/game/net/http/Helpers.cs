using System.Text;

namespace Orb.Framework.HttpClient;

public static class Helpers
{
    const int LongestLoggedSection = 64;

    /// <summary>Exactly one slash stands between the two.</summary>
    public static Uri Combine(Uri baseUri, string relativePath) => new($"{baseUri.AbsoluteUri.TrimEnd('/')}/{relativePath.TrimStart('/')}");

    public static void AppendDictionaryToLog(StringBuilder builder, IDictionary<string, string?>? dictionary, string header) =>
        Append(builder, header, dictionary?.Select(e => (e.Key, e.Value)) ?? []);

    public static void AppendMFSToLog(StringBuilder builder, List<FormPart>? parameters, string header) =>
        Append(builder, header,
            parameters?.Select(p => (p.Name,
                (string?)(p.Name == "email"
                    ? "***" // the player's address
                    : p.Data.Length <= LongestLoggedSection
                    ? Encoding.UTF8.GetString(p.Data)
                    : $"Section is too long - {p.Data.Length} bytes"))) ?? []);

    static void Append(StringBuilder builder, string header, IEnumerable<(string Name, string? Value)> entries)
    {
        builder.Append(header).Append(" {\n").AppendJoin(",\n", entries.Select(e => $"  {e.Name} : {Secrets.Hide(e.Name, e.Value)}"));
        if (entries.Any()) builder.Append('\n');
        builder.Append("}\n");
    }
}
