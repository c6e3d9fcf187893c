using System.Net;
using System.Text;

namespace Orb.Framework.Core.Logger.Strategies.Loggly;

public interface ILogEvent
{
    CommonLogType CommonType { get; }
    string CustomType { get; }
    string Message { get; }
    IReadOnlyDictionary<string, string> ExtraData { get; }
}

public record LogEvent(CommonLogType CommonType, string CustomType, string Message, IReadOnlyDictionary<string, string> ExtraData)
    : ILogEvent;

public static class LogEventExtensions
{
    const string TruncatedPostfix = "...";
    static readonly byte[] TruncatedPostfixRawData = Encoding.UTF8.GetBytes(WebUtility.UrlEncode(TruncatedPostfix));

    /// <summary>The fields in the order in which they are sent.</summary>
    public static IEnumerable<KeyValuePair<string, string>> ToWwwForm(this ILogEvent e) =>
        [new("level", e.CommonType.ToString()), new("type", e.CustomType), .. e.ExtraData, new("message", e.Message)];

    /// <summary>The encoded form, cut to a number of bytes.</summary>
    public static byte[] ToUrlEncodedContent(this ILogEvent e, int sizeLimit)
    {
        var content = Encoding.UTF8.GetBytes(string.Join('&',
            e.ToWwwForm().Select(f => WebUtility.UrlEncode(f.Key) + "=" + WebUtility.UrlEncode(f.Value))));
        if (content.Length <= sizeLimit) return content;
        Array.Resize(ref content, sizeLimit);
        if (TruncatedPostfixRawData.Length * 10 < sizeLimit)
            TruncatedPostfixRawData.CopyTo(content, sizeLimit - TruncatedPostfixRawData.Length);
        return content;
    }
}
