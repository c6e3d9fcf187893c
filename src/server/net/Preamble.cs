using System.Globalization;
using System.Text;

namespace Orb.Server;

/// <summary>
/// The first bytes of a connection that comes through a proxy: "orbgs=", the game server's address and port,
/// blanks and a zero byte.
/// </summary>
static class Preamble
{
    public const int MaxLength = 128;
    static ReadOnlySpan<byte> Start => "orbgs="u8;

    /// <summary>Its length, 0 if there is none, -1 if more bytes are needed to tell.</summary>
    public static int Read(ReadOnlySpan<byte> bytes, out int port)
    {
        port = 0;
        int known = Math.Min(bytes.Length, Start.Length);
        if (!bytes[..known].SequenceEqual(Start[..known])) return 0;
        int end = bytes.IndexOf((byte)0);
        if (end < 0) return bytes.Length < MaxLength ? -1 : throw new IOException("The preamble has no end");
        string address = Encoding.Latin1.GetString(bytes[Start.Length..end]).TrimEnd(' ');
        if (!int.TryParse(address.AsSpan(address.LastIndexOf(':') + 1), NumberStyles.None, CultureInfo.InvariantCulture, out port))
            throw new IOException("The preamble names no port");
        return end + 1;
    }
}
