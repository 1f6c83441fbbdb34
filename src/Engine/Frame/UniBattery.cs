/*
 * Asks the system for the charge in percent: on Windows through a kernel32 call, on Linux from the
 * text files the kernel keeps for each power supply, elsewhere not at all. Null stands for a
 * failed query as well as for no battery.
 */
using System;
using System.Globalization;
using System.IO;
using System.Runtime.InteropServices;

namespace Gravenmoor.Engine;

/// <summary>How full the device's battery is.</summary>
public static partial class UniBattery
{
    private const byte unknown = 255;

    /// <returns>Percent; nothing for a device without a battery.</returns>
    public static float? GetBatteryLevel()
    {
        if (OperatingSystem.IsWindows())
        {
            return GetSystemPowerStatus(out var status) && status.Percent != unknown ? status.Percent : null;
        }

        return OperatingSystem.IsLinux() ? Read("/sys/class/power_supply") : null;
    }

    /// <param name="folder">A folder in it for each supply; mice and gamepads have some too.</param>
    public static float? Read(string folder)
    {
        try
        {
            foreach (var supply in Directory.Exists(folder) ? Directory.GetDirectories(folder) : [])
            {
                var scope = Path.Combine(supply, "scope");
                // A supply without a scope file counts as the device's own; one that says Device
                // is passed over. Trim takes off the line end that these files carry.
                if (File.ReadAllText(Path.Combine(supply, "type")).Trim() == "Battery" && !(File.Exists(scope) && File.ReadAllText(scope).Trim() == "Device"))
                {
                    return float.Parse(File.ReadAllText(Path.Combine(supply, "capacity")), CultureInfo.InvariantCulture);
                }
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or FormatException)
        {
            // One that was just taken out.
        }

        return null;
    }

    [LibraryImport("kernel32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool GetSystemPowerStatus(out PowerStatus status);

    /// <summary>
    /// Windows fills this by position, four bytes and two ints, so order and types must stay, even
    /// of fields that nothing here reads.
    /// </summary>
    private struct PowerStatus
    {
        public byte Line;
        public byte Battery;
        public byte Percent;
        public byte Saver;
        public int Seconds;
        public int FullSeconds;
    }
}
