using System.Diagnostics;

namespace Orb.Framework.NativeSharePlugin;

public interface IShareData
{
    string Subject { get; }
    string Text { get; }
    string Title { get; }
    IReadOnlyList<string> Files { get; }
}

public class ShareData : IShareData
{
    public string Subject { get; set; } = "";
    public string Text { get; set; } = "";
    public string Title { get; set; } = "";
    public IReadOnlyList<string> Files { get; set; } = [];
}

/// <summary>Hands texts and files to another application.</summary>
public interface IShareMediator
{
    void Share(IShareData data);
}

/// <summary>A desktop has no share sheet: texts go to the clipboard, copies of the files into a folder that opens.</summary>
public class DesktopShareMediator : IShareMediator
{
    /// <summary>Shows a folder to the player.</summary>
    public static Action<string> OpenFolder { get; set; } =
        static folder => Process.Start(new ProcessStartInfo(folder) { UseShellExecute = true })?.Dispose();

    public void Share(IShareData data)
    {
        if (data.Text != "") Clipboard.Text = data.Text;
        if (data.Files.Count == 0) return;
        var folder = DataFolder.Of("Shared", DateTime.Now.ToString("yyyy-MM-dd HH-mm-ss"));
        try
        {
            Directory.CreateDirectory(folder);
            foreach (var file in data.Files.Where(File.Exists))
                File.Copy(file, Path.Combine(folder, Path.GetFileName(file)), overwrite: true);
            OpenFolder(folder);
        }
        catch (Exception e) { OrbLog.LogException(e); }
    }
}
