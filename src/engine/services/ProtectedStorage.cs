using System.Runtime.InteropServices;
using System.Runtime.Versioning;
using System.Security.Cryptography;

namespace Orb.Engine;

/// <summary>
/// Encrypts what nobody else may read, with a random key of this user. The key lies in a file that only its owner can
/// open; Windows binds it to the signed-in user besides.
/// </summary>
public static class ProtectedStorage
{
    const int NonceSize = 12, TagSize = 16;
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
        using var cipher = new AesGcm(Key(), TagSize);
        cipher.Decrypt(content.Slice(Mark.Length, NonceSize), body, content.Slice(Mark.Length + NonceSize, TagSize), result, Mark);
        return result;
    }

    static byte[] Key()
    {
        lock (gate)
        {
            var file = DataFolder.Of("storage.key");
            if (key == null || keyFile != file)
            {
                var content = File.Exists(file) ? File.ReadAllBytes(file) : [];
                if (content.Length > 0 && OperatingSystem.IsWindows()) content = WindowsUser.Unprotect(content);
                stored = content.Length == 32;
                (key, keyFile) = (stored ? content : RandomNumberGenerator.GetBytes(32), file);
            }
            if (stored) return key;
            // On a full disk the key serves for this run, and is stored as soon as there is room.
            try
            {
                DataFolder.Write(file, OperatingSystem.IsWindows() ? WindowsUser.Protect(key) : key, ownerOnly: true);
                stored = true;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException) { World.Report(e, "protected storage"); }
            return key;
        }
    }

    /// <summary>The system's own protection bound to the signed-in user.</summary>
    [SupportedOSPlatform("windows")]
    static unsafe class WindowsUser
    {
        [StructLayout(LayoutKind.Sequential)]
        struct Blob
        {
            public int Size;
            public byte* Data;
        }

        [DllImport("crypt32", SetLastError = true)]
        static extern int CryptProtectData(Blob* content, char* name, Blob* salt, void* reserved, void* prompt, int flags, Blob* result);
        [DllImport("crypt32", SetLastError = true)]
        static extern int CryptUnprotectData(Blob* content, char** name, Blob* salt, void* reserved, void* prompt, int flags, Blob* result);
        [DllImport("kernel32")]
        static extern void* LocalFree(void* memory);

        const int NoPrompt = 1;

        public static byte[] Protect(byte[] content)
            => Call(content, protect: true) ?? throw new CryptographicException(Marshal.GetLastPInvokeError());

        /// <summary>Empty when another user or machine made it.</summary>
        public static byte[] Unprotect(byte[] content) => Call(content, protect: false) ?? [];

        static byte[]? Call(byte[] content, bool protect)
        {
            fixed (byte* data = content)
            {
                Blob from = new() { Size = content.Length, Data = data }, to = default;
                var done = protect
                    ? CryptProtectData(&from, null, null, null, null, NoPrompt, &to)
                    : CryptUnprotectData(&from, null, null, null, null, NoPrompt, &to);
                if (done == 0) return null;
                try { return new ReadOnlySpan<byte>(to.Data, to.Size).ToArray(); }
                finally { LocalFree(to.Data); }
            }
        }
    }
}
