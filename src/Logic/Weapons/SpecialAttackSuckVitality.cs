using CustomEvents;

namespace GameLogic;

public partial class SpecialAttackSuckVitalityData : SpecialAttackData
{
    [ActionRef] public string actionData;
    public FP range = 2;
}

/// <summary>Draws a drop of vitality out of every monster around; it hurts none.</summary>
public partial class SpecialAttackSuckVitality : SpecialAttack<SpecialAttackSuckVitalityData>
{
    private bool actionEnd = true;

    public override bool Using => !actionEnd;

    public override bool CanFlipable => Owner.ActionPlayer.CurrentActionFlipable;

    public override bool CanInputable => Owner.ActionPlayer.CurrentActionInputable;

    public override bool CanComboOrIdle => Owner.ActionPlayer.CurrentActionChangeable;

    public override bool CanMove => Owner.ActionPlayer.CurrentActionMoveable;

    public override void ResetState()
    {
        base.ResetState();
        actionEnd = true;
    }

    public override void SpecialButtonDown(ActorActivityContext context)
    {
        if (actionEnd)
        {
            actionEnd = false;
            Owner.OnSpecialAttackWorkBegin(context.ShouldFaceDirection);
            Owner.PlayAction(Data.actionData.ToFinalAction(), false, OnShoot, OnAniEnd);
        }
    }

    public override void SpecialButtonUp(ActorActivityContext context) { }

    public override void OnExitSpecialAttackState() => EndWork();

    private void OnShoot(FinalActionData action)
    {
        var count = 0;
        foreach (var monster in Owner.Scene.monsters)
        {
            if (monster.IsAlive && LSVector2.Distance(monster.BodyPosition, Owner.BodyPosition) <= Data.range)
            {
                count++;
                GameManager.ShowFlyingSoul(Owner.UnitId, monster.BodyPosition, FlyingSoulType.Normal, -1);
            }
        }

        if (count > 0)
        {
            Owner.Attr.AddVitality(count, true, true);
        }
    }

    private void OnAniEnd(FinalActionData action) => actionEnd = true;
}
