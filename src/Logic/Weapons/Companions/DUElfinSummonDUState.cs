/*
 * Plays one action, creates a unit near the companion at the action's shoot moment and calls
 * Think(true) at its end.
 */
namespace GameLogic;

public class DUElfinSummonDUStateData : DUElfinStateData
{
    [ActionRef] public string actionData;
    [Ref(typeof(DynamicUnitDatabase))] public int duID;

    /// <summary>Where it comes, from the companion.</summary>
    public LSVector2 offset;
}

public class DUElfinSummonDUState : DUElfinState<DUElfinSummonDUStateData>
{
    public override void OnEnter()
    {
        base.OnEnter();
        // Comes before the action, since OnShoot hands SetDamageData to the new unit.
        Owner.UpdateSetDamage(false);
        Owner.ActionPlayer.PlayAction(ConfigData.actionData.ToFinalAction(), false, OnShoot, OnEnd);
    }

    /// <summary>
    /// If there is no record for duID nothing is created, yet the action still ends in Think.
    /// </summary>
    private void OnShoot(FinalActionData action) => DynamicUnitDatabase.Instance.Get(ConfigData.duID)?
        .CreateDynamicUnit(Owner.BodyPosition + ConfigData.offset, Owner.Scene, Owner.AttackGroupMask, Owner.SetDamageData);

    private void OnEnd(FinalActionData action) => FSM.Think(true);
}
