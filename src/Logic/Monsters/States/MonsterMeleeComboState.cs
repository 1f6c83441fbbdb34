/*
 * Plays the entries of combos as a chain of callbacks, in which the end of one action moves
 * comboIndex on and starts the next, until the last hands over to the state machine.
 */
namespace GameLogic;

public class MonsterMeleeComboStateData : MonsterStateData
{
    public bool canChangeFaceInCombo;

    /// <summary>At least one.</summary>
    public AttackActionData[] combos;
}

/// <summary>Several blows one after the other; each can hit the same target.</summary>
public class MonsterMeleeComboState : MonsterState<MonsterMeleeComboStateData>
{
    private int comboIndex;

    public override bool CanEnter(bool forceRestart) => base.CanEnter(forceRestart) && !(Owner.AimTarget is { } target && Owner.IsCutOff(target));

    public override void OnEnter()
    {
        base.OnEnter();
        FaceTarget();
        comboIndex = 0;
        PlayStrike();
    }

    private void PlayStrike() => Owner.PlayAction(ConfigData.combos[comboIndex].ToFinalData(), false, Strike, OnComboEnd);

    private Action<FinalActionData> OnComboEnd => field ??= _ =>
    {
        comboIndex++;
        if (comboIndex >= ConfigData.combos.Length)
        {
            FSM.Think(true);
            return;
        }

        if (ConfigData.canChangeFaceInCombo)
        {
            FaceTarget();
        }

        // The list holds over from the blow before; emptied here, it lets the next one hit a
        // target that was already struck.
        Owner.MeleeAttacker.ClearAttackTargetTimeList();
        PlayStrike();
    };
}
