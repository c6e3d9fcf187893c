using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Orb.Engine;

sealed unsafe class WindowCamera : ICamera
{
    static int inUse;

    /// <summary>Takes up to a second.</summary>
    readonly Task<nint> opening;
    bool closed;

    WindowCamera(SDL_CameraID camera)
    {
        Interlocked.Increment(ref inUse);
        opening = Task.Run(() => (nint)SDL_OpenCamera(camera, null));
    }

    /// <summary>One that shows nothing can't be closed either: SDL waits for its next picture.</summary>
    public static bool InUse => inUse > 0;

    SDL_Camera* Opened => closed || !opening.IsCompleted ? null : (SDL_Camera*)opening.Result;

    public static bool Exists() => First() != null;
    public static ICamera? Open() => First() is { } camera ? new WindowCamera(camera) : null;

    static SDL_CameraID? First()
    {
        // macOS ends a program that asks for the camera without a bundle that says why.
        if (OperatingSystem.IsMacOS() || !SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_CAMERA)) return null;
        using var cameras = SDL_GetCameras();
        return cameras is { Count: > 0 } ? cameras[0] : null;
    }

    public bool Refused => !closed && opening.IsCompleted && (Opened == null
        || SDL_GetCameraPermissionState(Opened) == SDL_CameraPermissionState.SDL_CAMERA_PERMISSION_STATE_DENIED);

    public SKImage? Next()
    {
        ulong time;
        if (Opened == null || SDL_AcquireCameraFrame(Opened, &time) is var frame && frame == null) return null;
        var picture = SDL_ConvertSurface(frame, SDL_PIXELFORMAT_RGBA32);
        SDL_ReleaseCameraFrame(Opened, frame);
        if (picture == null) return null;
        var image = SKImage.FromPixelCopy(new SKImageInfo(picture->w, picture->h, SKColorType.Rgba8888, SKAlphaType.Opaque),
            picture->pixels, picture->pitch);
        SDL_DestroySurface(picture);
        return image;
    }

    public void Dispose()
    {
        if (closed) return;
        closed = true;
        opening.ContinueWith(static o =>
        {
            if (o.Result != 0) SDL_CloseCamera((SDL_Camera*)o.Result);
            Interlocked.Decrement(ref inUse);
        });
    }
}
