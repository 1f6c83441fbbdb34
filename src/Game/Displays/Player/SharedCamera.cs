using System.Numerics;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Shows all players at this device: the camera follows the corners of the box around them.</summary>
public sealed class SharedCamera : Component
{
    private readonly GameObject lowerLeft = new("lower left player");
    private readonly GameObject upperRight = new("upper right player");

    /// <summary>For one floor: the players' displays are new on the next.</summary>
    public static void Begin() => new GameObject("shared camera").AddComponent<SharedCamera>();

    protected override void Awake()
    {
        CameraRig.Instance?.AddCameraTarget(lowerLeft.Transform);
        CameraRig.Instance?.AddCameraTarget(upperRight.Transform);
    }

    protected override void Update()
    {
        var players = GameManager.Instance.playerDisplays.Values;
        if (players.Count == 0)
        {
            GameObject.Destroy(lowerLeft);
            GameObject.Destroy(upperRight);
            GameObject.Destroy(GameObject);
            return;
        }

        var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (var player in players)
        {
            (min, max) = (Vector3.Min(min, player.Position), Vector3.Max(max, player.Position));
        }

        (lowerLeft.Transform.Position, upperRight.Transform.Position) = (min, max);
    }
}
