/*
 * Stretches a line between the shown bodies of two units, at spawn and again in each update, and
 * puts the optional end pieces on its ends.
 */
using System.Numerics;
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
        // If the entity or either unit is missing, line and end pieces stay where they were last
        // put.
        if (Entity is not { StartUnit: { } start, TargetUnit: { } target })
        {
            return;
        }

        var (from, to) = (DungeonUnitDisplayManager.Instance.GetShownBody(start), DungeonUnitDisplayManager.Instance.GetShownBody(target));
        buffLine.SetPositions(from, to);
        if (starPoint != null)
        {
            starPoint.Position = new Vector3(from, 0);
        }

        if (targetPoint != null)
        {
            targetPoint.Position = new Vector3(to, 0);
        }
    }
}
