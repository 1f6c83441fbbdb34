using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>Falls and tumbles for show; it meets nothing but its own floor.</summary>
public sealed class RigidBody2D : Component
{
    public Vector2 Velocity { get; set; }

    /// <summary>Degrees a second.</summary>
    public float AngularVelocity { get; set; }

    public float Mass { get; set; } = 1;

    public float Gravity { get; set; } = -9.8f;

    public float Drag { get; set; }

    /// <summary>Share of the speed kept when it hits the floor.</summary>
    public float Bounce { get; set; } = 0.4f;

    /// <summary>Height of the floor below the place where it began; none lets it fall.</summary>
    public float? Floor { get; set; }

    public void AddImpulse(Vector2 impulse) => Velocity += impulse / Mass;

    protected internal override void FixedUpdate()
    {
        const float step = 1 / 50f;
        Velocity = (Velocity + new Vector2(0, Gravity * step)) * float.Max(0, 1 - Drag * step);
        var position = Transform.LocalPosition + new Vector3(Velocity * step, 0);
        if (Floor is { } floor && position.Y < floor && Velocity.Y < 0)
        {
            position.Y = floor;
            Velocity = new Vector2(Velocity.X * 0.6f, -Velocity.Y * Bounce);
            AngularVelocity *= 0.5f;
        }

        Transform.LocalPosition = position;
        Transform.LocalRotation += AngularVelocity * step;
    }
}
