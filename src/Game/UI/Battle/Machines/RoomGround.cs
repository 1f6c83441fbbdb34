using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Wall and floor of the room in which the player stands, seen from near.</summary>
public sealed class RoomGround : Component
{
    public Image wall;
    public Image floor;

    protected override void OnEnable()
    {
        if (GameLogic.GameManager.Instance.GetLocalPlayer()?.Scene?.name is { } room && room.StartsWith(GameLogic.RoomFlowCommon.ScenePrefix, System.StringComparison.Ordinal))
        {
            var theme = RoomView.ThemeOf(room);
            wall.Sprite = Sprites.Get($"tiles/{theme}/wall_face_1");
            floor.Sprite = Sprites.Get($"tiles/{theme}/floor_1");
        }
    }
}
