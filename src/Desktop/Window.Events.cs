using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using Verdanova.Engine;
using static SDL.SDL_EventType;
using static SDL.SDL3;

namespace Verdanova.Desktop;

sealed unsafe partial class Window
{
    /// <summary>
    /// Keeps the game running while the player moves or resizes the window. On some systems, the main loop is blocked during this
    /// time, and only event watchers like this one are called.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static SDLBool HandleLiveResize(nint window, SDL_Event* e)
    {
        if (e->Type == SDL_EVENT_WINDOW_EXPOSED && e->window.data1 == 1
            && GCHandle<Window>.FromIntPtr(window).Target is { } dragged)
        {
            dragged.UpdateScreenSize();
            dragged.Advance();
        }
        return true;
    }

    /// <summary>
    /// Starts text input. <paramref name="place"/> is the area of the text on the screen, in pixels from the lower-left corner.
    /// Input methods show their suggestions next to it.
    /// </summary>
    public void BeginTextInput(Rect place)
    {
        var area = new SDL_Rect
        {
            x = (int)((Screen.Left + place.X) / pixelDensity),
            y = (int)((Screen.Top + Screen.Height - place.Top) / pixelDensity),
            w = (int)(place.Width / pixelDensity),
            h = (int)(place.Height / pixelDensity),
        };
        SDL_SetTextInputArea(Handle, &area, 0);
        if (!SDL_TextInputActive(Handle))
            SDL_StartTextInput(Handle);
    }

    public void EndTextInput() => SDL_StopTextInput(Handle);

    void PollEvents()
    {
        SDL_Event e;
        while (SDL_PollEvent(&e))
            HandleEvent(e);
    }

    void HandleEvent(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EVENT_QUIT: Close(); break;
            case SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED or SDL_EVENT_WINDOW_DISPLAY_SCALE_CHANGED: UpdateScreenSize(); break;
            case SDL_EVENT_WINDOW_FOCUS_GAINED: Loop.Focus(true); break;
            case SDL_EVENT_WINDOW_FOCUS_LOST: Loop.Focus(false); break;

            case SDL_EVENT_AUDIO_DEVICE_ADDED when !e.adevice.recording: AudioOutput.Open(); break;

            case SDL_EVENT_MOUSE_MOTION: Input.PostMouseMove(ToScreen(e.motion.x, e.motion.y)); break;
            case SDL_EVENT_WINDOW_MOUSE_LEAVE: Input.PostMouseLeave(); break;
            case SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EVENT_MOUSE_BUTTON_UP: HandleMouseButton(e.button); break;
            case SDL_EVENT_MOUSE_WHEEL: Input.PostWheel(new Vector2(e.wheel.x, e.wheel.y)); break;

            case SDL_EVENT_FINGER_DOWN: HandleTouch(e.tfinger, TouchPhase.Began); break;
            case SDL_EVENT_FINGER_MOTION: HandleTouch(e.tfinger, TouchPhase.Moved); break;
            case SDL_EVENT_FINGER_UP: HandleTouch(e.tfinger, TouchPhase.Ended); break;
            case SDL_EVENT_FINGER_CANCELED: HandleTouch(e.tfinger, TouchPhase.Canceled); break;

            case SDL_EVENT_KEY_DOWN or SDL_EVENT_KEY_UP: HandleKey(e.key); break;
            case SDL_EVENT_TEXT_INPUT: Input.PostText(e.text.GetText() ?? ""); break;
            case SDL_EVENT_TEXT_EDITING: Input.PostComposition(e.edit.GetText() ?? "", Math.Max(0, e.edit.start)); break;
        }
    }

    void HandleMouseButton(SDL_MouseButtonEvent e)
    {
        MouseButton? button = e.Button switch
        {
            SDLButton.SDL_BUTTON_LEFT => MouseButton.Left,
            SDLButton.SDL_BUTTON_RIGHT => MouseButton.Right,
            SDLButton.SDL_BUTTON_MIDDLE => MouseButton.Middle,
            _ => null,
        };
        if (button == null) return;

        Input.PostMouseMove(ToScreen(e.x, e.y));
        Input.PostMouseButton(button.Value, e.down);
    }

    void HandleTouch(SDL_TouchFingerEvent e, TouchPhase phase)
    {
        // Fingers on a trackpad move the mouse. Only fingers on the screen are touches.
        if (SDL_GetTouchDeviceType(e.touchID) != SDL_TouchDeviceType.SDL_TOUCH_DEVICE_DIRECT) return;

        int width, height;
        SDL_GetWindowSize(Handle, &width, &height);
        Input.PostTouch((int)e.fingerID, phase, ToScreen(e.x * width, e.y * height));
    }

    void HandleKey(SDL_KeyboardEvent e)
    {
        var key = KeyMap.FromSdl(e.key);
        var isForWindow = e.down && (key == Key.F11 || key == Key.Enter && (e.mod & SDL_Keymod.SDL_KMOD_ALT) != 0);
        if (!isForWindow)
            Input.PostKey(key, e.down);
        else if (!e.repeat)
            ToggleFullScreen();
    }

    /// <summary>Converts window coordinates, with y pointing down, to pixels of the game's picture, with y pointing up.</summary>
    Vector2 ToScreen(float x, float y) => new(x * pixelDensity - Screen.Left, Screen.Top + Screen.Height - y * pixelDensity);
}
