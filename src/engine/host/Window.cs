using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Orb.Engine;

/// <summary>A real window: shows what the world has drawn and, in <c>Window.Events.cs</c>, reports what the player does.</summary>
public sealed unsafe partial class Window : IDisposable
{
    /// <summary>In a window of another shape something surrounds the game.</summary>
    const float Shape = 16f / 9;

    /// <summary>Seconds without a frame after which the machine must have slept.</summary>
    const double Asleep = 10;

    /// <summary>Frames a second of a window that nobody sees: enough for sounds and messages.</summary>
    const int Unseen = 15;

    SDL_Window* window;
    readonly GCHandle self;
    readonly Stopwatch clock = Stopwatch.StartNew();
    double last;
    DateTime lastDate = DateTime.UtcNow;
    SDL_Rect area;
    (int, int) size;
    bool whole, busy, awake;

    /// <summary>Pixels of the window for one of the world.</summary>
    float grain = 1;

    /// <summary>Marks of a window that nobody sees. On Wayland a minimised one is only covered.</summary>
    readonly SDL_WindowFlags unseen = SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_HIDDEN;

    public Window(string title, int width = 1334, int height = 750)
    {
        // Without these Wayland can't be there, and its library would complain on the console.
        if (OperatingSystem.IsLinux() && Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") == null
            && Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") == null) SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "x11,kmsdrm"u8);
        // X11 tells of the pointer in two ways. Beside a window manager a quick click comes through one before the other, and counts twice.
        SDL_SetHint("SDL_VIDEO_X11_XINPUT2"u8, "0"u8);
        // The click that brings the window forward counts as well, or a number is lost. On a Mac it never does.
        if (!OperatingSystem.IsMacOS()) SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"u8);
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO)) throw new NoWindowException();
        // Only what has changed is copied to the window. Elsewhere SDL chooses a way as quick; on X11 it would draw everything again.
        if (SDL_GetCurrentVideoDriver() == "x11") SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0"u8);
        if (SDL_GetCurrentVideoDriver() == "wayland") unseen |= SDL_WindowFlags.SDL_WINDOW_OCCLUDED;
        SDL_EnableScreenSaver();
        var scale = FirstScale(width, height);
        window = SDL_CreateWindow(title, (int)(width * scale), (int)(height * scale),
            SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY);
        if (window == null) throw new NoWindowException();
        SDL_SetWindowMinimumSize(window, width / 2, height / 2);
        self = GCHandle.Alloc(this);
        SDL_AddEventWatch(&Watch, GCHandle.ToIntPtr(self));
        Clipboard.Backend = new WindowClipboard();
        FilePicker.Backend = new WindowFilePicker((IntPtr)window);
        AppState.Quit = Close;
        Battery.Read = ReadBattery;
        (Camera.Exists, Camera.Open) = (WindowCamera.Exists, WindowCamera.Open);
        AppState.FullScreenChanged += SetFullScreen;
        if (AppState.FullScreen) SetFullScreen(true);
    }

    /// <summary>Asked to close; return false to stay.</summary>
    public Func<bool> Closing { get; set; } = () => true;
    public bool Open { get; private set; } = true;

    /// <summary>
    /// Draws what surrounds the game, on a canvas as large as the window; the box is the game's own. Drawn once for each size, and when
    /// asked to.
    /// </summary>
    public Action<SKCanvas, SKRect>? Surroundings { get; set; }
    public void RenewSurroundings() => whole = true;

    public void Close() => Open = false;

    /// <summary>Before all other windows, from wherever it was.</summary>
    public void ComeForward()
    {
        // It would make a maximised window small.
        if ((SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0) SDL_RestoreWindow(window);
        var maximised = (SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_MAXIMIZED) != 0;
        // Windows lets nobody else come forward, and gives the window its usual size on the way.
        SDL_SetHint(SDL_HINT_FORCE_RAISEWINDOW, "1"u8);
        SDL_RaiseWindow(window);
        if (maximised) SDL_MaximizeWindow(window);
    }

    static (BatteryStatus Status, float Level) ReadBattery()
    {
        int seconds, percent;
        var status = SDL_GetPowerInfo(&seconds, &percent) switch
        {
            SDL_PowerState.SDL_POWERSTATE_ON_BATTERY => BatteryStatus.Discharging,
            SDL_PowerState.SDL_POWERSTATE_CHARGING => BatteryStatus.Charging,
            SDL_PowerState.SDL_POWERSTATE_CHARGED => BatteryStatus.Full,
            _ => BatteryStatus.Unknown,
        };
        // Below nothing the system doesn't know how much is left.
        return percent < 0 ? (BatteryStatus.Unknown, 1) : (status, percent / 100f);
    }

    void SetFullScreen(bool on) => SDL_SetWindowFullscreen(window, on);

    /// <summary>As large as the player has set the screen's contents to be, but never larger than the screen.</summary>
    static float FirstScale(int width, int height)
    {
        const int titleBar = 40;
        var screen = SDL_GetPrimaryDisplay();
        SDL_Rect room;
        var scale = MathF.Max(1, SDL_GetDisplayContentScale(screen));
        return SDL_GetDisplayUsableBounds(screen, &room)
            ? MathF.Min(scale, MathF.Min(room.w / (float)width, (room.h - titleBar) / (float)height))
            : scale;
    }

    /// <summary>Runs frames of the current world until the window closes.</summary>
    public void Run()
    {
        (last, lastDate) = (clock.Elapsed.TotalSeconds, DateTime.UtcNow);
        var next = last;
        while (Open)
        {
            // A late frame doesn't hurry those after it.
            var rate = World.Current.Renderer.Paints ? AppState.FramesPerSecond : Math.Min(AppState.FramesPerSecond, Unseen);
            next = Math.Max(next + 1.0 / rate, clock.Elapsed.TotalSeconds);
            if (next - clock.Elapsed.TotalSeconds is > 0 and var left) SDL_DelayNS((ulong)(left * 1e9));
            using (World.Current.Thread.Enter()) Events(World.Current.Input);
            Frame();
        }
    }

    void Frame()
    {
        if (busy) return;
        busy = true;
        var world = World.Current;
        // Whether the running time goes on while the machine sleeps depends on the system; the date always does.
        var (now, date) = (clock.Elapsed.TotalSeconds, DateTime.UtcNow);
        if ((date - lastDate).TotalSeconds > Asleep)
            using (world.Thread.Enter())
                AppState.Slept(lastDate);
        Fit(world);
        world.Step(now - last);
        (last, lastDate) = (now, date);
        Show(World.Current);
        busy = false;
    }

    /// <summary>
    /// While the player moves or resizes the window, some systems keep the program waiting; the game goes on all the same.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static SDLBool Watch(IntPtr data, SDL_Event* e)
    {
        if (e->Type == SDL_EventType.SDL_EVENT_WINDOW_EXPOSED && e->window.data1 != 0) ((Window)GCHandle.FromIntPtr(data).Target!).Frame();
        return true;
    }

    void Fit(World world)
    {
        int w, h;
        SDL_GetWindowSizeInPixels(window, &w, &h);
        // Nobody sees a minimised window, but the game runs on.
        world.Renderer.Paints = (SDL_GetWindowFlags(window) & unseen) == 0;
        KeepAwake(AppState.KeepsAwake && world.Renderer.Paints);
        if (w <= 0 || h <= 0) return;
        // A window of another size begins with an empty surface.
        if (size != (w, h)) (size, whole) = ((w, h), true);
        int width = Math.Min(w, (int)(h * Shape)), height = Math.Min(h, (int)(w / Shape));
        // A window of nearly the right shape is filled whole.
        if (w - width < 4) width = w;
        if (h - height < 4) height = h;
        var fitted = new SDL_Rect { x = (w - width) / 2, y = (h - height) / 2, w = width, h = height };
        if ((area.x, area.y, area.w, area.h) != (fitted.x, fitted.y, fitted.w, fitted.h)) whole = true;
        area = fitted;
        grain = MathF.Max(1, height / (float)AppState.MostLines);
        world.Screen = new((int)(width / grain), (int)(height / grain));
        world.Input.DragThreshold = Input.UsualDragThreshold * MathF.Max(1, SDL_GetWindowDisplayScale(window)) / grain;
    }

    void KeepAwake(bool on)
    {
        if (on == awake) return;
        awake = on;
        if (on) SDL_DisableScreenSaver();
        else SDL_EnableScreenSaver();
    }

    void Show(World world)
    {
        var damage = world.Renderer.Damage;
        if (!world.Renderer.Paints || !whole && damage.Count == 0) return;
        var screen = SDL_GetWindowSurface(window);
        if (screen == null)
        {
            whole = true;
            return;
        }
        using var pixels = world.Renderer.Surface.PeekPixels();
        var drawn = SurfaceOf(pixels);
        if (whole || grain > 1)
        {
            if (whole && (area.w, area.h) != size) Surround(screen);
            var to = area;
            if (grain > 1) SDL_BlitSurfaceScaled(drawn, null, screen, &to, SDL_ScaleMode.SDL_SCALEMODE_LINEAR);
            else SDL_BlitSurface(drawn, null, screen, &to);
            SDL_UpdateWindowSurface(window);
            whole = false;
        }
        else
        {
            var changed = stackalloc SDL_Rect[damage.Count];
            for (var i = 0; i < damage.Count; i++)
            {
                var part = new SDL_Rect { x = damage[i].Left, y = damage[i].Top, w = damage[i].Width, h = damage[i].Height };
                var to = changed[i] = part with { x = part.x + area.x, y = part.y + area.y };
                SDL_BlitSurface(drawn, &part, screen, &to);
            }
            SDL_UpdateWindowSurfaceRects(window, changed, damage.Count);
        }
        SDL_DestroySurface(drawn);
    }

    static SDL_Surface* SurfaceOf(SKPixmap pixels)
    {
        var format = pixels.Info.ColorType == SKColorType.Bgra8888
            ? SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888
            : SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888;
        var surface = SDL_CreateSurfaceFrom(pixels.Width, pixels.Height, format, pixels.GetPixels(), pixels.RowBytes);
        SDL_SetSurfaceBlendMode(surface, SDL_BlendMode.SDL_BLENDMODE_NONE);
        return surface;
    }

    void Surround(SDL_Surface* screen)
    {
        using var picture = SKSurface.Create(new SKImageInfo(size.Item1, size.Item2, SKColorType.Bgra8888, SKAlphaType.Premul));
        Surroundings?.Invoke(picture.Canvas, SKRect.Create(area.x, area.y, area.w, area.h));
        using var pixels = picture.PeekPixels();
        var drawn = SurfaceOf(pixels);
        SDL_BlitSurface(drawn, null, screen, null);
        SDL_DestroySurface(drawn);
    }

    public void SetIcon(SKImage icon)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(icon.Width, icon.Height, SKColorType.Bgra8888, SKAlphaType.Unpremul));
        if (!icon.ReadPixels(bitmap.Info, bitmap.GetPixels())) return;
        var surface = SDL_CreateSurfaceFrom(bitmap.Width, bitmap.Height, SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888, bitmap.GetPixels(),
            bitmap.RowBytes);
        SDL_SetWindowIcon(window, surface);
        SDL_DestroySurface(surface);
    }

    /// <summary>For what goes wrong before there is a window.</summary>
    public static void ShowFailure(string title, string text)
        => SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, text, null);

    public void Dispose()
    {
        AppState.FullScreenChanged -= SetFullScreen;
        if (window == null) return;
        SDL_RemoveEventWatch(&Watch, GCHandle.ToIntPtr(self));
        self.Free();
        SDL_DestroyWindow(window);
        window = null;
        if (!WindowCamera.InUse) SDL_Quit();
    }
}

/// <summary>There is no display, or it gives no window.</summary>
public sealed class NoWindowException() : Exception(SDL_GetError());
