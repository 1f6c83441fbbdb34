/*
 * Gives the hero vitality for the living monsters around him at the moment the action fires.
 * Distance is measured from body to body, and a monster exactly at the range still counts.
 */
using CustomEvents;

namespace GameLogic;

public class SpecialAttackSuckVitalityData : SpecialAttackData
{
    [ActionRef] public string actionData;
    public FP range = 2;

    /// <summary>Out of each foe.</summary>
    public int vitality = 1;
}

/// <summary>Draws vitality out of every monster around; it hurts none.</summary>
public class SpecialAttackSuckVitality : OneActionSpecialAttack<SpecialAttackSuckVitalityData>
{
    protected override string Action => Data.actionData;

    protected override void OnShoot(FinalActionData action)
    {
        var sum = 0;
        foreach (var monster in Owner.Scene.monsters)
        {
            if (monster.IsAlive && LSVector2.Distance(monster.BodyPosition, Owner.BodyPosition) <= Data.range)
            {
                sum += Data.vitality;
                GameManager.ShowFlyingSoul(Owner.UnitId, monster.BodyPosition, FlyingSoulType.Normal, -1);
            }
        }

        // Added in one call: three monsters at 1 each give a single 3, and with nobody in range
        // the call is left out.
        if (sum > 0)
        {
            Owner.Attr.AddVitality(sum, true, true);
        }
    }
}
