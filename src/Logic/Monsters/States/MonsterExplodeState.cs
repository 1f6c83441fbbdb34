/*
 * Plays one action that strikes around the monster and then ends its life. The body is switched
 * off on entry, invincibility begins with the strike, and the end of the action runs both halves
 * of the death in MonsterDeadState.
 */
namespace GameLogic;

public class MonsterExplodeStateData : MonsterStateData
{
    public AttackActionData actionData;
    [Ref(typeof(EffectDatabase))] public int explodeFX;
}

/// <summary>The monster bursts: a blow all around, and it is gone.</summary>
public class MonsterExplodeState : MonsterState<MonsterExplodeStateData>
{
    private const string key = "monster_explode_state";

    public override void OnEnter()
    {
        base.OnEnter();
        Owner.SetBodyEnabled(false);
        FaceTarget();
        Owner.PlayAction(ConfigData.actionData.ToFinalData(), false, OnShoot, OnAniEnd);
    }

    public override void OnExit()
    {
        Owner.invincible.SetValue(key, false);
        if (!Owner.MarkDestroy)
        {
            // Something kept it from bursting: it stands in the way again.
            Owner.SetBodyEnabled(true);
        }

        base.OnExit();
    }

    private void OnShoot(FinalActionData action)
    {
        Owner.invincible.SetValue(key, true);
        // Without a collider there is neither blow nor effect, but the invincibility set above
        // holds until OnExit.
        if (action.collider != null)
        {
            Strike(action);
            GameManager.ShowFX(Owner.BodyPosition, Owner.Scene, ConfigData.explodeFX, Owner.FaceDir.ToVector(), 0);
        }
    }

    private void OnAniEnd(FinalActionData action)
    {
        Owner.RemoveMinions();
        MonsterDeadState.DoDeadBegin(this);
        MonsterDeadState.DoDeadEnd(this);
        // Destroy comes last, because both halves of the death still work on Owner.
        DungeonUnitManager.Destroy(Owner);
    }
}
