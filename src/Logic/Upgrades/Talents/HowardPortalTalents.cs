namespace GameLogic;

// What the hero's portals do beside carrying heroes.

public class EffectHowardTalent1Data : EnergyEffectData
{
    /// <summary>Seconds that a pair is open.</summary>
    public FP portralDuration = 4;

    public FP extraDuration = FP.Half;
    public int removeDebuffCount = 1;

    /// <summary>Seconds until debuffs go again.</summary>
    public FP removeDebuffDuration = 4;

    /// <summary>From one portal to the other.</summary>
    public FP distance = 3;

    /// <summary>From the hero to the first.</summary>
    public FP offset = 1;

    [Ref(typeof(DynamicUnitDatabase))] public int portalYellow;
    [Ref(typeof(DynamicUnitDatabase))] public int portalBlue;
}

/// <summary>Special attacks open a pair of portals before the hero, and journeys take debuffs away.</summary>
public class EffectHowardTalent1 : TalentEffect<EffectHowardTalent1Data>
{
    private FP clearDebuffCdTimer;

    protected override void Listen()
    {
        clearDebuffCdTimer = FP.Zero;
        Owner.onUpdate += OnUpdate;
        Owner.onUseWeaponSkill += SpawnPortals;
        Owner.onAfterUsePortal += OnTeleport;
    }

    protected override void Forget()
    {
        Owner.onUpdate -= OnUpdate;
        Owner.onUseWeaponSkill -= SpawnPortals;
        Owner.onAfterUsePortal -= OnTeleport;
    }

    private void OnUpdate(FP deltaTime) => clearDebuffCdTimer = LSMath.Max(clearDebuffCdTimer - deltaTime, FP.Zero);

    /// <summary>The hero tries the way itself: no portal stands behind a wall.</summary>
    private void SpawnPortals(Player player)
    {
        var start = Owner.Position;
        var ahead = Owner.FaceDir.ToVector();
        Owner.FootMove(ahead * Data.offset, true);
        var near = Owner.Position;
        Owner.FootMove(ahead * Data.distance, true);
        var far = Owner.Position;
        Owner.Position = start;
        Owner.OpenPortals(Data.portalYellow, near, Data.portalBlue, far, Scaled(Data.portralDuration, Data.extraDuration));
    }

    private void OnTeleport(DUPlayerSkillPortal portal, Player player)
    {
        if (portal.Owner == Owner && clearDebuffCdTimer <= FP.Zero)
        {
            clearDebuffCdTimer = Data.removeDebuffDuration;
            Owner.BuffContainer.ClearBuff(Data.removeDebuffCount, BuffClearLevel.Normal, 1 << (int)BuffType.Debuff, true);
        }
    }
}

public class EffectHowardTalent1AddonData : AffixEffectData
{
    public FP damageRatio = 0.25f;

    [Ref(typeof(LaserDatabase))] public int laserId;

    /// <summary>From the portal's foot.</summary>
    public LSVector2 laserOffset = new(0, FP.Half);
}

/// <summary>A beam from one portal to the other; one pair has it at a time.</summary>
public class EffectHowardTalent1Addon : TalentEffect<EffectHowardTalent1AddonData>
{
    private DUPlayerSkillPortal nowPortal;
    private Laser nowLaser;

    protected override void Listen()
    {
        nowPortal = null;
        Owner.onCreatePlayerSkillPortal += OnCreatePortal;
    }

    protected override void Forget() => Owner.onCreatePlayerSkillPortal -= OnCreatePortal;

    private void OnCreatePortal(DUPlayerSkillPortal portal)
    {
        if (nowPortal is { MarkDestroy: false })
        {
            return;
        }

        nowPortal = portal;
        portal.onPortalBeforeDestroy += OnPortalBeforeDestroy;
        if (LaserDatabase.Instance.Get(Data.laserId) is not { } data || portal.TargetPortal is not { } other)
        {
            return;
        }

        var damage = Owner.GetTransmitDamage(false, false);
        damage.fromType = DamageFromType.WeaponNormal;
        damage.damageRatio = Data.damageRatio;
        var way = other.Position - portal.Position;
        nowLaser = data.CreateLaser(portal.Position + Data.laserOffset, Owner.Scene, portal, data.isEndPointStatic ? way : way.normalized, damage);
        nowLaser.CurrenState = Laser.LaserState.Attacking;
    }

    private void OnPortalBeforeDestroy()
    {
        nowPortal = null;
        nowLaser?.DoDestory();
        nowLaser = null;
    }
}

public class EffectHowardTalent4AddonData : AffixEffectData
{
    /// <summary>Share of the hit points that a blocked attack gives.</summary>
    public FP shieldRatio = 0.25f;

    /// <summary>Seconds until the next shield.</summary>
    public FP cd = 2;

    /// <summary>Seconds that a shield stands.</summary>
    public FP blockDuration = 0.5d;

    [Ref(typeof(BuffDatabase))] public int decorateBuff;
}

/// <summary>Who comes out of a portal is guarded for a moment, and the blow that this catches heals.</summary>
public class EffectHowardTalent4Addon : TalentEffect<EffectHowardTalent4AddonData>
{
    private FP addSheildCdTimer;
    private FP blockTimer;
    private Shield shield;

    /// <summary>It has caught its blow and goes with the next frame: a hit may not take colliders away.</summary>
    private bool spent;

    protected override void Listen()
    {
        shield = Shield.CreateShield(Owner, LSVector2.zero, FP.One);
        shield.onlyBlockFaceDir = false;
        shield.onBlockAttack += OnBlockAttack;
        Owner.onAfterUsePortal += OnAfterUsePortal;
        Owner.onUpdate += OnUpdate;
    }

    protected override void Forget()
    {
        Owner.onAfterUsePortal -= OnAfterUsePortal;
        Owner.onUpdate -= OnUpdate;
        Lower();
        shield.onBlockAttack -= OnBlockAttack;
        shield.DoDestroy();
        shield = null;
    }

    private void OnAfterUsePortal(DUPlayerSkillPortal portal, Player player)
    {
        if (addSheildCdTimer > FP.Zero)
        {
            return;
        }

        addSheildCdTimer = Data.cd;
        Lower();
        (spent, blockTimer) = (false, FP.Zero);
        shield.SetEnable(true, Owner.Position, Owner.FaceDir, Owner.Scale);
        Owner.receiveDmgAgent += Block;
        Owner.AttachBuff(Owner, Data.decorateBuff, false);
    }

    private void OnUpdate(FP deltaTime)
    {
        addSheildCdTimer = LSMath.Max(addSheildCdTimer - deltaTime, FP.Zero);
        if (!shield.IsEnable)
        {
            return;
        }

        blockTimer += deltaTime;
        if (spent || blockTimer > Data.blockDuration)
        {
            Lower();
        }
        else
        {
            shield.UpdatePosition(Owner.Position, Owner.Scale);
        }
    }

    /// <summary>Blasts and the like come from within.</summary>
    private AttackResult Block(AttackInfo info) => shield.ReceiveDamage(info);

    private void OnBlockAttack(bool blocked, Shield by, AttackInfo info)
    {
        if (blocked && !spent)
        {
            spent = true;
            Owner.receiveDmgAgent -= Block;
            Owner.ChangeHPDirect(LSMath.Whole(Owner.Attr.ClampMaxHp * Data.shieldRatio), false, false, true);
        }
    }

    private void Lower()
    {
        if (shield.IsEnable)
        {
            shield.SetEnable(false, Owner.Position, Owner.FaceDir, Owner.Scale);
            Owner.receiveDmgAgent -= Block;
            Owner.BuffContainer.RemoveBuffByID(Data.decorateBuff, true);
        }
    }
}

public class EffectHowardsTalent4Data : EnergyEffectData
{
    /// <summary>Seconds by which a step of energy lengthens the buffs.</summary>
    public FP extraDuration = 0.3f;

    /// <summary>Seconds until the same player gets them again.</summary>
    public int minDuration = 4;

    [Ref(typeof(BuffDatabase))] public int[] buffs = [];
}

/// <summary>Buffs for every player who comes out of one of the hero's portals.</summary>
public class EffectHowardsTalent4 : TalentEffect<EffectHowardsTalent4Data>
{
    private readonly List<Player> players = [];

    /// <summary>When each of them may have them again.</summary>
    private readonly List<FP> readyAt = [];

    protected override void Listen()
    {
        foreach (var player in GameManager.Instance.allPlayers)
        {
            players.Add(player);
            readyAt.Add(FP.Zero);
            player.onAfterUsePortal += OnAfterUsePortal;
        }
    }

    protected override void Forget()
    {
        players.ForEach(player => player.onAfterUsePortal -= OnAfterUsePortal);
        players.Clear();
        readyAt.Clear();
    }

    private void OnAfterUsePortal(DUPlayerSkillPortal portal, Player player)
    {
        var place = players.IndexOf(player);
        if (portal.Owner != Owner || place < 0 || LogicTimer.Now < readyAt[place])
        {
            return;
        }

        readyAt[place] = LogicTimer.Now + Data.minDuration;
        foreach (var id in Data.buffs ?? [])
        {
            var enhance = Owner.Attr.ToBuffEnhance();
            enhance.durationDelay = Scaled(FP.Zero, Data.extraDuration);
            player.AttachBuff(id, enhance, Owner.GetTransmitDamage(false, FromItem));
        }
    }
}
