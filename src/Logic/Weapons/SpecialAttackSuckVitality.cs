using CustomEvents;

namespace GameLogic;

public class SpecialAttackSuckVitalityData : SpecialAttackData
{
    [ActionRef] public string actionData;
    public FP range = 2;
}

/// <summary>Draws a drop of vitality out of every monster around; it hurts none.</summary>
public class SpecialAttackSuckVitality : OneActionSpecialAttack<SpecialAttackSuckVitalityData>
{
    protected override string Action => Data.actionData;

    protected override void OnShoot(FinalActionData action)
    {
        var count = 0;
        foreach (var monster in Owner.Scene.monsters)
        {
            if (monster.IsAlive && LSVector2.Distance(monster.BodyPosition, Owner.BodyPosition) <= Data.range)
            {
                count++;
                GameManager.ShowFlyingSoul(Owner.UnitId, monster.BodyPosition, FlyingSoulType.White, -1);
            }
        }

        if (count > 0)
        {
            Owner.Attr.AddVitality(count, true, true);
        }
    }
}
