namespace GameLogic;

// A hot hero makes monsters hot, plays when it is nearly down, and gets something back from both.

public class EffectBrooksTalent1Data : EnergyEffectData
{
    /// <summary>Seconds by which a step of energy lengthens the heat.</summary>
    public FP timeRatio = 1;

    /// <summary>Chance that a hit passes it on.</summary>
    public FP attachDebuffChance = 0.25f;

    [Ref(typeof(BuffDatabase))] public int hotBuff;
    [Ref(typeof(BuffDatabase))] public int hotDebuff;

    /// <summary>Using an item does it too, also one that costs nothing.</summary>
    public bool heatsByItems;
}

/// <summary>Spending vitality makes the hero hot, and its hits then heat monsters.</summary>
public class EffectBrooksTalent1 : TalentEffect<EffectBrooksTalent1Data>
{
    protected override void Listen()
    {
        Owner.Attr.onVitalityChange += OnVitalityChange;
        if (Data.heatsByItems)
        {
            Owner.onAfterUseItem += HeatUp;
        }

        Owner.onBeforeAttackToMonster += OnAttackToMonster;
    }

    protected override void Forget()
    {
        Owner.Attr.onVitalityChange -= OnVitalityChange;
        Owner.onAfterUseItem -= HeatUp;
        Owner.onBeforeAttackToMonster -= OnAttackToMonster;
    }

    private void OnVitalityChange(int before, int now)
    {
        if (now < before)
        {
            HeatUp();
        }
    }

    private void HeatUp()
    {
        var enhance = Owner.Attr.ToBuffEnhance();
        enhance.durationDelay = Scaled(FP.Zero, Data.timeRatio);
        Owner.AttachBuff(Data.hotBuff, enhance, Owner.GetTransmitDamage(false, FromItem));
    }

    private void OnAttackToMonster(Monster monster, AttackInfo info)
    {
        if (info.entityAttack && Owner.BuffContainer.Holds(Data.hotBuff) && LSRandom.TestRandom(Data.attachDebuffChance))
        {
            monster.AttachBuff(Data.hotDebuff, monster.Attr.ToBuffEnhance(), monster.GetTransmitDamage(false, false));
        }
    }
}

public class EffectBrooksTalent1AddonData : AffixEffectData
{
    [Ref(typeof(BuffDatabase))] public int[] buffs = [];

    /// <summary>Using an item gives them too, also one that costs nothing.</summary>
    public bool byItems;
}

/// <summary>The same gives more buffs.</summary>
public class EffectBrooksTalent1Addon : TalentEffect<EffectBrooksTalent1AddonData>
{
    protected override void Listen()
    {
        Owner.Attr.onVitalityChange += OnVitalityChange;
        if (Data.byItems)
        {
            Owner.onAfterUseItem += Give;
        }
    }

    protected override void Forget()
    {
        Owner.Attr.onVitalityChange -= OnVitalityChange;
        Owner.onAfterUseItem -= Give;
    }

    private void OnVitalityChange(int before, int now)
    {
        if (now < before)
        {
            Give();
        }
    }

    private void Give() => AttachToOwner(Data.buffs);
}

public class EffectBrooksTalent2Data : EnergyEffectData
{
    /// <summary>Below this share of its hit points the hero rocks.</summary>
    public FP hpSplitPercent = 0.25f;

    /// <summary>Seconds between two volleys.</summary>
    public int attackDuration = 4;

    public FP dmgRatio = 0.5f;
    public FP extraDmgRatio = 0.025f;
    [Ref(typeof(ProjectileDatabase))] public int projectile;
    public FireModeCircle2Data fireModeData;
    public FP minDuration = 5;
    [Ref(typeof(BuffDatabase))] public int decorateBuff;
    [Ref(typeof(BuffDatabase))] public int hotDebuff;
}

/// <summary>A hero that is nearly down fires a ring again and again, which heats whatever it hits.</summary>
public class EffectBrooksTalent2 : HpModeEffect<EffectBrooksTalent2Data>
{
    private FireMode fireMode;
    private int[] heat;
    private FP musicAttackTimer;

    protected override bool InMode
    {
        get => Owner.InRockMode;
        set => Owner.InRockMode = value;
    }

    protected override FP MinDuration => Data.minDuration;

    protected override int DecorateBuff => Data.decorateBuff;

    public override void ReadConfig(AffixEffectData data, Player owner)
    {
        base.ReadConfig(data, owner);
        fireMode = (Data.fireModeData ?? new FireModeCircle2Data()).CreateEntity();
        heat = [Data.hotDebuff];
    }

    protected override bool Starts(FP hpShare) => hpShare < Data.hpSplitPercent;

    protected override bool Ends(FP hpShare) => hpShare > Data.hpSplitPercent;

    protected override void OnModeChanged(bool on) => musicAttackTimer = FP.Zero;

    protected override void UpdateMode(FP deltaTime)
    {
        musicAttackTimer += deltaTime;
        if (musicAttackTimer <= Data.attackDuration)
        {
            return;
        }

        musicAttackTimer -= Data.attackDuration;
        var damage = TransmitDamageData.Default(Owner, Owner.WeaponDamage, FP.Zero, FP.Zero);
        damage.damageRatio = Scaled(Data.dmgRatio, Data.extraDmgRatio);
        damage.attachBuffs = heat;
        fireMode.Shoot(Data.projectile, Owner.BodyPosition, Owner.BodyPosition + Owner.FaceDir.ToVector(), damage);
    }
}

public class EffectBrooksTalent2AddonData : AffixEffectData
{
    /// <summary>Share of the most vitality for each hit.</summary>
    public FP vitalityAddRatio = 0.5f;

    /// <summary>The one whose hits count.</summary>
    [Ref(typeof(ProjectileDatabase))] public int projectile;
}

/// <summary>Hits of that ring give vitality.</summary>
public class EffectBrooksTalent2Addon : TalentEffect<EffectBrooksTalent2AddonData>
{
    protected override void Listen() => Owner.onBeforeAttackToMonster += OnHitMonster;

    protected override void Forget() => Owner.onBeforeAttackToMonster -= OnHitMonster;

    private void OnHitMonster(Monster monster, AttackInfo info)
    {
        if (info.fromProjectile?.Data.DataId == Data.projectile)
        {
            Owner.RegainVitality(Data.vitalityAddRatio);
        }
    }
}

public class EffectBrooksTalent3Data : EnergyEffectData
{
    /// <summary>Share of the most vitality for each hit.</summary>
    public FP vitalityAddRatio = 0.01f;

    public FP extraVitalityAddRatio = 0.001f;

    /// <summary>For every hot monster that dies.</summary>
    public FP dropAssetsChance = 0.15f;

    public FP maxCountPerRoom = 2;
    [Ref(typeof(AssetDatabase))] public int[] assets = [];
    public FP radius = 2;
    [Ref(typeof(BuffDatabase))] public int hotDebuff;
}

/// <summary>Any player's hits on hot monsters give the hero vitality; where one dies something may lie.</summary>
public class EffectBrooksTalent3 : PlayersTalentEffect<EffectBrooksTalent3Data>
{
    private int effectCounter;

    protected override void Listen()
    {
        base.Listen();
        effectCounter = 0;
        Players.ForEach(player => player.onKilledMonster += OnKilledMonster);
        Owner.onEnterUnExplodeScene += OnGoToNextRoom;
    }

    protected override void Forget()
    {
        Owner.onEnterUnExplodeScene -= OnGoToNextRoom;
        Players.ForEach(player => player.onKilledMonster -= OnKilledMonster);
        base.Forget();
    }

    protected override void OnHitMonster(Monster monster, AttackInfo info)
    {
        if (info.entityAttack && monster.BuffContainer.Holds(Data.hotDebuff))
        {
            Owner.RegainVitality(Scaled(Data.vitalityAddRatio, Data.extraVitalityAddRatio));
        }
    }

    private void OnGoToNextRoom(Scene scene) => effectCounter = 0;

    private void OnKilledMonster(Monster monster, AttackInfo info)
    {
        if (effectCounter < Data.maxCountPerRoom && monster.buffsBeforeDead.Contains(Data.hotDebuff) && LSRandom.TestRandom(Data.dropAssetsChance))
        {
            Scatter(Data.assets, monster.Position, Data.radius);
            effectCounter++;
        }
    }
}
