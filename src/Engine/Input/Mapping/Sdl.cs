using System;
using Common;
using SDL;
using static SDL.SDL3;

namespace Gravenmoor.Engine;

/// <summary>The library that knows gamepads. The window, its keys and its mouse are Raylib's.</summary>
internal static class Sdl
{
    private static bool? hearsGamepads;
    private static SDL_InitFlags started;

    public static bool HearsGamepads => hearsGamepads ??= Start(SDL_InitFlags.SDL_INIT_GAMEPAD, "No gamepads are heard");

    /// <param name="otherwise">What the log says where it does not start. The game goes on.</param>
    public static bool Start(SDL_InitFlags part, string otherwise)
    {
        try
        {
            if (started.HasFlag(part))
            {
                return true;
            }

            // Signals are the program's, and nobody else listens for gamepads that come.
            SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1"u8);
            SDL_SetHint(SDL_HINT_JOYSTICK_THREAD, "1"u8);

            // The screen is the one that has Raylib's window, and some desktops tell who keeps it awake.
            SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "x11"u8);
            SDL_SetHint(SDL_HINT_APP_NAME, "Gravenmoor"u8);
            if (SDL_InitSubSystem(part))
            {
                started |= part;
                return true;
            }

            Log.Warning($"{otherwise}: {SDL_GetError()}");
        }
        catch (Exception e) when (e is TypeLoadException or BadImageFormatException)
        {
            Log.Warning($"{otherwise}: {e.Message}");
        }

        return false;
    }

    /// <summary>Whoever wants to know something asks for it: what happened does not wait as events.</summary>
    public static void Listen()
    {
        if (started != 0)
        {
            SDL_PumpEvents();
            SDL_FlushEvents(SDL_EventType.SDL_EVENT_FIRST, SDL_EventType.SDL_EVENT_LAST);
        }
    }
}
