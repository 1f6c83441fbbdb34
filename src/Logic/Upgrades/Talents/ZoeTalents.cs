namespace GameLogic;

// Every room makes the hero stronger until it is hit, and bombs leave loot behind.

public class EffectZoeTalent3Data : EnergyEffectData
{
    /// <summary>Damage that the buffs add.</summary>
    public FP dmgRatio = 0.015f;

    public FP extraDmgRatio = 0.003f;

    /// <summary>Seconds between two stacks that blows take away.</summary>
    public int minRemoveDuration = 5;

    [Ref(typeof(BuffDatabase))] public int[] buffs = [];
}

/// <summary>Buffs for every room; blows take them off again, one stack at a time.</summary>
public class EffectZoeTalent3 : TalentEffect<EffectZoeTalent3Data>
{
    private FP removeBuffCdTimer;

    protected override void Listen()
    {
        removeBuffCdTimer = FP.Zero;
        Owner.onEnterUnExplodeScene += AddBuff;
        Owner.onHurtAfterCalculate += OnHurt;
        Owner.onUpdate += OnUpdate;
    }

    protected override void Forget()
    {
        Owner.onEnterUnExplodeScene -= AddBuff;
        Owner.onHurtAfterCalculate -= OnHurt;
        Owner.onUpdate -= OnUpdate;
        foreach (var id in Data.buffs ?? [])
        {
            Owner.BuffContainer.RemoveBuffByID(id, true);
        }
    }

    private void OnUpdate(FP deltaTime) => removeBuffCdTimer = LSMath.Max(removeBuffCdTimer - deltaTime, FP.Zero);

    private void AddBuff(Scene scene)
    {
        foreach (var id in Data.buffs ?? [])
        {
            var enhance = Owner.Attr.ToBuffEnhance();
            enhance.attrBuffDmgRatio = Scaled(Data.dmgRatio, Data.extraDmgRatio);
            Owner.AttachBuff(id, enhance, Owner.GetTransmitDamage(false, FromItem));
        }
    }

    private void OnHurt(AttackInfo info)
    {
        if (!info.entityAttack || removeBuffCdTimer > FP.Zero)
        {
            return;
        }

        removeBuffCdTimer = Data.minRemoveDuration;
        foreach (var id in Data.buffs ?? [])
        {
            Owner.BuffContainer.GetBuffByID(id).ForEach(static buff => buff.Stack(buff.StackNum - 1, false));
        }
    }
}

public class EffectZoeTalent4Data : EnergyEffectData
{
    public FP chance = 0.35f;
    public FP extraChance = 0.01f;
    public int maxCountPerRoom = 2;
    [Ref(typeof(AssetDatabase))] public int[] assets = [];

    /// <summary>Half the side of the square that they fall in.</summary>
    public FP radius = 2;
}

/// <summary>Monsters that bombs kill leave something, a few times in every room.</summary>
public class EffectZoeTalent4 : TalentEffect<EffectZoeTalent4Data>
{
    private int effectCounter;

    protected override void Listen()
    {
        effectCounter = 0;
        Owner.onEnterUnExplodeScene += OnGoToNextRoom;
        Owner.onKilledMonster += OnKilledMonster;
    }

    protected override void Forget()
    {
        Owner.onEnterUnExplodeScene -= OnGoToNextRoom;
        Owner.onKilledMonster -= OnKilledMonster;
    }

    private void OnGoToNextRoom(Scene scene) => effectCounter = 0;

    private void OnKilledMonster(Monster monster, AttackInfo info)
    {
        if (info is { entityAttack: true, FromType: DamageFromType.Bomb } && effectCounter < Data.maxCountPerRoom
            && LSRandom.TestRandom(Scaled(Data.chance, Data.extraChance)))
        {
            Scatter(Data.assets, monster.Position, Data.radius);
            effectCounter++;
        }
    }
}

public class EffectZoeTalent4AddonData : AffixEffectData
{
    /// <summary>Picking this up brings the others.</summary>
    [Ref(typeof(AssetDatabase))] public int bombHeartId;

    [Ref(typeof(AssetDatabase))] public int[] assets = [];
    public FP radius = 2;
    public int maxCountPerRoom = 2;
}

/// <summary>One kind of loot brings more, a few times in every room.</summary>
public class EffectZoeTalent4Addon : TalentEffect<EffectZoeTalent4AddonData>
{
    private int effectCounter;

    protected override void Listen()
    {
        effectCounter = 0;
        Owner.onEnterUnExplodeScene += OnGoToNextRoom;
        Owner.onPickUp += OnPickUpTarget;
    }

    protected override void Forget()
    {
        Owner.onEnterUnExplodeScene -= OnGoToNextRoom;
        Owner.onPickUp -= OnPickUpTarget;
    }

    private void OnGoToNextRoom(Scene scene) => effectCounter = 0;

    private void OnPickUpTarget(AssetData asset)
    {
        if (asset.DataId == Data.bombHeartId && effectCounter < Data.maxCountPerRoom)
        {
            Scatter(Data.assets, Owner.Position, Data.radius);
            effectCounter++;
        }
    }
}
