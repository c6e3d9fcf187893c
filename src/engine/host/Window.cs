using System.Diagnostics;
using System.Numerics;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Orb.Engine;

/// <summary>A real window: shows what the world has drawn and reports what the player does.</summary>
public sealed unsafe class Window : IDisposable
{
    /// <summary>A window of another shape gets bars.</summary>
    const float Shape = 16f / 9;

    SDL_Window* window;
    SDL_Renderer* renderer;
    SDL_Texture* texture;
    SDL_FRect area;
    Vector2 textureSize;

    public Window(string title, int width = 1334, int height = 750)
    {
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO)) throw new InvalidOperationException("No window: " + SDL_GetError());
        window = SDL_CreateWindow(title, width, height, SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY);
        if (window == null) throw new InvalidOperationException("No window: " + SDL_GetError());
        SDL_SetWindowMinimumSize(window, 667, 375);
        renderer = SDL_CreateRenderer(window, (byte*)null);
        if (renderer == null) throw new InvalidOperationException("No drawing: " + SDL_GetError());
        Clipboard.Backend = new WindowClipboard();
        FilePicker.Backend = new WindowFilePicker((IntPtr)window);
        AppState.Quit = Close;
        AppState.FullScreenChanged += SetFullScreen;
        if (AppState.FullScreen) SetFullScreen(true);
    }

    /// <summary>Asked to close; return false to stay.</summary>
    public Func<bool> Closing { get; set; } = () => true;
    public bool Open { get; private set; } = true;
    public int FramesPerSecond { get; set; } = 60;

    public void Close() => Open = false;
    void SetFullScreen(bool on) => SDL_SetWindowFullscreen(window, on);

    /// <summary>Runs frames of the present world until the window closes.</summary>
    public void Run()
    {
        var watch = Stopwatch.StartNew();
        var last = watch.Elapsed.TotalSeconds;
        var asleep = DateTime.UtcNow - watch.Elapsed;
        while (Open)
        {
            var frame = 1.0 / FramesPerSecond;
            var left = last + frame - watch.Elapsed.TotalSeconds;
            if (left > .002) SDL_DelayPrecise((ulong)((left - .0005) * 1e9));
            var now = watch.Elapsed.TotalSeconds;
            // The running time stands still while the machine sleeps, the date does not.
            var start = DateTime.UtcNow - watch.Elapsed;
            if (start - asleep > TimeSpan.FromSeconds(5)) { AppState.Paused = true; AppState.Paused = false; }
            asleep = start;
            var world = World.Current;
            Fit(world);
            Events(world);
            world.Step(now - last);
            last = now;
            Show(World.Current);
        }
    }

    void Fit(World world)
    {
        int w, h;
        SDL_GetWindowSizeInPixels(window, &w, &h);
        if (w <= 0 || h <= 0) return;
        float width = MathF.Min(w, h * Shape), height = MathF.Min(h, w / Shape);
        // A window of nearly the right shape is filled whole.
        if (MathF.Abs(w - width) < 4) width = w;
        if (MathF.Abs(h - height) < 4) height = h;
        width = MathF.Floor(width); height = MathF.Floor(height);
        area = new SDL_FRect { x = MathF.Floor((w - width) / 2), y = MathF.Floor((h - height) / 2), w = width, h = height };
        world.Screen = new(width, height);
    }

    void Show(World world)
    {
        var damage = world.Renderer.Damage;
        var size = world.Screen;
        var fresh = texture == null || textureSize != size;
        if (!fresh && damage.Count == 0 && !exposed) return;
        using var pixels = world.Renderer.Surface.PeekPixels();
        if (fresh)
        {
            if (texture != null) SDL_DestroyTexture(texture);
            var format = pixels.Info.ColorType == SKColorType.Bgra8888 ? SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888 : SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888;
            texture = SDL_CreateTexture(renderer, format, SDL_TextureAccess.SDL_TEXTUREACCESS_STREAMING, (int)size.X, (int)size.Y);
            SDL_SetTextureBlendMode(texture, SDL_BlendMode.SDL_BLENDMODE_NONE);
            textureSize = size;
            SDL_UpdateTexture(texture, null, pixels.GetPixels(), pixels.RowBytes);
        }
        else foreach (var d in damage)
        {
            var r = new SDL_Rect { x = d.Left, y = d.Top, w = d.Width, h = d.Height };
            SDL_UpdateTexture(texture, &r, pixels.GetPixels() + d.Top * pixels.RowBytes + d.Left * 4, pixels.RowBytes);
        }
        exposed = false;
        SDL_SetRenderDrawColor(renderer, 6, 27, 40, 255);
        SDL_RenderClear(renderer);
        var to = area;
        SDL_RenderTexture(renderer, texture, null, &to);
        SDL_RenderPresent(renderer);
    }
    bool exposed = true;

    void Events(World world)
    {
        var input = world.Input;
        if (input.TextArea != shownArea)
        {
            shownArea = input.TextArea;
            if (shownArea is { } f)
            {
                var density = SDL_GetWindowPixelDensity(window);
                var r = new SDL_Rect { x = (int)((f.Left + area.x) / density), y = (int)((area.h - f.Top + area.y) / density), w = (int)(f.Width / density), h = (int)(f.Height / density) };
                SDL_SetTextInputArea(window, &r, 0);
                SDL_StartTextInput(window);
            }
            else SDL_StopTextInput(window);
        }
        SDL_Event e;
        while (SDL_PollEvent(&e))
            switch (e.Type)
            {
                case SDL_EventType.SDL_EVENT_QUIT: if (Closing()) Open = false; break;
                case SDL_EventType.SDL_EVENT_MOUSE_MOTION: input.Move(Point(e.motion.x, e.motion.y)); break;
                case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN: if (Button(e.button.Button) is { } d) { input.Move(Point(e.button.x, e.button.y)); input.Down(d); } break;
                case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP: if (Button(e.button.Button) is { } u) { input.Move(Point(e.button.x, e.button.y)); input.Up(u); } break;
                case SDL_EventType.SDL_EVENT_MOUSE_WHEEL: input.Wheel(new(e.wheel.x, e.wheel.y)); break;
                case SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE: input.Leave(); break;
                case SDL_EventType.SDL_EVENT_KEY_DOWN: input.KeyDown(KeyOf(e.key.key), Modifiers(e.key.mod), e.key.repeat); break;
                case SDL_EventType.SDL_EVENT_KEY_UP: input.KeyUp(KeyOf(e.key.key)); break;
                case SDL_EventType.SDL_EVENT_TEXT_INPUT: if (e.text.GetText() is { Length: > 0 } t) input.Text(t); break;
                case SDL_EventType.SDL_EVENT_TEXT_EDITING: input.Compose(e.edit.GetText() ?? ""); break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED: AppState.Focused = true; break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST: AppState.Focused = false; break;
                case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED: exposed = true; break;
            }
    }
    Box? shownArea;

    Vector2 Point(float x, float y)
    {
        var density = SDL_GetWindowPixelDensity(window);
        return new(x * density - area.x, area.h - (y * density - area.y));
    }

    static int? Button(SDLButton b) => b switch { SDLButton.SDL_BUTTON_LEFT => 0, SDLButton.SDL_BUTTON_RIGHT => 1, SDLButton.SDL_BUTTON_MIDDLE => 2, _ => null };

    static KeyModifiers Modifiers(SDL_Keymod m) =>
        ((m & SDL_Keymod.SDL_KMOD_SHIFT) != 0 ? KeyModifiers.Shift : 0) | ((m & SDL_Keymod.SDL_KMOD_CTRL) != 0 ? KeyModifiers.Control : 0)
        | ((m & SDL_Keymod.SDL_KMOD_ALT) != 0 ? KeyModifiers.Alt : 0) | ((m & SDL_Keymod.SDL_KMOD_GUI) != 0 ? KeyModifiers.Command : 0);

    static Key KeyOf(SDL_Keycode k) => k switch
    {
        SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER => Key.Enter,
        SDL_Keycode.SDLK_ESCAPE => Key.Escape, SDL_Keycode.SDLK_TAB => Key.Tab, SDL_Keycode.SDLK_SPACE => Key.Space,
        SDL_Keycode.SDLK_BACKSPACE => Key.Backspace, SDL_Keycode.SDLK_DELETE => Key.Delete, SDL_Keycode.SDLK_INSERT => Key.Insert,
        SDL_Keycode.SDLK_HOME => Key.Home, SDL_Keycode.SDLK_END => Key.End, SDL_Keycode.SDLK_PAGEUP => Key.PageUp, SDL_Keycode.SDLK_PAGEDOWN => Key.PageDown,
        SDL_Keycode.SDLK_LEFT => Key.Left, SDL_Keycode.SDLK_RIGHT => Key.Right, SDL_Keycode.SDLK_UP => Key.Up, SDL_Keycode.SDLK_DOWN => Key.Down,
        >= SDL_Keycode.SDLK_A and <= SDL_Keycode.SDLK_Z => Key.A + (int)(k - SDL_Keycode.SDLK_A),
        >= SDL_Keycode.SDLK_0 and <= SDL_Keycode.SDLK_9 => Key.D0 + (int)(k - SDL_Keycode.SDLK_0),
        >= SDL_Keycode.SDLK_F1 and <= SDL_Keycode.SDLK_F12 => Key.F1 + (int)(k - SDL_Keycode.SDLK_F1),
        _ => Key.Other,
    };

    public void Dispose()
    {
        AppState.FullScreenChanged -= SetFullScreen;
        if (texture != null) SDL_DestroyTexture(texture);
        if (renderer != null) SDL_DestroyRenderer(renderer);
        if (window != null) SDL_DestroyWindow(window);
        texture = null; renderer = null; window = null;
        SDL_Quit();
    }
}
