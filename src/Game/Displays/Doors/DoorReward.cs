using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>The disc beside a door that tells what the room behind it pays, or what it is.</summary>
public sealed class DoorReward : Component
{
    public Image icon;

    public static DoorReward Create(Transform door, Direction direction)
    {
        var canvas = new GameObject("reward", door).AddComponent<WorldCanvas>();
        canvas.Size = new Vector2(100, 100);
        canvas.Transform.LocalPosition = direction switch
        {
            // Below the near wall lie the controls.
            Direction.Up => new Vector3(1.2f, 1.2f, 0),
            Direction.Down => new Vector3(1.45f, 0, 0),

            // A little into the room: broad screens end at its side walls.
            Direction.Right => new Vector3(0.35f, 1.45f, 0),
            _ => new Vector3(-0.35f, 1.45f, 0),
        };
        return Layouts.Create("world/door_reward", canvas.Content.Transform).GetComponent<DoorReward>();
    }

    /// <summary>None hides it.</summary>
    public void Show(string sprite)
    {
        GameObject.SetActive(!string.IsNullOrEmpty(sprite));
        if (!string.IsNullOrEmpty(sprite))
        {
            icon.Sprite = TextureManager.Instance.GetSprite(sprite);
        }
    }
}
