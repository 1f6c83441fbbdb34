namespace GameLogic;

public class MonsterDeadStateData : MonsterStateData
{
    [ActionRef] public string actionData;

    /// <summary>Its living minions die with it.</summary>
    public bool removeMinions = true;

    /// <summary>Another takes its place: nothing drops and nobody counts the death.</summary>
    public bool isApparentDeath;

    public ShowFXData fxData;
}

/// <summary>The end of a monster: it is dead at once, and gone when its last action is over.</summary>
public class MonsterDeadState : MonsterState<MonsterDeadStateData>
{
    private const string key = "monster_dead";

    /// <summary>All kinds of buffs.</summary>
    private const int everyType = -1;

    public override ActorLiveState LiveStateType => ActorLiveState.Dead;

    public override void OnEnter()
    {
        var isDying = Owner.LiveState == ActorLiveState.Dead;
        base.OnEnter();
        Owner.IsApparentDeath = ConfigData.isApparentDeath;
        if (ConfigData.removeMinions)
        {
            Owner.RemoveMinions();
        }

        Owner.invincible.SetValue(key, true);
        if (!isDying)
        {
            // An egg that is broken as its time runs out bursts as well, but is killed once.
            DoDeadBegin(this);
        }

        // Thawed by its end it would stand up again, and die again.
        Owner.cannotAttachBuff.SetValue(key, true);
        PlayAtOnce(ConfigData.actionData, OnAniEnd);
        GameManager.ShowFX(Owner.Position, Owner.Scene, ConfigData.fxData, Owner.FaceDir.ToVector());
    }

    public override void OnExit()
    {
        Owner.invincible.SetValue(key, false);
        Owner.cannotAttachBuff.SetValue(key, false);
        base.OnExit();
    }

    protected virtual void OnAniEnd(FinalActionData action)
    {
        DoDeadEnd(this);
        DungeonUnitManager.Destroy(Owner);
    }

    /// <summary>First half of a death, for every state that ends its monster's life.</summary>
    public static void DoDeadBegin(MonsterState state)
    {
        var monster = state.Owner;
        monster.OnEnterDeadState();
        foreach (var buff in monster.BuffContainer.GetAllBuff())
        {
            monster.buffsBeforeDead.Add(buff.ConfigData.DataId);
        }

        monster.ResetCrowdControl(false, true);
        monster.BuffContainer.ClearAllBuff(BuffClearLevel.Hard, everyType, true);
        monster.Attr.SetHp(0, false);
        monster.AimTarget = null;
        monster.SetBodyEnabled(false);
        if (monster.LastHurtInfo.damage is { Source: Player killer } damage && damage.SourceType == typeof(Player))
        {
            killer.OnKilledMonster(monster, monster.LastHurtInfo);
        }

        monster.buffsBeforeDead.Clear();
        if (monster.Data.actorType == ActorType.Boss)
        {
            Services.Profile.OnBossKilled();
        }
    }

    /// <summary>Second half: statistics and loot.</summary>
    public static void DoDeadEnd(MonsterState state) => state.Owner.OnAfterDead();
}
