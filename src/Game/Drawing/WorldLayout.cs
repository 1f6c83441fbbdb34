using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Puts a written piece of interface over a unit in the world; it needs a world canvas beside it.</summary>
public sealed class WorldLayout : Component
{
    public string layout;

    protected override void Awake()
    {
        var canvas = GetComponent<WorldCanvas>();
        Layouts.Create(layout, canvas.Content.Transform);
        canvas.Content.GameObject.SetLayerInChildren(GameObject.Layer);
    }
}
