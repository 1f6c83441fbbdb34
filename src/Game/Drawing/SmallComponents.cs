using System.Numerics;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Destroys what has fallen out of the world.</summary>
public sealed class AutoDestroyByPositon : Component
{
    public int minY = -100;

    protected override void Update()
    {
        if (Transform.Position.Y < minY)
        {
            GameObject.Destroy(GameObject, 3);
        }
    }
}

/// <summary>Gives a pooled object the scale and rotation back that it was made with.</summary>
public sealed class ResetTransform : Component, IDisplaySpawned
{
    private Vector2 origionScale;
    private float origionRotation;

    public void OnDisplaySpawned()
    {
        Transform.LocalScale = origionScale;
        Transform.LocalRotation = origionRotation;
    }

    protected override void Awake() => (origionScale, origionRotation) = (Transform.LocalScale, Transform.LocalRotation);
}

/// <summary>Pushes a loose prop once.</summary>
public sealed class AddForce2D : Component
{
    public Vector3 force;
    public float ratio = 1;

    protected override void Start()
    {
        force *= ratio;
        GetComponent<RigidBody2D>()?.AddImpulse(new Vector2(force.X, force.Y));
    }
}

/// <summary>A bar that grows with its value, and a mark at its end.</summary>
public sealed class ProgressBar : Component
{
    public SpriteRenderer progressBar;
    public Transform sliderTransform;
    public Color tintColor = Color.White;
    public float value;

    protected override void Update()
    {
        if (progressBar == null || sliderTransform == null)
        {
            return;
        }

        value = float.Clamp(value, 0, 1);
        var bar = progressBar.Transform;
        bar.LocalScale = new Vector2(value, 1);
        progressBar.Color = tintColor;
        var width = progressBar.Sprite == null ? 0 : progressBar.Sprite.Max.X - progressBar.Sprite.Min.X;
        sliderTransform.LocalPosition = new Vector3(bar.LocalPosition.X + width * value, 0, 0);
    }
}

public static class DungeonUtility
{
    public static void DestoryObject(GameObject obj) => GameObject.Destroy(obj);
}
