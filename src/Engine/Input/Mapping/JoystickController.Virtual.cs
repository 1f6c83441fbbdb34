/*
 * Attaches a virtual SDL joystick and opens it as a gamepad, so it goes through the same Open,
 * Listen and Read as a real one. Simulate sets its axes and buttons. Vibrate comes back through
 * Feel, which finds the controller by the handle in userdata and keeps the strength in Felt.
 */
using System;
using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;
using Common;
using SDL;
using static SDL.SDL3;

namespace Gravenmoor.Engine;

/// <summary>Scripts and tests plug in gamepads that no computer has. They are heard and shaken like all others.</summary>
public sealed unsafe partial class JoystickController
{
    private GCHandle self;
    private long feltSince;

    internal JoystickController(string name)
        : this()
    {
        if (!Sdl.HearsGamepads)
        {
            throw new ArgumentException("no gamepads are heard here");
        }

        // SDL gets this handle as a number. It also keeps the object from being collected until
        // Detach frees it.
        self = GCHandle.Alloc(this);
        fixed (byte* letters = Encoding.UTF8.GetBytes(name + '\0'))
        {
            var made = new SDL_VirtualJoystickDesc
            {
                version = (uint)sizeof(SDL_VirtualJoystickDesc),
                type = (ushort)SDL_JoystickType.SDL_JOYSTICK_TYPE_GAMEPAD,
                naxes = (ushort)axes.Length,
                nbuttons = (ushort)buttons.Length,
                name = letters,
                userdata = GCHandle.ToIntPtr(self),
                Rumble = &Feel,
            };
            Open(SDL_AttachVirtualJoystick(&made));
        }
    }

    /// <summary>How strongly it shakes.</summary>
    public float Felt { get; private set; }

    /// <summary>Presses a button, or pushes a stick.</summary>
    public void Simulate(int element, float value)
    {
        var held = SDL_GetGamepadJoystick(device);
        if (element < axes.Length)
        {
            // Sticks go down where they grow; triggers rest at the lower end.
            var place = element >= SticksEnd ? 2 * value - 1 : element % 2 == 1 ? -value : value;
            // A trigger at 0 gives -32767, at 0.5 gives 0. A stick's Y at 1 gives -32767, which
            // ReadStick turns back into 1.
            SDL_SetJoystickVirtualAxis(held, (int)axes[element], (short)(place * short.MaxValue));
        }
        else
        {
            SDL_SetJoystickVirtualButton(held, (int)buttons[element - axes.Length], value > 0.5f);
        }

        // Pumping first brings the new state into what SDL answers. Noting it at once keeps a
        // press and a release within one frame apart.
        Sdl.Listen();
        Listen();
    }

    /// <summary>
    /// The stronger motor counts: 65535 and 0 give 1. A shake is logged by the call that follows
    /// it, as only then its length is known.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Feel(nint pad, ushort low, ushort high)
    {
        var held = (JoystickController)GCHandle.FromIntPtr(pad).Target;
        if (held.Felt > 0)
        {
            Log.Info($"{held.Name} {held.Id} has shaken: {held.Felt:0.0} for {Stopwatch.GetElapsedTime(held.feltSince).TotalSeconds:0.00} s");
        }

        (held.Felt, held.feltSince) = ((float)Math.Max(low, high) / ushort.MaxValue, Stopwatch.GetTimestamp());
        return true;
    }

    /// <summary>
    /// Real pads have no handle and are left alone. The joystick goes before the handle, which Feel
    /// needs.
    /// </summary>
    private void Detach()
    {
        if (self.IsAllocated)
        {
            SDL_DetachVirtualJoystick((SDL_JoystickID)Id);
            self.Free();
        }
    }
}
