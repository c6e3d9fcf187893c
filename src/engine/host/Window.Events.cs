using System.Numerics;
using SDL;
using static SDL.SDL3;

namespace Orb.Engine;

// From the system's events to the input of the world, and back: what the pointer looks like and where text is typed.
public sealed unsafe partial class Window
{
    readonly SDL_Cursor*[] cursors = new SDL_Cursor*[Enum.GetValues<PointerShape>().Length];
    PointerShape shape;
    Box? textArea;

    void Events(Input input)
    {
        ShowPointer(input.Shape);
        OfferText(input.TextArea);
        SDL_Event e;
        while (SDL_PollEvent(&e))
            switch (e.Type)
            {
                case SDL_EventType.SDL_EVENT_QUIT:
                    if (Closing()) Open = false;
                    break;
                case SDL_EventType.SDL_EVENT_MOUSE_MOTION: input.Move(Point(e.motion.x, e.motion.y)); break;
                case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN:
                    if (Button(e.button.Button) is { } d)
                    {
                        input.Move(Point(e.button.x, e.button.y));
                        input.Down(d, Modifiers(SDL_GetModState()));
                    }
                    break;
                case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                    if (Button(e.button.Button) is { } u)
                    {
                        input.Move(Point(e.button.x, e.button.y));
                        input.Up(u);
                    }
                    break;
                case SDL_EventType.SDL_EVENT_MOUSE_WHEEL: input.Wheel(new(e.wheel.x, e.wheel.y)); break;
                case SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE: input.Leave(); break;
                case SDL_EventType.SDL_EVENT_KEY_DOWN: input.KeyDown(KeyOf(e.key.key), Modifiers(e.key.mod), e.key.repeat); break;
                case SDL_EventType.SDL_EVENT_KEY_UP: input.KeyUp(KeyOf(e.key.key)); break;
                case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                    if (e.text.GetText() is { Length: > 0 } t) input.Text(t);
                    break;
                case SDL_EventType.SDL_EVENT_TEXT_EDITING: input.Compose(e.edit.GetText() ?? ""); break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED: AppState.Focused = true; break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST: AppState.Focused = false; break;
                // The system has keys and menus of its own for it.
                case SDL_EventType.SDL_EVENT_WINDOW_ENTER_FULLSCREEN: AppState.FullScreen = true; break;
                case SDL_EventType.SDL_EVENT_WINDOW_LEAVE_FULLSCREEN: AppState.FullScreen = false; break;
                case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED: whole = true; break;
            }
    }

    void ShowPointer(PointerShape wanted)
    {
        if (wanted == shape) return;
        shape = wanted;
        var cursor = cursors[(int)shape];
        if (cursor == null)
            cursor = cursors[(int)shape] = SDL_CreateSystemCursor(shape switch
            {
                PointerShape.Hand => SDL_SystemCursor.SDL_SYSTEM_CURSOR_POINTER,
                PointerShape.Text => SDL_SystemCursor.SDL_SYSTEM_CURSOR_TEXT,
                _ => SDL_SystemCursor.SDL_SYSTEM_CURSOR_DEFAULT,
            });
        SDL_SetCursor(cursor);
    }

    /// <summary>The system shows its input methods and on-screen keyboards beside this place.</summary>
    void OfferText(Box? at)
    {
        if (at == textArea) return;
        textArea = at;
        if (at is not { } box)
        {
            SDL_StopTextInput(window);
            return;
        }
        var density = SDL_GetWindowPixelDensity(window);
        var r = new SDL_Rect
        {
            x = (int)((box.Left * grain + area.x) / density), y = (int)((area.h - box.Top * grain + area.y) / density),
            w = (int)(box.Width * grain / density), h = (int)(box.Height * grain / density)
        };
        SDL_SetTextInputArea(window, &r, 0);
        if (!SDL_TextInputActive(window)) SDL_StartTextInput(window);
    }

    /// <summary>From the window's units, y down, to the world's pixels, y up.</summary>
    Vector2 Point(float x, float y)
    {
        var density = SDL_GetWindowPixelDensity(window);
        return new Vector2(x * density - area.x, area.h - (y * density - area.y)) / grain;
    }

    static int? Button(SDLButton b) => b switch
    {
        SDLButton.SDL_BUTTON_LEFT => 0,
        SDLButton.SDL_BUTTON_RIGHT => 1,
        SDLButton.SDL_BUTTON_MIDDLE => 2,
        _ => null
    };

    static KeyModifiers Modifiers(SDL_Keymod m) =>
        ((m & SDL_Keymod.SDL_KMOD_SHIFT) != 0 ? KeyModifiers.Shift : 0) | ((m & SDL_Keymod.SDL_KMOD_CTRL) != 0 ? KeyModifiers.Control : 0)
        | ((m & SDL_Keymod.SDL_KMOD_ALT) != 0 ? KeyModifiers.Alt : 0) | ((m & SDL_Keymod.SDL_KMOD_GUI) != 0 ? KeyModifiers.Command : 0);

    static Key KeyOf(SDL_Keycode k) => k switch
    {
        SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER => Key.Enter,
        SDL_Keycode.SDLK_ESCAPE => Key.Escape,
        SDL_Keycode.SDLK_TAB => Key.Tab,
        SDL_Keycode.SDLK_SPACE => Key.Space,
        SDL_Keycode.SDLK_BACKSPACE => Key.Backspace,
        SDL_Keycode.SDLK_DELETE => Key.Delete,
        SDL_Keycode.SDLK_INSERT => Key.Insert,
        SDL_Keycode.SDLK_HOME => Key.Home,
        SDL_Keycode.SDLK_END => Key.End,
        SDL_Keycode.SDLK_PAGEUP => Key.PageUp,
        SDL_Keycode.SDLK_PAGEDOWN => Key.PageDown,
        SDL_Keycode.SDLK_LEFT => Key.Left,
        SDL_Keycode.SDLK_RIGHT => Key.Right,
        SDL_Keycode.SDLK_UP => Key.Up,
        SDL_Keycode.SDLK_DOWN => Key.Down,
        >= SDL_Keycode.SDLK_A and <= SDL_Keycode.SDLK_Z => Key.A + (int)(k - SDL_Keycode.SDLK_A),
        >= SDL_Keycode.SDLK_0 and <= SDL_Keycode.SDLK_9 => Key.D0 + (int)(k - SDL_Keycode.SDLK_0),
        >= SDL_Keycode.SDLK_F1 and <= SDL_Keycode.SDLK_F12 => Key.F1 + (int)(k - SDL_Keycode.SDLK_F1),
        _ => Key.Other,
    };
}
