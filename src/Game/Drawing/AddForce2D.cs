/*
 * Scales the force by the ratio at the start and gives its X and Y to the rigid body as one
 * impulse; without a body nothing happens.
 */
using System.Numerics;
using Gravenmoor.Engine;

namespace Brindlex;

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
