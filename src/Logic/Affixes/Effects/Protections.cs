namespace GameLogic;

// What keeps harm and debuffs away from the player.

public class EffectImmuneData : AffixEffectData
{
    /// <summary>For whomever the trigger names, not for the player.</summary>
    public bool isTarget;

    public bool immuneTornado;
    public bool immuneTrap;
    public bool immuneGravityBoom;
    public bool immuneTeslaTower;
    public bool immunePoison;
    public bool immuneFreeze;
    public bool immuneClearShield;
    public DamageElementType[] immuneDamageTypes;
}

/// <summary>Some traps, debuffs or kinds of damage do nothing.</summary>
public class EffectImmune : SwitchedEffect<EffectImmuneData>
{
    /// <summary>Its own: another immunity of the kind may end earlier.</summary>
    private readonly string reason = Actor.NewEffectKey();

    protected override void Apply(AffixConditionContext context, bool on)
    {
        if ((Data.isTarget ? context.target : Owner) is not { } actor)
        {
            return;
        }

        SetFlags(actor, on);
        var types = actor.Attr.immuneDamageType ??= [];
        foreach (var type in Data.immuneDamageTypes ?? [])
        {
            if (on)
            {
                types.Add(type);
            }
            else
            {
                types.Remove(type);
            }
        }
    }

    private void SetFlags(Actor actor, bool on)
    {
        Set(ref actor.immuneGravityBoom, Data.immuneGravityBoom);
        Set(ref actor.immuneTeslaTower, Data.immuneTeslaTower);
        Set(ref actor.immuneTornado, Data.immuneTornado);
        Set(ref actor.immuneTrap, Data.immuneTrap);
        Set(ref actor.immunePoison, Data.immunePoison);
        Set(ref actor.immuneFreeze, Data.immuneFreeze);
        Set(ref actor.immuneClearShield, Data.immuneClearShield);

        void Set(ref UniqueBool flag, bool wanted)
        {
            if (wanted)
            {
                flag.SetValue(reason, on);
            }
        }
    }
}

public class EffectBuffResistData : AffixEffectData
{
    /// <summary>By so much the buffs take hold less often.</summary>
    public FP buffRatioResist = FP.Half;

    [Ref(typeof(BuffDatabase))] public int[] buffs;
}

/// <summary>Some buffs take hold of the player less often.</summary>
public class EffectBuffResist : SwitchedEffect<EffectBuffResistData>
{
    protected override void Apply(AffixConditionContext context, bool on)
    {
        foreach (var id in Data.buffs ?? [])
        {
            Owner.BuffContainer.ChangeBuffProbility(id, on ? -Data.buffRatioResist : Data.buffRatioResist);
        }
    }
}

public class EffectClearBuffData : AffixEffectData
{
    /// <summary>The hardest to clear that goes as well.</summary>
    public BuffClearLevel clearLevel;

    /// <summary>Bit set of <see cref="BuffType"/>.</summary>
    public int buffTypeMask = -1;

    /// <summary>Not also the other players within <see cref="radius"/>.</summary>
    public bool onlyOwner = true;

    public FP radius;
}

/// <summary>Takes buffs away, from the owner or from all players near.</summary>
public class EffectClearBuff : AffixEffect<EffectClearBuffData>
{
    public override void DoEffect(AffixConditionContext context)
    {
        if (Data.onlyOwner)
        {
            Owner.BuffContainer.ClearAllBuff(Data.clearLevel, Data.buffTypeMask, true);
            return;
        }

        var middle = context.startPoint == LSVector2.zero ? Owner.Position : context.startPoint;
        foreach (var player in Owner.Scene.players)
        {
            if (LSVector2.Distance(middle, player.Position) <= Data.radius)
            {
                player.BuffContainer.ClearAllBuff(Data.clearLevel, Data.buffTypeMask, true);
            }
        }
    }
}
