namespace GameLogic;

public abstract class FSMExtAffixCondData
{
    public FSMExtAffixCond CreateEntity(FSMExtAffix owner)
    {
        var condition = DataFactory.Create<FSMExtAffixCond>(this);
        condition.ReadConfig(this, owner);
        return condition;
    }
}

/// <summary>Waits for something to happen to its monster.</summary>
public abstract class FSMExtAffixCond
{
    public FSMExtAffixCondData Data { get; private set; }

    public FSMExtAffix Owner { get; private set; }

    protected Monster Monster => Owner.Owner.Owner;

    public void ReadConfig(FSMExtAffixCondData data, FSMExtAffix owner)
    {
        Data = data;
        Owner = owner;
    }

    public virtual void OnStart() { }

    public virtual void OnRemove() { }
}

/// <summary>The same with a record of its own.</summary>
public abstract class FSMExtAffixCond<TData> : FSMExtAffixCond, IConfiguredBy<TData> where TData : FSMExtAffixCondData
{
    public new TData Data => (TData)base.Data;
}

public class FSMExtAffixOnStartData : FSMExtAffixCondData;

/// <summary>It is made.</summary>
public class FSMExtAffixOnStart : FSMExtAffixCond<FSMExtAffixOnStartData>
{
    public override void OnStart()
    {
        base.OnStart();
        Owner.DoAllEffect();
    }

    public override void OnRemove()
    {
        Owner.UnDoAllEffect();
        base.OnRemove();
    }
}

public class FSMExtAffixOnHurtData : FSMExtAffixCondData
{
    /// <summary>Only hits in this state count, from its beginning on; all hits when it is empty.</summary>
    public string stateName;

    public int hurtCount = 3;
}

/// <summary>It is hit so many times.</summary>
public class FSMExtAffixOnHurt : FSMExtAffixCond<FSMExtAffixOnHurtData>
{
    private int count;

    private bool IsInState => Owner.Owner.CurrentState?.Name == Data.stateName;

    public override void OnStart()
    {
        base.OnStart();
        Monster.onHurtAfterCalculate += OnHurt;
        Monster.onStateEnter += OnStateEnter;
    }

    public override void OnRemove()
    {
        Monster.onHurtAfterCalculate -= OnHurt;
        Monster.onStateEnter -= OnStateEnter;
        base.OnRemove();
    }

    private void OnStateEnter(State state)
    {
        if (!string.IsNullOrEmpty(Data.stateName) && IsInState)
        {
            count = 0;
        }
    }

    private void OnHurt(AttackInfo info)
    {
        if (info.entityAttack && (string.IsNullOrEmpty(Data.stateName) || IsInState) && ++count >= Data.hurtCount)
        {
            count = 0;
            Owner.DoAllEffect();
        }
    }
}

public class FSMExtAffixOnMeleeAttackData : FSMExtAffixCondData;

/// <summary>Its own blow meets a player.</summary>
public class FSMExtAffixOnMeleeAttack : FSMExtAffixCond<FSMExtAffixOnMeleeAttackData>
{
    public override void OnStart()
    {
        base.OnStart();
        Monster.onMeleeAttackOtherAfter += OnAttack;
    }

    public override void OnRemove()
    {
        Monster.onMeleeAttackOtherAfter -= OnAttack;
        base.OnRemove();
    }

    private void OnAttack(IDestructible target, AttackInfo info)
    {
        if (target is Player)
        {
            Owner.DoAllEffect();
        }
    }
}

public class FSMExtAffixOnMonsterDeadData : FSMExtAffixCondData
{
    public FP havePlayerNearbyDistance = 99;
}

/// <summary>A monster of another kind dies in its room while a player is near. Once in its life.</summary>
public class FSMExtAffixOnMonsterDead : FSMExtAffixCond<FSMExtAffixOnMonsterDeadData>
{
    private bool triggered;

    public override void OnStart()
    {
        base.OnStart();
        triggered = false;
        Scene.onMonsterDead += OnMonsterDead;
    }

    public override void OnRemove()
    {
        Scene.onMonsterDead -= OnMonsterDead;
        base.OnRemove();
    }

    private void OnMonsterDead(Monster dead)
    {
        if (triggered || dead == Monster || dead.FSM?.Data.DataId == Owner.Owner.Data.DataId || dead.Scene != Monster.Scene)
        {
            return;
        }

        if (Monster.Scene.players.Exists(player => LSVector2.Distance(player.BodyPosition, Monster.BodyPosition) <= Data.havePlayerNearbyDistance))
        {
            triggered = true;
            Owner.DoAllEffect();
        }
    }
}

public class FSMExtAffixOnReceiveDamageData : FSMExtAffixCondData
{
    /// <summary>The entry for the number of players counts.</summary>
    public CondData[] datas;

    /// <summary>Of the hit points that it has on its floor; otherwise of those that its template gives it.</summary>
    public bool ofFloor;

    public struct CondData
    {
        public int playerNum;

        /// <summary>Share of its hit points that it must lose.</summary>
        public FP hpReduceRatio;

        /// <summary>Within so many seconds; 0 for any time.</summary>
        public FP duration;
    }
}

/// <summary>It loses much in a short time.</summary>
public class FSMExtAffixOnReceiveDamage : FSMExtAffixCond<FSMExtAffixOnReceiveDamageData>
{
    private readonly List<RecordData> records = [];
    private FSMExtAffixOnReceiveDamageData.CondData selectData;

    /// <summary>Before the monster has started these are its template's hit points.</summary>
    private int maxDamage;

    private int MaxDamage => selectData.playerNum > 0 ? LSMath.Whole(Monster.Attr.ClampMaxHp * selectData.hpReduceRatio) : Monster.Attr.ClampMaxHp;

    public override void OnStart()
    {
        base.OnStart();
        selectData = Array.Find(Data.datas ?? [], static data => data.playerNum == GameManager.Instance.Company.Count);
        maxDamage = MaxDamage;
        Monster.Attr.onHpChange += OnHpChange;
    }

    public override void OnRemove()
    {
        Monster.Attr.onHpChange -= OnHpChange;
        base.OnRemove();
    }

    private void OnHpChange(int before, int now)
    {
        if (before - now < 1)
        {
            return;
        }

        records.Add(new RecordData(before - now, LogicTimer.Now));
        if (selectData.duration > FP.Zero)
        {
            records.RemoveAll(record => LogicTimer.Now - record.Time >= selectData.duration);
        }

        var sum = 0;
        records.ForEach(record => sum += record.Count);
        if (sum >= (Data.ofFloor ? MaxDamage : maxDamage))
        {
            records.Clear();
            Owner.DoAllEffect();
        }
    }

    /// <summary>Hit points lost at a time.</summary>
    private readonly record struct RecordData(int Count, FP Time);
}
