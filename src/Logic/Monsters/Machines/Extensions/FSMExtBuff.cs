/*
 * Hands a buff to the monster itself, to its minions or to others in its scene, at intervals of a
 * little over a second. Update picks the list to walk, IsTarget narrows it, and AddBuff decides
 * whether a candidate still needs the buff. Destroy takes the buff away again, so it does not
 * outlast its giver.
 */
using CustomEvents;

namespace GameLogic;

public class FSMExtBuffData : StateMachineExtensionData
{
    [Ref(typeof(BuffDatabase))] public int buff;
    public Target target = Target.Summon;

    /// <summary>Whoever has lost the buff gets it again; otherwise each gets it once.</summary>
    public bool repeatAttach = true;

    /// <summary>Drawn from the monster to those that it strengthens.</summary>
    [Ref(typeof(EffectDatabase))] public int line;

    public enum Target
    {
        Self = 0,
        OtherMonster = 1,
        Summon = 2,
        MirrorImage = 3,
        AllMinion = 4,
        All = 5,
    }
}

/// <summary>Strengthens others about once a second, as long as it lives.</summary>
public class FSMExtBuff : StateMachineExtension<FSMExtBuffData>
{
    private readonly HashSet<Monster> assignedMonster = [];
    private FP lastAddTime;

    private Monster Monster => (Monster)Owner.Owner;

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        // Starts from zero, so the first round waits until the logic clock has passed one second.
        if (LogicTimer.Now <= lastAddTime + FP.One)
        {
            return;
        }

        lastAddTime = LogicTimer.Now;
        if (Data.target == FSMExtBuffData.Target.Self)
        {
            AddBuff(Monster);
            return;
        }

        // OtherMonster and All look through the whole scene; the remaining choices look through
        // the minions.
        var isInRoom = Data.target is FSMExtBuffData.Target.OtherMonster or FSMExtBuffData.Target.All;
        foreach (var other in isInRoom ? Monster.Scene.monsters : Monster.Minions)
        {
            if (!other.IsDead && IsTarget(other))
            {
                AddBuff(other);
            }
        }
    }

    public override void Destroy()
    {
        // Goes by the scene's list because assignedMonster stays empty while repeatAttach is on.
        foreach (var monster in Monster.Scene.monsters)
        {
            monster.BuffContainer.RemoveBuffByID(Data.buff, true);
        }

        base.Destroy();
    }

    /// <summary>
    /// AllMinion and All both end in the last arm; they differ by the list that Update walks. All
    /// does not leave out the monster itself.
    /// </summary>
    private bool IsTarget(Monster other) => Data.target switch
    {
        FSMExtBuffData.Target.OtherMonster => other != Monster,
        FSMExtBuffData.Target.Summon => other.MinionType == MinionType.Summon,
        FSMExtBuffData.Target.MirrorImage => other.MinionType == MinionType.MirrorImage,
        _ => true,
    };

    private void AddBuff(Monster target)
    {
        // Who has the buff already when its turn comes does not get it later either.
        if ((!Data.repeatAttach && !assignedMonster.Add(target)) || target.BuffContainer.Holds(Data.buff))
        {
            return;
        }

        target.AttachBuff(Data.buff, Monster.Attr.ToBuffEnhance(), Monster.GetTransmitDamage(false, false));
        if (Data.repeatAttach)
        {
            Monster.InvokeEvent(new ShowLineConnect { lineEffectID = Data.line, target = target });
        }
    }
}
