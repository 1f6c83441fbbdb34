namespace GameLogic;

// Black balls burst out of hot monsters, and out of the hero while it rocks.

/// <summary>What the black balls of a talent are like, and how many a room sees.</summary>
public abstract class BlackBallEffectData : EnergyEffectData
{
    public FP dmgRatio = 1.5f;
    public FP extraDmgRatio;
    public int maxCountPerRoom = 5;
    [Ref(typeof(ProjectileDatabase))] public int projectile;
    public FireModeCircle2Data fireModeData;
}

public abstract class BlackBallEffect : TalentEffect<BlackBallEffectData>
{
    private FireMode fireMode;
    private int effectCounter;

    protected bool RoomHasHadEnough => effectCounter >= Data.maxCountPerRoom;

    public override void ReadConfig(AffixEffectData data, Player owner)
    {
        base.ReadConfig(data, owner);
        fireMode = (Data.fireModeData ?? new FireModeCircle2Data()).CreateEntity();
    }

    protected override void Listen()
    {
        effectCounter = 0;
        Owner.onEnterUnExplodeScene += OnGoToNextRoom;
    }

    protected override void Forget() => Owner.onEnterUnExplodeScene -= OnGoToNextRoom;

    protected virtual void OnGoToNextRoom(Scene scene) => effectCounter = 0;

    protected virtual void OnFired(Projectile ball) { }

    /// <summary>A ball is due, but the hero is down.</summary>
    protected virtual void OnMissed() { }

    protected void GenerateBlackBall(Actor from)
    {
        effectCounter++;
        if (from.IsDead)
        {
            return;
        }

        if (Owner.IsDead || Owner.IsReliving)
        {
            OnMissed();
            return;
        }

        var damage = Owner.GetTransmitDamage(false, false);
        damage.fromType = DamageFromType.WeaponNormal;
        damage.damageRatio = Scaled(Data.dmgRatio, Data.extraDmgRatio);
        foreach (var ball in fireMode.Shoot(Data.projectile, from.BodyPosition, from.BodyPosition + from.FaceDir.ToVector(), damage))
        {
            ball.Spared = from;
            OnFired(ball);
        }
    }
}

/// <summary>The same with a record of its own.</summary>
public abstract class BlackBallEffect<TData> : BlackBallEffect, IConfiguredBy<TData> where TData : BlackBallEffectData
{
    public new TData Data => (TData)base.Data;
}

public class EffectBrooksTalent4Data : BlackBallEffectData
{
    /// <summary>Seconds of heat for each ball.</summary>
    public FP duration = 2;

    [Ref(typeof(BuffDatabase))] public int hotDebuff;

    public EffectBrooksTalent4Data() => extraDmgRatio = 0.02f;
}

/// <summary>A monster that stays hot fires a ball, and another for every further while.</summary>
public class EffectBrooksTalent4 : BlackBallEffect<EffectBrooksTalent4Data>
{
    /// <summary>Monsters that are hot, with the seconds towards their next ball.</summary>
    private readonly List<(Monster monster, FP time)> monstersInBuff = [];

    /// <summary>Those of this room. By their ids: a projectile that is gone may fly again as another.</summary>
    private readonly List<(Projectile ball, int id)> blackBalls = [];

    protected override void Listen()
    {
        base.Listen();
        blackBalls.Clear();
        Owner.onUpdate += OnUpdate;
    }

    protected override void Forget()
    {
        Owner.onUpdate -= OnUpdate;
        monstersInBuff.Clear();
        base.Forget();
    }

    protected override void OnGoToNextRoom(Scene scene)
    {
        base.OnGoToNextRoom(scene);
        monstersInBuff.Clear();
        blackBalls.Clear();
    }

    protected override void OnFired(Projectile ball) => blackBalls.Add((ball, ball.UnitId));

    /// <summary>Those in flight go with him.</summary>
    protected override void OnMissed()
    {
        foreach (var (ball, id) in blackBalls)
        {
            if (ball.UnitId == id)
            {
                ball.DoDestory();
            }
        }

        blackBalls.Clear();
    }

    private void OnUpdate(FP deltaTime)
    {
        if (RoomHasHadEnough)
        {
            return;
        }

        foreach (var monster in Owner.Scene.monsters)
        {
            Count(monster, deltaTime);
        }

        // Those that are due in the same frame all fire.
        for (var i = 0; i < monstersInBuff.Count; i++)
        {
            var (monster, time) = monstersInBuff[i];
            if (time > Data.duration)
            {
                monstersInBuff[i] = (monster, time - Data.duration);
                GenerateBlackBall(monster);
            }
        }
    }

    private void Count(Monster monster, FP deltaTime)
    {
        var place = 0;
        while (place < monstersInBuff.Count && monstersInBuff[place].monster != monster)
        {
            place++;
        }

        var known = place < monstersInBuff.Count;
        if (!monster.BuffContainer.Holds(Data.hotDebuff))
        {
            if (known)
            {
                monstersInBuff.RemoveAt(place);
            }
        }
        else if (known)
        {
            monstersInBuff[place] = (monster, monstersInBuff[place].time + deltaTime);
        }
        else
        {
            monstersInBuff.Add((monster, FP.Zero));
        }
    }
}

public class EffectBrooksTalent4AddonData : BlackBallEffectData
{
    /// <summary>Hits for each ball.</summary>
    public int attackCount = 15;

    public EffectBrooksTalent4AddonData() => extraDmgRatio = 0.01f;
}

/// <summary>While the hero rocks, a number of its hits makes a ball.</summary>
public class EffectBrooksTalent4Addon : BlackBallEffect<EffectBrooksTalent4AddonData>
{
    [Kept] private int attackCounter;

    protected override void Listen()
    {
        base.Listen();
        attackCounter = 0;
        Owner.onBeforeAttackToMonster += OnAttack;
    }

    protected override void Forget()
    {
        Owner.onBeforeAttackToMonster -= OnAttack;
        base.Forget();
    }

    private void OnAttack(Monster monster, AttackInfo info)
    {
        // Hits go on counting for the next room when this one has seen enough.
        if (Owner.InRockMode && info.entityAttack && ++attackCounter >= Data.attackCount && !RoomHasHadEnough)
        {
            attackCounter = 0;
            GenerateBlackBall(Owner);
        }
    }
}
