namespace GameLogic;

/// <summary>An effect that grows with the player's void artifacts.</summary>
public abstract class EnergyEffectData : AffixEffectData
{
    /// <summary>The energy that counts.</summary>
    public VoidArtifactType type;

    /// <summary>So much of it is one step; 0 for an effect that never grows.</summary>
    public int addOneCount = 300;
}

/// <summary>What a hero's talent does for as long as the hero stands. It listens in Listen and lets go in Forget.</summary>
public abstract class TalentEffect : ListeningEffect
{
    private const string givenKey = "given";

    private int energySteps;
    private FP given;

    protected bool FromItem { get; private set; }

    /// <summary>
    /// The bonus that the player's attributes hold of this effect now. They come back whole from a checkpoint, and this
    /// number with them.
    /// </summary>
    protected FP Given => given;

    /// <summary>It goes on from a checkpoint; known while it starts.</summary>
    protected bool IsResumed { get; private set; }

    public override void ReadConfig(AffixEffectData data, Player owner)
    {
        base.ReadConfig(data, owner);
        energySteps = data is EnergyEffectData energy ? owner.GetEnergySteps(energy.type, energy.addOneCount) : 0;
    }

    public override void DoEffect(AffixConditionContext context)
    {
        FromItem = context.isItemAffix;
        base.DoEffect(context);
        IsResumed = false;
    }

    public override AffixEffectSaveData Save()
    {
        var record = base.Save();
        record.data[givenKey] = given;
        return record;
    }

    public override void RestoreBeforeStart(AffixEffectSaveData record)
    {
        var wasOn = false;
        record.data.Read(isListeningKey, ref wasOn);
        IsResumed = wasOn;

        // What was off may have taken its bonus back only after it was written down.
        if (wasOn)
        {
            record.data.Read(givenKey, ref given);
        }

        base.RestoreBeforeStart(record);
    }

    /// <summary>A value that every step of energy raises.</summary>
    protected FP Scaled(FP basis, FP perStep) => basis + energySteps * perStep;

    /// <summary>Raises or lowers the bonus to an amount.</summary>
    protected void Give(FP amount)
    {
        if (amount != given)
        {
            Owner.Attr.AddEnhance(Bonus(amount - given), 1);
            given = amount;
        }
    }

    /// <summary>What an amount of the bonus means.</summary>
    protected virtual AttributeEnhance Bonus(FP amount) => default;

    protected void AttachToOwner(int[] buffs)
    {
        foreach (var id in buffs ?? [])
        {
            Owner.AttachBuff(Owner, id, FromItem);
        }
    }

    /// <summary>Several pieces of loot, each flying to a place of its own in a square around the point.</summary>
    protected void Scatter(int[] assets, LSVector2 position, FP radius)
    {
        var reach = new LSVector2(radius, radius);
        foreach (var id in assets ?? [])
        {
            if (AssetDatabase.Instance.Get(id) is not { } asset)
            {
                continue;
            }

            var unit = asset.CreateAssetUnit(position, Owner.Scene, null, null, null);
            var places = Owner.Scene.GetGridsInRect(position - reach, position + reach, GroundMaterialDatabase.Instance.GroundMask);
            if (places.Count == 0)
            {
                places.Add(position);
            }

            unit.SetMovement(0.2f, places.GetRandom());
        }
    }
}

/// <summary>The same with a record of its own.</summary>
public abstract class TalentEffect<TData> : TalentEffect, IConfiguredBy<TData> where TData : AffixEffectData
{
    public new TData Data => (TData)base.Data;
}

/// <summary>A mode that the hero's share of hit points puts it into, with a buff to show for it. It lasts a while at least.</summary>
public abstract class HpModeEffect : TalentEffect
{
    private const string modeKey = "mode";

    /// <summary>The mode was on at the checkpoint.</summary>
    private bool resume;

    private bool canStop;

    protected abstract bool InMode { get; set; }

    protected abstract FP MinDuration { get; }

    protected abstract int DecorateBuff { get; }

    /// <summary>Seconds in the mode.</summary>
    protected FP ModeTime { get; private set; }

    public override AffixEffectSaveData Save()
    {
        var record = base.Save();
        record.data[modeKey] = InMode;
        return record;
    }

    public override void RestoreBeforeStart(AffixEffectSaveData record)
    {
        record.data.Read(modeKey, ref resume);
        base.RestoreBeforeStart(record);
    }

    /// <summary>This much of its hit points puts a hero into the mode.</summary>
    protected abstract bool Starts(FP hpShare);

    /// <summary>This much lets it out again.</summary>
    protected abstract bool Ends(FP hpShare);

    protected virtual void OnModeChanged(bool on) { }

    protected virtual void UpdateMode(FP deltaTime) { }

    protected override void Listen()
    {
        InMode = resume;
        resume = false;
        ModeTime = FP.Zero;
        Owner.Attr.onHpChange += OnHpChange;
        Owner.onStateEnter += OnStateEnter;
        Owner.onUpdate += OnUpdate;

        // At a checkpoint the hit points come later.
        if (!IsResumed)
        {
            Look();
        }
    }

    protected override void Forget()
    {
        Owner.Attr.onHpChange -= OnHpChange;
        Owner.onStateEnter -= OnStateEnter;
        Owner.onUpdate -= OnUpdate;
        SetMode(false);
    }

    private void OnHpChange(int before, int now) => Look();

    private void OnStateEnter(State state)
    {
        if (state is PlayerDeadingState or PlayerDeadAndReliveState)
        {
            SetMode(false);
        }
        else if (state is PlayerIdleState)
        {
            Look();
        }
    }

    private void OnUpdate(FP deltaTime)
    {
        if (!InMode)
        {
            // Also for the first time: hit points are not yet what they will be when a floor starts.
            Look();
            return;
        }

        // Floors take off what the hero wears, the mode stays.
        if (!Owner.BuffContainer.Holds(DecorateBuff))
        {
            Owner.AttachBuff(Owner, DecorateBuff, false);
        }

        ModeTime += deltaTime;
        UpdateMode(deltaTime);
        if (ModeTime > MinDuration && canStop)
        {
            SetMode(false);
        }
    }

    private void Look()
    {
        var share = Owner.Attr.HpShare;
        if (!InMode && Owner.IsAlive && Starts(share))
        {
            SetMode(true);
        }

        canStop = Ends(share);
    }

    private void SetMode(bool on)
    {
        if (InMode == on)
        {
            return;
        }

        InMode = on;
        ModeTime = FP.Zero;
        if (on)
        {
            Owner.AttachBuff(Owner, DecorateBuff, false);
        }
        else
        {
            Owner.BuffContainer.RemoveBuffByID(DecorateBuff, true);
        }

        OnModeChanged(on);
    }
}

/// <summary>The same with a record of its own.</summary>
public abstract class HpModeEffect<TData> : HpModeEffect, IConfiguredBy<TData> where TData : AffixEffectData
{
    public new TData Data => (TData)base.Data;
}
