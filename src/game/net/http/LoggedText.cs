using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace Orb.Framework.HttpClient;

/// <summary>Takes the credentials out of what requests and answers leave in the log.</summary>
static partial class LoggedText
{
    const string Mask = "***";

    static readonly JsonSerializerOptions plain = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <summary>Tickets open an answer that holds credentials.</summary>
    static bool IsSecret(string name) => Secrets.IsSecret(name) || name.Contains("ticket", StringComparison.OrdinalIgnoreCase);

    [GeneratedRegex(@"(?<=[?&]|^)([^=&#]+)=([^&#]*)")]
    private static partial Regex QueryValue();

    [GeneratedRegex(@"<(?<name>[\w:.-]*(?:pass|token|secret|credential|ticket|receipt)[\w:.-]*)(?<rest>(?:\s[^>]*)?)(?<!/)>.*?(?:</\k<name>\s*>|$)",
        RegexOptions.IgnoreCase | RegexOptions.Singleline)]
    private static partial Regex SecretElement();

    public static string Address(string address) =>
        address.IndexOf('?') is >= 0 and var at
            ? address[..(at + 1)] + Form(address[(at + 1)..])
            : address;

    static string Form(string text)
        => QueryValue().Replace(text, m => IsSecret(m.Groups[1].Value) ? $"{m.Groups[1]}={Mask}" : m.Value);

    /// <summary>The values as compact JSON.</summary>
    public static string Headers<T>(IEnumerable<KeyValuePair<string, T>>? headers) =>
        headers == null ? "null" : JsonSerializer.Serialize(headers.ToDictionary(h => h.Key, h => Secrets.Hide(h.Key, h.Value)), plain);

    /// <summary>For JSON, XML and forms; other text stays as it is.</summary>
    public static string Body(string text) => text.AsSpan().TrimStart() switch
    {
        ['{' or '[', ..] => Json(text),
        ['<', ..] => SecretElement().Replace(text, $"<${{name}}${{rest}}>{Mask}</${{name}}>"),
        _ when !text.Any(char.IsWhiteSpace) => Form(text),
        _ => text,
    };

    static string Json(string text)
    {
        var bytes = Encoding.UTF8.GetBytes(text);
        var (result, copied, known) = (new StringBuilder(text.Length), 0, 0);
        var reader = new Utf8JsonReader(bytes,
            new JsonReaderOptions { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip });
        try
        {
            while (reader.Read())
            {
                if (reader.TokenType == JsonTokenType.PropertyName && IsSecret(reader.GetString()!))
                {
                    Copy((int)reader.BytesConsumed);
                    reader.Read();
                    reader.Skip();
                    result.Append('"').Append(Mask).Append('"');
                    copied = (int)reader.BytesConsumed;
                }
                known = (int)reader.BytesConsumed;
            }
            Copy(bytes.Length);
        }
        catch (JsonException)
        {
            // What follows can't be told from a secret.
            if (known > copied) Copy(known);
            result.Append('…');
        }
        return result.ToString();

        void Copy(int end)
        {
            result.Append(Encoding.UTF8.GetString(bytes, copied, end - copied));
            copied = end;
        }
    }
}
