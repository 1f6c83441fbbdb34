using System.Numerics;
using Gravenmoor.Engine;

namespace Brindlex;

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
