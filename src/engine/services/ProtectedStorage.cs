using System.Security.Cryptography;

namespace Orb.Engine;

/// <summary>
/// Encrypts what nobody else may read, with a random key of this user. The key lies in a file that only its owner can
/// open; Windows binds it to the signed-in user besides.
/// </summary>
public static class ProtectedStorage
{
    const int NonceSize = 12, TagSize = 16, KeySize = 32, SumSize = 8;
    static readonly Lock gate = new();
    static ReadOnlySpan<byte> Mark => "OPS1"u8;
    static byte[]? key;
    static string? keyFile;
    static bool stored;

    public static byte[] Protect(ReadOnlySpan<byte> content)
    {
        var result = new byte[Mark.Length + NonceSize + TagSize + content.Length];
        Mark.CopyTo(result);
        var nonce = result.AsSpan(Mark.Length, NonceSize);
        RandomNumberGenerator.Fill(nonce);
        using var cipher = new AesGcm(Key(), TagSize);
        cipher.Encrypt(nonce, content, result.AsSpan(Mark.Length + NonceSize + TagSize), result.AsSpan(Mark.Length + NonceSize, TagSize),
            Mark);
        return result;
    }

    public static bool IsProtected(ReadOnlySpan<byte> content) => content.StartsWith(Mark);

    /// <summary>Fails with a <see cref="CryptographicException"/> when the content was changed or isn't this user's.</summary>
    public static byte[] Unprotect(ReadOnlySpan<byte> content)
    {
        if (!IsProtected(content) || content.Length < Mark.Length + NonceSize + TagSize)
            throw new CryptographicException("This content is not protected.");
        var body = content[(Mark.Length + NonceSize + TagSize)..];
        var result = new byte[body.Length];
        using var cipher = new AesGcm(KnownKey() ?? throw new CryptographicException("The key can't be opened."), TagSize);
        cipher.Decrypt(content.Slice(Mark.Length, NonceSize), body, content.Slice(Mark.Length + NonceSize, TagSize), result, Mark);
        return result;
    }

    /// <summary>Null when there is none, or Windows can't open it this time.</summary>
    static byte[]? KnownKey()
    {
        lock (gate)
        {
            var file = DataFolder.Of("storage.key");
            if (key != null && keyFile == file) return key;
            byte[][] found = [Read(file), Read(DataFolder.Former(file))];
            // Older versions stored the key alone.
            var content = found.FirstOrDefault(IsWhole) ?? found.FirstOrDefault(f => f.Length == KeySize);
            return content == null ? null : Use(content[..KeySize], file, IsWhole(found[0]));
        }
    }

    /// <summary>
    /// A new one, if need be, for new content alone: what can't be opened now may open at the next start, and a guest has no other way
    /// back to his account.
    /// </summary>
    static byte[] Key()
    {
        lock (gate) return KnownKey() ?? Use(RandomNumberGenerator.GetBytes(KeySize), DataFolder.Of("storage.key"), isStored: false);
    }

    static byte[] Use(byte[] found, string file, bool isStored)
    {
        (key, keyFile, stored) = (found, file, isStored);
        // On a full disk the key serves for this run, and is stored before anything that needs it.
        try { Store(); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { World.Report(e, "protected storage"); }
        return found;
    }

    /// <summary>A damaged key would open nothing, and so lose all that it has protected.</summary>
    static bool IsWhole(byte[] content)
        => content.Length == KeySize + SumSize && content.AsSpan(KeySize).SequenceEqual(Sum(content[..KeySize]));

    static ReadOnlySpan<byte> Sum(byte[] key) => SHA256.HashData(key).AsSpan(0, SumSize);

    /// <summary>Sees to it that what is written now can be read at the next start. Fails when there is no room.</summary>
    internal static void Store(string? before = null)
    {
        lock (gate)
        {
            if (stored || key == null || keyFile == null || before == keyFile) return;
            byte[] content = [.. key, .. Sum(key)];
            if (OperatingSystem.IsWindows())
                content = ProtectedData.Protect(content, null, DataProtectionScope.CurrentUser);
            DataFolder.Write(keyFile, content, ownerOnly: true);
            DataFolder.KeepFormer(keyFile);
            stored = true;
        }
    }

    /// <summary>Empty when there is none, or another user or machine made it.</summary>
    static byte[] Read(string file)
    {
        if (!File.Exists(file)) return [];
        var content = File.ReadAllBytes(file);
        if (!OperatingSystem.IsWindows()) return content;
        try { return ProtectedData.Unprotect(content, null, DataProtectionScope.CurrentUser); }
        catch (CryptographicException) { return []; }
    }
}
