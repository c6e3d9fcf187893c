using System.Text;

namespace Orb.Engine;

/// <summary>Where the application keeps its files. Set it once at the start, before anything reads or writes.</summary>
public static class DataFolder
{
    static string path =
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
            "Orb Bingo");

    public static string Location { get => path; set => path = Path.GetFullPath(value); }

    /// <summary>The full path of a file or folder in it.</summary>
    public static string Of(params string[] names) => Path.Combine([path, .. names]);

    /// <summary>Writes beside the old file and then takes its place, so that a crash leaves the one or the other whole.</summary>
    public static void Write(string file, ReadOnlySpan<byte> content, bool ownerOnly = false)
    {
        ProtectedStorage.Store(before: file);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        var beside = $"{file}.{Environment.ProcessId}-{Environment.CurrentManagedThreadId}.new";
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (ownerOnly && !OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        try
        {
            using (var stream = new FileStream(beside, options))
            {
                stream.Write(content);
                stream.Flush(flushToDisk: true);
            }
            Replace(file, beside);
        }
        catch
        {
            File.Delete(beside);
            throw;
        }
    }

    /// <summary>What a player copies back from a backup may be write-protected.</summary>
    public static void AllowWriting(string file)
    {
        try
        {
            if (new FileInfo(file) is { Exists: true, IsReadOnly: true } own) own.IsReadOnly = false;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { } // whoever needs it will say so
    }

    /// <summary>Windows deletes nothing that is write-protected.</summary>
    public static void Delete(string file)
    {
        AllowWriting(file);
        File.Delete(file);
    }

    /// <summary>Windows lets nobody replace a file while somebody reads it: a virus scanner, a backup, this program itself.</summary>
    static void Replace(string file, string by)
    {
        AllowWriting(file);
        for (var tries = OperatingSystem.IsWindows() ? 20 : 0; ; tries--)
            try
            {
                File.Move(by, file, overwrite: true);
                return;
            }
            catch (Exception e) when (tries > 0 && e is IOException or UnauthorizedAccessException) { Thread.Sleep(25); }
    }

    /// <summary>Where the last good version of a small but precious file stays.</summary>
    public static string Former(string file) => file + ".former";

    /// <summary>The file is whole: it serves when a later one is damaged.</summary>
    public static void KeepFormer(string file)
    {
        AllowWriting(Former(file));
        File.Copy(file, Former(file), overwrite: true);
    }

    public static void Write(string file, string text) => Write(file, Encoding.UTF8.GetBytes(text));
}
