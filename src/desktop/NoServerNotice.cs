using Orb.Bingo.Localization;
using Orb.Engine;
using Orb.Framework.Localization.Local;
using Orb.Game.Kit;

namespace Orb.Desktop;

/// <summary>Tells the player that the local server could not start. The game itself isn't there yet to do so.</summary>
static class NoServerNotice
{
    const float Width = 460, Height = 250;

    /// <summary>Bytes that the server needs to begin.</summary>
    const long LeastRoom = 4 << 20;

    static bool DiskIsFull
    {
        get
        {
            try { return new DriveInfo(DataFolder.Location).AvailableFreeSpace < LeastRoom; }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException) { return false; }
        }
    }

    public static Node Show(Node parent, Action tryAgain)
    {
        var texts = new Orb.Framework.Localization.Core.LocalizationManager();
        texts.Initialize(new LocalDataProvider(new StringFormatter(), new LocalizationConfig()), Device.CodeOf(Device.Current.Language));
        var (title, text) = DiskIsFull
            ? ("LB_ERROR_DISK_FULL_TITLE", "LB_ERROR_DISK_FULL")
            : ("LB_ERROR_NO_SERVER_TITLE", "LB_ERROR_NO_SERVER");
        var notice = new Node("NoServer", parent).Stretch();
        Kit.Dim(notice);
        var window = Kit.Window(notice, texts.GetTextValue(title), Width, Height);
        Kit.Paragraph(window.Content, texts.GetTextValue(text), Fonts.Body, Hue.Ink, Align.Center)
            .At(10, 16, Width - 68, 60);
        Kit.Button(window.Content, texts.GetTextValue("LB_CONNECTION_PROBLEM_TRY_AGAIN"), ButtonHue.Green, tryAgain)
            .At(86, 96, Width - 220, 52);
        window.Motion.Set("Open", true);
        return notice;
    }
}
