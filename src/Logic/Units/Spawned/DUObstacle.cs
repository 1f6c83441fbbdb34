/*
 * Gives the unit a collider on the platform layer, built from its record in Init; PlatformBox is
 * not set before that.
 */
namespace GameLogic;

public class DUObstacleData : DynamicUnitData
{
    public Collider2DData platformCollider;
}

/// <summary>Stands in everybody's way.</summary>
public class DUObstacle : DynamicUnit<DUObstacleData>
{
    public LSCollider2D PlatformBox { get; private set; }

    public override void Init(TransmitDamageData setDmg, int attackGroupMask)
    {
        base.Init(setDmg, attackGroupMask);
        PlatformBox = AddArea(Data.platformCollider, GameManager.PlatformBoxLayer, false, false);
    }
}
