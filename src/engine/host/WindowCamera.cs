using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Orb.Engine;

sealed unsafe class WindowCamera : ICamera
{
    /// <summary>Enough for the largest picture of a player. A camera's best would slow the game down.</summary>
    const int Lines = 600;

    /// <summary>The end of the latest one. One that shows nothing can't be closed either: SDL waits for its next picture.</summary>
    static Task closing = Task.CompletedTask;
    static bool open;

    /// <summary>Takes up to a second, and the same camera can't be opened again before it is closed.</summary>
    readonly Task<nint> opening;
    bool closed;

    WindowCamera(SDL_CameraID camera)
    {
        open = true;
        opening = closing.ContinueWith(_ => Start(camera), TaskScheduler.Default);
    }

    static nint Start(SDL_CameraID camera)
    {
        using var formats = SDL_GetCameraSupportedFormats(camera);
        SDL_CameraSpec? best = null;
        for (var i = 0; i < formats?.Count; i++)
            if (formats[i].height >= Lines && !(best?.height <= formats[i].height)) best = formats[i];
        var wanted = best.GetValueOrDefault();
        return (nint)SDL_OpenCamera(camera, best == null ? null : &wanted);
    }

    public static bool InUse => open || !closing.IsCompleted;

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
        (closed, open) = (true, false);
        closing = opening.ContinueWith(static o =>
        {
            if (o.Result != 0) SDL_CloseCamera((SDL_Camera*)o.Result);
        }, TaskScheduler.Default);
    }
}
