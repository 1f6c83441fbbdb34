using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A line between two units that share something.</summary>
public sealed class DUBuffLineDisplay : DynamicUnitDisplay<DUBuffLine>
{
    public LineRenderer buffLine;
    [Optional] public Transform starPoint;
    [Optional] public Transform targetPoint;

    public override bool DisplayInAllRoom => true;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        Follow();
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        Follow();
    }

    private void Follow()
    {
        if (Entity is not { StartUnit: { } start, TargetUnit: { } target })
        {
            return;
        }

        buffLine.SetPositions(start.BodyPosition.ToVector2(), target.BodyPosition.ToVector2());
        if (starPoint != null)
        {
            starPoint.Position = start.BodyPosition.ToVector();
        }

        if (targetPoint != null)
        {
            targetPoint.Position = target.BodyPosition.ToVector();
        }
    }
}
