namespace Orb.Server;

static class Files
{
    /// <summary>What a player copies back from a backup may be write-protected. The folder may hold files of his own, too.</summary>
    public static void MakeWritable(string folder, params string[] names)
    {
        if (!Directory.Exists(folder)) return;
        foreach (var file in names.SelectMany(new DirectoryInfo(folder).EnumerateFiles))
            try
            {
                if (file.IsReadOnly) file.IsReadOnly = false;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException) { } // whoever needs it will say so
    }

    /// <summary>Written beside and then renamed: whoever reads it sees the old text or the new one.</summary>
    public static void Write(string file, string text)
    {
        if (File.Exists(file) && File.ReadAllText(file) == text) return;
        File.WriteAllText(file + ".new", text);
        Patiently(() => File.Move(file + ".new", file, true));
    }

    /// <summary>
    /// Moves or deletes files. Windows lets nobody do so while somebody reads them, and virus scanners look at each one that is new.
    /// </summary>
    public static void Patiently(Action change)
    {
        for (int tries = OperatingSystem.IsWindows() ? 20 : 0; ; tries--)
            try
            {
                change();
                return;
            }
            catch (Exception e) when (tries > 0 && e is IOException or UnauthorizedAccessException) { Thread.Sleep(25); }
    }
}
