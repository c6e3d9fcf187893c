using System.Diagnostics;

namespace Orb.Engine;

public interface IClipboard
{
    string Text { get; set; }
}

/// <summary>The clipboard: the system's with a window, a private one without.</summary>
public static class Clipboard
{
    public static IClipboard Backend { get; set; } = new Private();
    public static string Text { get => Backend.Text; set => Backend.Text = value ?? ""; }

    sealed class Private : IClipboard
    {
        public string Text { get; set; } = "";
    }
}

public interface IFilePicker
{
    /// <summary>
    /// Lets the player choose a file of some endings ("png", "jpg"). The callback runs on the main thread; it gets null when none was
    /// chosen, and an empty name when the system can't show its files.
    /// </summary>
    void Open(string kind, IReadOnlyList<string> endings, Action<string?> done);
}

/// <summary>Chooses a file; without a window nothing is chosen.</summary>
public static class FilePicker
{
    public static IFilePicker Backend { get; set; } = new Nobody();
    public static void Open(string kind, IReadOnlyList<string> endings, Action<string?> done) => Backend.Open(kind, endings, done);

    sealed class Nobody : IFilePicker
    {
        public void Open(string kind, IReadOnlyList<string> endings, Action<string?> done) => MainThread.Post(() => done(null));
    }
}

/// <summary>Hands addresses to the system's browser or mail program, whoever sent them.</summary>
public static class AddressOpener
{
    /// <summary>Receives every address that passed the check.</summary>
    public static Action<Uri> Launch { get; set; } = static address
        => Process.Start(new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true })?.Dispose();

    /// <summary>False for anything but a web or mail address: the system would start any file or program that a text names.</summary>
    public static bool Open(string? address)
    {
        if (!Uri.TryCreate(address?.Trim(), UriKind.Absolute, out var uri)
            || uri.Scheme is not ("http" or "https" or "mailto")) return false;
        try
        {
            Launch(uri);
            return true;
        }
        catch (Exception e)
        {
            // Its message has the whole address, which may hold the key of a sign-in.
            World.Report(new InvalidOperationException($"Nothing opens {uri.Scheme} addresses here ({e.GetType().Name})"), null);
            return false;
        }
    }
}
