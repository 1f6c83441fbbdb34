/*
 * Orders minions to play one of the record's combos when the commander's action strikes. OnShoot
 * gathers the minions not marked for destruction and passes all of them, or one drawn at random,
 * to Command. Command checks that the monster's current state may be interrupted, draws a combo by
 * weight and hands its skills to that monster's own state machine.
 */
namespace GameLogic;

public class MonsterCommandStateData : MonsterStateData
{
    public enum TargetType
    {
        RandomMinion = 0,
        AllMinions = 1,
        SelfOrRandomMinion = 2,
    }

    [ActionRef] public string actionData;
    public TargetType target;
    public ComboItem[] combos;

    public struct ComboItem
    {
        public int weight;

        /// <summary>Skills of the one who is commanded.</summary>
        public string[] skills;
    }
}

/// <summary>Makes minions play a combo of theirs, if they do nothing more important.</summary>
public class MonsterCommandState : MonsterState<MonsterCommandStateData>
{
    private int[] comboWeight;

    public override void OnLoad()
    {
        base.OnLoad();
        // Keeps the order of combos, so an index drawn from the weights also fits the combos.
        // Missing combos give an empty array instead of a failure.
        comboWeight = Array.ConvertAll(ConfigData.combos ?? [], static combo => combo.weight);
    }

    public override void OnEnter()
    {
        base.OnEnter();
        Owner.PlayAction(ConfigData.actionData.ToFinalAction(), false, OnShoot, Finish);
    }

    /// <summary>
    /// FindAll builds a new list, so OnShoot can insert the owner without changing Owner.Minions.
    /// </summary>
    private List<Monster> GetAllAliveMinion() => Owner.Minions.FindAll(static minion => !minion.MarkDestroy);

    private Action<FinalActionData> OnShoot => field ??= _ =>
    {
        var minions = GetAllAliveMinion();
        if (ConfigData.target == MonsterCommandStateData.TargetType.AllMinions)
        {
            minions.ForEach(Command);
            return;
        }

        if (ConfigData.target == MonsterCommandStateData.TargetType.SelfOrRandomMinion)
        {
            // Whoever commands is busy: a draw of itself commands nobody.
            minions.Insert(0, Owner);
        }

        if (minions.GetRandom() is { } chosen)
        {
            Command(chosen);
        }
    };

    private void Command(Monster monster)
    {
        if (monster.FSM is MonsterStrategyExFSM machine && machine.CurrentState is { } state && state.CanInterruptByCommand())
        {
            // Drawn anew for each monster, so under AllMinions they may play different combos. A
            // negative index means no combo was drawn, and the monster carries on.
            var combo = LSRandom.RandomByWeight(comboWeight);
            if (combo >= 0)
            {
                machine.ThinkCombos(ConfigData.combos[combo].skills, true);
            }
        }
    }
}
