using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The device's battery, while the game covers what else would show it.</summary>
public sealed class UIMobileBatteryLevel : Component
{
    /// <summary>Some batteries take so long to answer that asking each second would be seen in the game.</summary>
    private const double interval = 30;
    private const int low = 20;

    public GameObject content;
    public ValueBar batteryBar;
    public Label batteryLevel;

    private double next;
    private bool isCovering;

    protected override void Update()
    {
        if (GameTime.UnscaledNow < next && App.IsFullScreen == isCovering)
        {
            return;
        }

        (next, isCovering) = (GameTime.UnscaledNow + interval, App.IsFullScreen);
        var level = isCovering ? UniBattery.GetBatteryLevel() : null;
        content.SetActive(level != null);
        batteryLevel.Text = StringPool.GetCachedString((int)(level ?? 0));
        batteryLevel.Color = level <= low ? Palette.Persimmon : Palette.Flash;
        (batteryBar.Max, batteryBar.Value) = (100, level ?? 0);
    }
}
