/*
 * Plays one action and, at its strike, heals the living monster with the smallest HpShare in the
 * scene; the healer itself is not excluded. The choice is made on the way in and again at the
 * strike, as hit points may change in between.
 */
namespace GameLogic;

public class MonsterHealTargetStateData : MonsterStateData
{
    public HealActionData healAction;
    [Ref(typeof(EffectDatabase))] public int healFX;
}

/// <summary>Heals whoever of the room's monsters has the smallest share of its hit points left.</summary>
public class MonsterHealTargetState : MonsterState<MonsterHealTargetStateData>
{
    /// <summary>
    /// If even the worst has a full share, nobody needs healing and the state is refused.
    /// </summary>
    public override bool CanEnter(bool forceRestart) => base.CanEnter(forceRestart) && FindMostWounded() is { } monster && monster.Attr.HpShare < FP.One;

    public override void OnEnter()
    {
        base.OnEnter();
        Owner.PlayAction(ConfigData.healAction.ToFinalData(), false, OnHealTarget, Finish);
    }

    private Monster FindMostWounded()
    {
        Monster worst = null;
        foreach (var monster in Owner.Scene.monsters)
        {
            // Only a smaller share replaces the current choice, so among equals the first in the
            // list wins.
            if (monster.LiveState == ActorLiveState.Alive && monster.Attr.Hp > 0 && (worst == null || monster.Attr.HpShare < worst.Attr.HpShare))
            {
                worst = monster;
            }
        }

        return worst;
    }

    private Action<FinalActionData> OnHealTarget => field ??= action =>
    {
        if (FindMostWounded() is { } monster)
        {
            // The amount depends on the healer, not the healed: a dmgRatio of 0.5 with a panel
            // damage of 30 gives 15.
            monster.Attr.AddHp(LSMath.Whole(action.dmgRatio * Owner.PanelDamageInGame), true);
            monster.ShowFXOnBody(ConfigData.healFX, true, monster.Data.bodyPositionOffset, null, true);
        }
    };
}
