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
[WindowLayer(WindowLayer.Store)]
public class WindowPhotoController : WindowController<WindowPhotoView, WindowPhotoModel>
{
    protected override void OnApplyView(WindowPhotoView view)
    {
        view.Begin(Camera.Open());
        view.Taken += photo =>
        {
            Close();
            Model.Parameters.Taken(photo);
        };
    }

    protected override void OnCloseView(WindowPhotoView view) => view.End();
}

public class WindowPhotoView : WindowView<WindowPhotoModel>
{
    public const string Template = "PhotoView";
    const float Side = 328;

    /// <summary>Seconds until a camera that shows nothing counts as broken.</summary>
    const double Patience = 8;

    MirrorLook _mirror = null!;
    Button _take = null!;
    [NotCopied] double? _until;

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

    public void Begin(ICamera? camera) => (_mirror.Camera, _until) = (camera, Clock.RealNow + Patience);
    public void End() => (_mirror.Camera, _until) = (null, null);

    protected override void OnUpdate()
    {
        _take.Interactable = _mirror.Sees;
        if (_until is { } end && (_mirror.Camera is null or { Refused: true } || !_mirror.Sees && Clock.RealNow > end)) Taken?.Invoke(null);
    }

    [ViewSample(Template)]
    static void Sample(Node node) => Show(node);
}

/// <summary>The middle of what a camera sees, turned as in a mirror.</summary>
public class MirrorLook : Graphic
{
    /// <summary>The last frames may still be painted from them.</summary>
    const int InUse = 3;

    [NotCopied] readonly Queue<SKImage> pictures = [];
    [NotCopied] ICamera? camera;

    public bool Sees => pictures.Count > 0;

    /// <summary>It is closed when another one comes, or none.</summary>
    public ICamera? Camera
    {
        get => camera;
        set
        {
            camera?.Dispose();
            camera = value;
        }
    }

    protected override void OnUpdate()
    {
        if (camera?.Next() is not { } picture) return;
        pictures.Enqueue(picture);
        if (pictures.Count > InUse) pictures.Dequeue().Dispose();
        Repaint();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Camera = null;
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
