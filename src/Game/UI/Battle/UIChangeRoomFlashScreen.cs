/*
 * Plays a flash whenever its object is enabled, by restarting the tweens and noting the time, and
 * switches the object off again once more than delayCloseTime has passed.
 */
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A flash over the change from room to room.</summary>
public sealed class UIChangeRoomFlashScreen : Component
{
    public float delayCloseTime = 0.25f;

    private double enabledAt;

    public void Show() => GameObject.SetActive(true);

    public void Close() => GameObject.SetActive(false);

    protected override void OnEnable()
    {
        enabledAt = GameTime.UnscaledNow;
        Tween.RestartAll(GameObject);
    }

    protected override void Update()
    {
        if (GameTime.UnscaledNow - enabledAt > delayCloseTime)
        {
            Close();
        }
    }
}
