using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The player on the map. Chosen with keys or pressed, it brings the map back to him.</summary>
public sealed class UIPlayerPosButton : Button, ISelect, IDeselect
{
    private bool isChosen;

    /// <summary>The map does not go away under a mouse that only comes across him.</summary>
    public void OnSelect()
    {
        Enabled = true;
        isChosen = UIEvents.Selected == GameObject;
        if (isChosen)
        {
            ShowPlayer();
        }
    }

    public void OnDeselect() => Enabled = !isChosen;

    public override void OnPointerClick(PointerEvent pointer) => ShowPlayer();

    private static void ShowPlayer()
    {
        if (GameLogic.GameManager.Instance.GetLocalPlayer() is { } player && MiniMapCamera.Instance is { } camera)
        {
            camera.position = player.Position.ToVector();
            camera.cameraOffset = default;
        }
    }
}
