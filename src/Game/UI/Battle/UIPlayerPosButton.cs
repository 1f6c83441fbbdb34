using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The player on the map. Chosen, it brings the map back to him.</summary>
public sealed class UIPlayerPosButton : Button, ISelect, IDeselect
{
    public void OnSelect()
    {
        if (GameLogic.GameManager.Instance.GetLocalPlayer() is { } player && MiniMapCamera.Instance is { } camera)
        {
            camera.position = player.Position.ToVector();
            camera.cameraOffset = default;
        }
    }

    public void OnDeselect() => Enabled = false;
}
