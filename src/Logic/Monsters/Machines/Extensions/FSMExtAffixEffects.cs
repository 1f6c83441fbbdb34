/*
 * Builds and runs what a monster does when an affix condition is met. CreateEntity makes the
 * effect for a data record and passes it the record and its affix through ReadConfig, which must
 * come before DoEffect, since the effects read both. From there Owner is the affix, Owner.Owner
 * the state machine and Owner.Owner.Owner the monster.
 */
using CustomEvents;

namespace GameLogic;

public abstract class FSMExtAffixEffectData
{
    public FSMExtAffixEffect CreateEntity(FSMExtAffix owner)
    {
        var effect = DataFactory.Create<FSMExtAffixEffect>(this);
        effect.ReadConfig(this, owner);
        return effect;
    }
}

/// <summary>What a monster does when its condition is met.</summary>
public abstract class FSMExtAffixEffect
{
    public FSMExtAffixEffectData Data { get; private set; }

    public FSMExtAffix Owner { get; private set; }

    public void ReadConfig(FSMExtAffixEffectData data, FSMExtAffix owner)
    {
        Data = data;
        Owner = owner;
    }

    public abstract void DoEffect();

    /// <summary>
    /// The effects below do not override this, so what they did stays when the condition undoes
    /// them.
    /// </summary>
    public virtual void UnDoEffect() { }
}

/// <summary>The same with a record of its own.</summary>
public abstract class FSMExtAffixEffect<TData> : FSMExtAffixEffect, IConfiguredBy<TData> where TData : FSMExtAffixEffectData
{
    /// <summary>
    /// Relies on the factory pairing each effect with its own kind of record; another kind would
    /// make the cast throw.
    /// </summary>
    public new TData Data => (TData)base.Data;
}

public class FSMExtAffixEffectChangeStateData : FSMExtAffixEffectData
{
    public string stateName;

    /// <summary>Only when the state is ready; otherwise in any case.</summary>
    public bool checkStateCond;
}

/// <summary>Leaves whatever it does for another state.</summary>
public class FSMExtAffixEffectChangeState : FSMExtAffixEffect<FSMExtAffixEffectChangeStateData>
{
    public override void DoEffect()
    {
        // A missing name, a dead monster or, if asked for, a state that is not ready leaves
        // everything as it is, the action's sound included.
        if (string.IsNullOrEmpty(Data.stateName) || Owner.Owner.Owner.IsDead || (Data.checkStateCond && !Owner.Owner.CanEnterState(Data.stateName, true)))
        {
            return;
        }

        Owner.Owner.MustDo(Data.stateName);
        Owner.Owner.Owner.InvokeEvent(default(StopActionAudio));
    }
}

public class FSMExtAffixEffectSetVariableData : FSMExtAffixEffectData
{
    public string name;
    public int value;
}

/// <summary>Keeps a number for the machine's conditions.</summary>
public class FSMExtAffixEffectSetVariable : FSMExtAffixEffect<FSMExtAffixEffectSetVariableData>
{
    /// <summary>
    /// The same number is set each time, so a repeat does not add up.
    /// </summary>
    public override void DoEffect() => Owner.Owner.SetValue(Data.name, Data.value);
}

public class FSMExtAffixEffectSplitData : FSMExtAffixEffectData
{
    [Ref(typeof(MonsterDatabase))] public int splitMonster;
    [Ref(typeof(EffectDatabase))] public int monsterSpawnFX;
    public int num = 2;
    public FP range = 1;
}

/// <summary>Others take the monster's place.</summary>
public class FSMExtAffixEffectSplit : FSMExtAffixEffect<FSMExtAffixEffectSplitData>
{
    public override void DoEffect()
    {
        var monster = Owner.Owner.Owner;
        if (monster.MarkDestroy)
        {
            // The rest of a volley still meets it: it falls apart once.
            return;
        }

        monster.IsApparentDeath = true;
        // Comes before the lookup, so with an unknown splitMonster the monster still goes and
        // nothing takes its place.
        DungeonUnitManager.Destroy(monster);
        if (MonsterDatabase.Instance.Get(Data.splitMonster) is not { } data)
        {
            return;
        }

        // The range counts to either side: 1 gives a square with sides of 2.
        var cells = monster.Scene.GetGridsInRectBySize(monster.BodyPosition, LSVector2.one * (Data.range * 2), GroundMaterialDatabase.Instance.GroundMask);
        for (var i = 0; i < Data.num; i++)
        {
            // A drawn cell stays in the list, so two may appear on the same one. Without any
            // ground cell they all appear where the monster stood.
            var place = cells.Count > 0 ? cells.GetRandom() : monster.Position;
            DungeonUnitManager.CreateMonsterByData(place, monster.Scene, data).SpawnFX = Data.monsterSpawnFX;
        }
    }
}
