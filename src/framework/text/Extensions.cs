using System.Buffers.Binary;
using System.Diagnostics.CodeAnalysis;
using System.IO.Compression;
using System.Text;

namespace Orb.Framework.Core.Extensions;

public static class ZipExtension
{
    /// <summary>The runtime writes nothing at all for an empty text.</summary>
    static readonly byte[] emptyFile = [0x1F, 0x8B, 8, 0, 0, 0, 0, 0, 0, 3, 3, 0, 0, 0, 0, 0, 0, 0, 0, 0];

    /// <summary>The text as a whole gzip file.</summary>
    public static async Task<byte[]> Zip(this string text)
    {
        using var input = new MemoryStream(Encoding.UTF8.GetBytes(text));
        using var output = new MemoryStream();
        await using (var gzip = new GZipStream(output, CompressionLevel.Optimal, leaveOpen: true)) await CopyTo(input, gzip);
        return output.Length == 0 ? emptyFile : output.ToArray();
    }

    public static async Task<string> Unzip(this byte[] bytes)
    {
        using var output = new MemoryStream();
        await using (var gzip = new GZipStream(new MemoryStream(bytes), CompressionMode.Decompress)) await CopyTo(gzip, output);
        // The runtime doesn't notice a missing end, but the last bytes tell the length.
        if (bytes.Length < 4 || BinaryPrimitives.ReadUInt32LittleEndian(bytes.AsSpan(^4..)) != output.Length)
            throw new InvalidDataException("The compressed text is cut short.");
        return Encoding.UTF8.GetString(output.GetBuffer(), 0, (int)output.Length);
    }

    public static Task CopyTo(Stream source, Stream destination) => source.CopyToAsync(destination);
}

public static class LanguageExtensions
{
    /// <summary>Two upper-case letters; English for an unknown language.</summary>
    public static string ToTwoLetterCode(this SystemLanguage language)
    {
        if (!Enum.IsDefined(language)) EngineConsole.LogWarning($"unhandled system language value: '{(int)language}'");
        return Device.CodeOf(language).ToUpperInvariant();
    }
}

public static class StringExtensions
{
    public static string? NullIfWhiteSpace(this string? text) => string.IsNullOrWhiteSpace(text) ? null : text;
}

public static class ArrayExtensions
{
    public static bool IsNullOrEmpty([NotNullWhen(false)] this Array? array) => array is not { Length: > 0 };
}
