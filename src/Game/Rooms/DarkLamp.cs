using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>The sprite on its object shines only where the room itself has no light.</summary>
public sealed class DarkLamp : Component
{
    private SpriteRenderer glow;
    private Color full;

    protected override void Awake()
    {
        glow = GetComponent<SpriteRenderer>();
        full = glow.Color;
    }

    protected override void Update() => glow.Color = full.WithAlpha(full.A * LightingPostProcess.Darkness);
}
