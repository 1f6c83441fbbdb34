using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A flash of lightning between two bodies. It stays a moment when the strike is over.</summary>
public sealed class DULightningChainDisplay : DynamicUnitDisplay<DULightningChain>
{
    public LineRenderer chain;

    /// <summary>Where either end was last seen; whoever is struck may be gone before the flash is drawn.</summary>
    private Vector2? from;
    private Vector2? to;

    public override bool CanUpdateAfterEntityDestroy => true;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        from = to = null;
        chain.GameObject.SetActive(false);
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        if (Entity is not { } flash)
        {
            return;
        }

        from = BodyOf(flash.LastTargetID) ?? from;
        to = BodyOf(flash.NowTargetID) ?? to;
        var isSeen = flash.Show && from != null && to != null;
        chain.GameObject.SetActive(isSeen);
        if (isSeen)
        {
            chain.SetPositions(from.Value, to.Value);
        }
    }

    /// <summary>None when the unit is not shown any more.</summary>
    private static Vector2? BodyOf(int unit) => DungeonUnitDisplayManager.Instance.GetDisplayById<DungeonUnitDisplay>(unit) is { } display
        ? new Vector2(display.BodyPosition.X, display.BodyPosition.Y)
        : null;
}
