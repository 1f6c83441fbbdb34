/*
 * Lays out a temporary folder of power supplies, one subfolder each with a small file per
 * property, and checks which charge UniBattery.Read reports.
 */
using System.IO;
using Xunit;

namespace Gravenmoor.Engine.Tests;

public sealed class BatteryTests
{
    [Fact]
    public void TheDevicesOwnBatteryCountsAndNotThatOfItsMouse()
    {
        var folder = Directory.CreateTempSubdirectory("power").FullName;
        Assert.Null(UniBattery.Read(folder));
        Put("AC", ("type", "Mains"), ("online", "1"));
        Put("hidpp_battery_0", ("type", "Battery"), ("scope", "Device"), ("capacity", "5"));
        // The mouse's 5 is passed over because of its scope, which BAT0 lacks.
        Assert.Null(UniBattery.Read(folder));
        Put("BAT0", ("type", "Battery"), ("capacity", "87"));
        Assert.Equal(87, UniBattery.Read(folder));
        Directory.Delete(folder, true);

        void Put(string supply, params (string Name, string Text)[] files)
        {
            Directory.CreateDirectory(Path.Combine(folder, supply));
            foreach (var (name, text) in files)
            {
                // The newline stands for how Linux ends such files; the number must be read
                // despite it.
                File.WriteAllText(Path.Combine(folder, supply, name), text + "\n");
            }
        }
    }
}
