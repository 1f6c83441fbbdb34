using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A flash of lightning between two bodies. It stays a moment when the strike is over.</summary>
public sealed class DULightningChainDisplay : DynamicUnitDisplay<DULightningChain>
{
    public LineRenderer chain;

    public override bool CanUpdateAfterEntityDestroy => true;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        chain.GameObject.SetActive(false);
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        if (Entity is not { } flash)
        {
            return;
        }

        chain.GameObject.SetActive(flash.Show);
        if (flash.Show)
        {
            chain.SetPositions(BodyOf(flash.LastTargetID) ?? chain.From, BodyOf(flash.NowTargetID) ?? chain.To);
        }
    }

    /// <summary>None when the unit is not shown any more.</summary>
    private static Vector2? BodyOf(int unit) => DungeonUnitDisplayManager.Instance.GetDisplayById<DungeonUnitDisplay>(unit) is { } display
        ? new Vector2(display.BodyPosition.X, display.BodyPosition.Y)
        : null;
}
