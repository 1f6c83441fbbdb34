/*
 * Drops ice on random cells around the witch, in the rhythm of the base emitter. Aim collects the
 * cells within reach when the gesture strikes, and each Emit draws one and takes it off the list.
 */
namespace GameLogic;

public class BossWitchDropIceStateData : MonsterStateData
{
    public RangeAttackActionData actionData;
    [Ref(typeof(DynamicUnitDatabase))] public int duID;
    public int num = 10;

    /// <summary>Seconds between two of them.</summary>
    public FP interval = 0.1f;
}

/// <summary>Ice falls all around her, never twice on one cell.</summary>
public class BossWitchDropIceState : BossWitchEmitterState<BossWitchDropIceStateData>
{
    private static readonly FP reach = 10;

    private readonly List<LSVector2> allRandomGridPos = [];

    protected override RangeAttackActionData Action => ConfigData.actionData;

    protected override int DynamicUnitID => ConfigData.duID;

    protected override FP Interval => ConfigData.interval;

    protected override int Total => ConfigData.num;

    protected override void Aim()
    {
        Owner.Scene.GetGridsInCircle(Owner.BodyPosition, reach, GroundMaterialDatabase.Instance.AllPassMask, allRandomGridPos);
        // Without a target, one piece falls at once on a random living player. It comes on top of
        // Total: with num 10 there can be 11.
        if (Owner.AimTarget == null && Owner.Scene.AllAlivePlayers.GetRandom() is { } player)
        {
            Place(player.Position);
        }
    }

    protected override void Emit()
    {
        // With no cells left a tick places nothing, but the base still counts it, so the state can
        // end.
        if (allRandomGridPos.Count == 0)
        {
            return;
        }

        var chosen = LSRandom.Range(0, allRandomGridPos.Count);
        Place(allRandomGridPos[chosen]);
        allRandomGridPos.RemoveAt(chosen);
    }
}
