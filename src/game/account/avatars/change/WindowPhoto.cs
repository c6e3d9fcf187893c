using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using SkiaSharp;

namespace Orb.Bingo.Avatar.Change;

/// <param name="taken">Gets the photo, or null when the camera can't be used; isn't called when the player thinks better of it.</param>
public class WindowPhotoParameters(Action<SKImage?> taken) : IWindowParameters
{
    public Action<SKImage?> Taken => taken;
}

public class WindowPhotoModel : ParameterizedWindowModel<WindowPhotoParameters>;

/// <summary>Shows the player as the camera sees him until he likes it.</summary>
[WindowLayer(WindowLayer.Dialog)]
public class WindowPhotoController : WindowController<WindowPhotoView, WindowPhotoModel>
{
    protected override void OnApplyView(WindowPhotoView view) => view.Taken += photo =>
    {
        Close();
        Model.Parameters.Taken(photo);
    };
}

public class WindowPhotoView : WindowView<WindowPhotoModel>
{
    public const string Template = "PhotoView";
    const float Side = 328;

    MirrorLook _mirror = null!;
    Button _take = null!;

    public event Action<SKImage?>? Taken;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var view = Build<WindowPhotoView>("", 376, 470);
        var body = view.Look.Content;
        Kit.Stage(body).At(0, 0, Side, Side);
        view._mirror = new Node("Mirror", body).At(6, 6, Side - 12, Side - 12).Add<MirrorLook>();
        view._take = Kit.Button(body, "", ButtonHue.Green, () => view.Taken?.Invoke(view._mirror.Take()), "camera", 19, "Take");
        view._take.Node.At(0, Side + 12, Side, 52);
        view._take.Caption().Localize("LB_TAKE_PHOTO");
        return view.Node;
    }

    protected override void OnApplyModel(WindowPhotoModel model) => Look.Title = Text("LB_CHANGE_PHOTO");

    protected override void OnUpdate()
    {
        _take.Interactable = _mirror.Sees;
        if (!_mirror.Broken) return;
        // To be told once, though the window may have to wait until it can close.
        _mirror.Enabled = false;
        Taken?.Invoke(null);
    }

    [ViewSample(Template)]
    static void Sample(Node node) => Show(node);
}

/// <summary>The middle of what the camera sees, turned as in a mirror. The camera is on only while this can be seen.</summary>
public class MirrorLook : Graphic
{
    /// <summary>The last frames may still be painted from them.</summary>
    const int InUse = 3;

    /// <summary>Seconds until a camera that shows nothing counts as broken.</summary>
    const double Patience = 8;

    [NotCopied] readonly Queue<SKImage> pictures = [];
    [NotCopied] ICamera? camera;
    [NotCopied] double? until;

    public bool Sees => pictures.Count > 0;
    public bool Broken => until is { } end && (camera is null or { Refused: true } || !Sees && Clock.RealNow > end);

    protected override void OnDisable()
    {
        base.OnDisable();
        camera?.Dispose();
        (camera, until) = (null, null);
        // Next time it may show nothing. The last frames may still be painted from these, so they are left to the collector.
        pictures.Clear();
    }

    protected override void OnUpdate()
    {
        // Not as soon as it is enabled: a window is made before it is shown.
        if (until == null) (camera, until) = (Camera.Open(), Clock.RealNow + Patience);
        if (camera?.Next() is not { } picture) return;
        pictures.Enqueue(picture);
        if (pictures.Count > InUse) pictures.Dequeue().Dispose();
        Repaint();
    }

    static SKRect Middle(SKImage picture)
    {
        float side = Math.Min(picture.Width, picture.Height);
        return SKRect.Create((picture.Width - side) / 2, (picture.Height - side) / 2, side, side);
    }

    /// <summary>A picture of its own, as others see the player.</summary>
    public SKImage Take()
    {
        var middle = Middle(pictures.Last());
        using var surface = SKSurface.Create(new SKImageInfo((int)middle.Width, (int)middle.Height));
        surface.Canvas.DrawImage(pictures.Last(), middle, surface.Canvas.LocalClipBounds, SKSamplingOptions.Default);
        return surface.Snapshot();
    }

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        if (!Sees) return;
        canvas.ClipRoundRect(new(new(0, 0, size.Width, size.Height), 14), antialias: true);
        canvas.Scale(-1, 1, size.Width / 2, 0);
        canvas.DrawImage(pictures.Last(), Middle(pictures.Last()), new SKRect(0, 0, size.Width, size.Height),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.None));
    }
}
