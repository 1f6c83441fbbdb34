using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A flash over the change from room to room.</summary>
public sealed class UIChangeRoomFlashScreen : Component
{
    public void Show() => GameObject.SetActive(true);

    public void Close() => GameObject.SetActive(false);
}
