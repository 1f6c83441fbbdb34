/*
 * Counts the matching monsters in the owner's scene at each update and brings the stacks of one
 * buff to that number divided by a ratio. Begin hooks the counting to the owner's update; End
 * unhooks it and removes the buff.
 */
namespace GameLogic;

public class UpgradeCardAddDmgPerMonsterData : UpgradeAffixData
{
    /// <summary>Which monsters count; bits of a mask.</summary>
    public enum StateType
    {
        /// <summary>Every living monster.</summary>
        Normal = 0,

        /// <summary>
        /// Values are bit positions, not flags: InFreeze is 1 &lt;&lt; 1 = 2 and InPoison 1
        /// &lt;&lt; 2 = 4, so a mask of 6 takes monsters that are frozen or poisoned.
        /// </summary>
        InFreeze = 1,
        InPoison = 2,
        InSlowDown = 3,
    }

    [Ref(typeof(BuffDatabase))] public int buffID;

    /// <summary>Monsters for each stack.</summary>
    public FP monsterBuffRatio = FP.One;

    /// <summary>
    /// At -1 all bits are set, so every living monster counts.
    /// </summary>
    public int stateTypeMask = -1;
}

/// <summary>Keeps a buff stacked on the hero by the number of monsters in the room, beside its affixes.</summary>
public class UpgradeCardAddDmgPerMonster : UpgradeAffix, IConfiguredBy<UpgradeCardAddDmgPerMonsterData>
{
    private new UpgradeCardAddDmgPerMonsterData ConfigData => (UpgradeCardAddDmgPerMonsterData)base.ConfigData;

    /// <summary>Added to the buff's time, so that it lasts until the chip takes it away.</summary>
    private static readonly FP endless = -99;

    protected override void Begin() => Owner.onUpdate += OnUpdate;

    protected override void End()
    {
        Owner.onUpdate -= OnUpdate;
        Owner.BuffContainer.RemoveBuffByID(ConfigData.buffID, true);
    }

    private void OnUpdate(FP deltaTime)
    {
        // Six monsters at a ratio of 2 make 3 stacks. The ratio divides, so it must not be zero.
        var target = LSMath.Whole((FP)CountMonsters() / ConfigData.monsterBuffRatio);
        var current = StacksOf(ConfigData.buffID);
        if (target == current)
        {
            return;
        }

        // From 1 to 3 this attaches twice; when the number falls it does nothing, and only the
        // loop below acts.
        for (var i = current; i < target; i++)
        {
            Owner.AttachBuff(ConfigData.buffID, Owner.Attr.ToBuffEnhance(), Owner.GetTransmitDamage(false, false));
        }

        foreach (var buff in Owner.BuffContainer.GetBuffByID(ConfigData.buffID))
        {
            buff.Stack(target, true);
            buff.SetDurationDelay(endless);
        }
    }

    private int CountMonsters()
    {
        var count = 0;
        foreach (var monster in Owner.Scene.monsters)
        {
            // One shared bit is enough. Bit 0 is set for each monster, so a mask that has it
            // ignores the other states.
            if (!monster.IsDead && (StatesOf(monster) & ConfigData.stateTypeMask) != 0)
            {
                count++;
            }
        }

        return count;
    }

    private int StacksOf(int id)
    {
        foreach (var buff in Owner.BuffContainer.GetAllBuff())
        {
            if (buff.ConfigData.DataId == id)
            {
                return buff.StackNum;
            }
        }

        // Zero makes OnUpdate attach the buff as soon as a stack is due.
        return 0;
    }

    private static int StatesOf(Monster monster) =>
        1 << (int)UpgradeCardAddDmgPerMonsterData.StateType.Normal
        | (monster.InFreeze ? 1 << (int)UpgradeCardAddDmgPerMonsterData.StateType.InFreeze : 0)
        | (monster.InPoison ? 1 << (int)UpgradeCardAddDmgPerMonsterData.StateType.InPoison : 0)
        | (monster.InSlowDown ? 1 << (int)UpgradeCardAddDmgPerMonsterData.StateType.InSlowDown : 0);
}
