using System.Numerics;
using Orb.Bingo.Client.Logger;
using Orb.Bingo.Toast;
using Orb.Framework.WindowSystem;

namespace Orb.Common.Client.gui.ugui;

/// <summary>Decides once how the scene's canvas is scaled, and has those of the windows and notices follow.</summary>
public class MyCanvasScaler : Component
{
    /// <summary>Custom leaves everything as it is.</summary>
    public enum ReferenceMode { auto = 0, forced = 1, custom = 2 }

    public enum ReferenceType { none = 0, phone = 1, web = 2, webWide = 3 }

    static readonly Vector2 phoneReference = new(1334, 750), webWideReference = new(1180, 664);
    Vector2 webReference = new(1145, 750);

    public ReferenceMode Mode { get; set; }
    public ReferenceType forcedType;

    /// <summary>What was chosen last.</summary>
    public ReferenceType Type { get; set; }
    public CanvasRoot MainCanvas => Node.GetOrAdd<CanvasRoot>();
    public Vector2 ReferenceResolution => MainCanvas.Reference;

    /// <summary>The screen in whole units of the canvas.</summary>
    public int ScreenWidth => (int)(World.Current.Screen.X / MainCanvas.ScaleFactor);
    public int ScreenHeight => (int)(World.Current.Screen.Y / MainCanvas.ScaleFactor);

    protected override void OnWake()
    {
        if (Env.IsWebOrWindows) webReference = Features.Service<IWindowManagerFactory>().GetMainCanvas().Reference;
    }

    public void Setup()
    {
        if (Mode == ReferenceMode.custom) return;
        var screen = World.Current.Screen;
        OrbLog.Log(OrbLogType.Ui, "Screen size: " + screen.X + " " + screen.Y);
        var forced = Mode == ReferenceMode.forced ? forcedType : ReferenceType.none;
        if (forced == ReferenceType.web || forced == ReferenceType.none && Env.IsWebOrWindows)
        {
            if ((int)screen.X == (int)webWideReference.X) SetReferenceForWebWide();
            else SetReferenceForWeb();
            return;
        }
        // Screens narrower than 16:9 follow their width, so that nothing is cut off at the sides.
        var byHeight = forced == ReferenceType.none ? screen.X / screen.Y >= 1.77777f : forced != ReferenceType.phone;
        if (byHeight) SetReferenceForPhone();
        else SetReferenceForTablet();
        Features.Windows.SetCanvasConfig(new()
        {
            Depth = 1,
            BlockerConfig = new() { AnimationTime = .2f, Alpha = .5f },
            CanvasScaler = MainCanvas.Match,
            ReferenceResolution = phoneReference,
        });
        if (Features.Service<IToastManager>().ToastCanvasScaler is { } toasts) toasts.Match = MainCanvas.Match;
    }

    public void SetReferenceForPhone() => Set(ReferenceType.phone, ScaleMode.Match, phoneReference, match: 1);
    public void SetReferenceForTablet() => Set(ReferenceType.phone, ScaleMode.Match, phoneReference, match: 0);
    public void SetReferenceForWeb() => Set(ReferenceType.web, ScaleMode.Expand, webReference);
    public void SetReferenceForWebWide() => Set(ReferenceType.webWide, ScaleMode.Expand, webWideReference);

    void Set(ReferenceType type, ScaleMode mode, Vector2 reference, float? match = null)
    {
        var canvas = MainCanvas;
        (Type, canvas.Mode, canvas.Reference, canvas.Match) = (type, mode, reference, match ?? canvas.Match);
    }
}
