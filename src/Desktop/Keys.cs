using SDL;
using Verdanova.Engine;
using static SDL.SDL_Keycode;

namespace Verdanova.Desktop;

static class Keys
{
    static readonly Dictionary<SDL_Keycode, Key> named = new()
    {
        [SDLK_ESCAPE] = Key.Escape, [SDLK_RETURN] = Key.Enter, [SDLK_KP_ENTER] = Key.Enter, [SDLK_TAB] = Key.Tab, [SDLK_SPACE] = Key.Space,
        [SDLK_BACKSPACE] = Key.Backspace, [SDLK_DELETE] = Key.Delete, [SDLK_INSERT] = Key.Insert,
        [SDLK_HOME] = Key.Home, [SDLK_END] = Key.End, [SDLK_PAGEUP] = Key.PageUp, [SDLK_PAGEDOWN] = Key.PageDown,
        [SDLK_LEFT] = Key.Left, [SDLK_RIGHT] = Key.Right, [SDLK_UP] = Key.Up, [SDLK_DOWN] = Key.Down,
        [SDLK_LSHIFT] = Key.Shift, [SDLK_RSHIFT] = Key.Shift, [SDLK_LCTRL] = Key.Control, [SDLK_RCTRL] = Key.Control,
        [SDLK_LALT] = Key.Alt, [SDLK_RALT] = Key.Alt, [SDLK_LGUI] = Key.Command, [SDLK_RGUI] = Key.Command,
    };

    public static Key Of(SDL_Keycode code) => code switch
    {
        >= SDLK_A and <= SDLK_Z => Key.A + (int)(code - SDLK_A),
        >= SDLK_0 and <= SDLK_9 => Key.D0 + (int)(code - SDLK_0),
        >= SDLK_F1 and <= SDLK_F12 => Key.F1 + (int)(code - SDLK_F1),
        _ => named.GetValueOrDefault(code),
    };
}
