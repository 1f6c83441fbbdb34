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
