using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The device's battery, while the game covers what else would show it.</summary>
public sealed class UIMobileBatteryLevel : Component
{
    private const double interval = 30;
    private const int low = 20;

    public GameObject content;
    public ValueBar batteryBar;
    public Label batteryLevel;

    private double next;

    protected override void Update()
    {
        if (GameTime.UnscaledNow < next)
        {
            return;
        }

        next = GameTime.UnscaledNow + interval;
        var level = App.IsFullScreen ? UniBattery.GetBatteryLevel() : null;
        content.SetActive(level != null);
        batteryLevel.Text = StringPool.GetCachedString((int)(level ?? 0));
        batteryLevel.Color = level <= low ? Palette.Persimmon : Palette.Flash;
        (batteryBar.Max, batteryBar.Value) = (100, level ?? 0);
    }
}
