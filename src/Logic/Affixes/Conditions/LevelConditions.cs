namespace GameLogic;

// While the player's hit points, shield or vitality stand at a level.

[DataFor(typeof(OnPlayerFullHP))]
public partial class OnPlayerFullHPData : AffixProbabilityConditionData;

public partial class OnPlayerFullHP : HeldCondition
{
    protected override bool Holds => Player.Attr.Hp == Player.Attr.ClampMaxHp;
}

[DataFor(typeof(OnPlayerNotFullHP))]
public partial class OnPlayerNotFullHPData : AffixProbabilityConditionData;

public partial class OnPlayerNotFullHP : HeldCondition
{
    protected override bool Holds => Player.Attr.Hp < Player.Attr.ClampMaxHp;
}

/// <summary>Base of those that compare with a share of the most.</summary>
public abstract partial class LevelConditionData : AffixProbabilityConditionData
{
    public FP percent = 0.3d;
}

[DataFor(typeof(OnPlayerHighHP))]
public partial class OnPlayerHighHPData : LevelConditionData;

public partial class OnPlayerHighHP : HeldCondition
{
    public new OnPlayerHighHPData Data => (OnPlayerHighHPData)base.Data;

    protected override bool Holds => Player.Attr.Hp >= Data.percent * Player.Attr.ClampMaxHp;
}

[DataFor(typeof(OnPlayerLowHP))]
public partial class OnPlayerLowHPData : LevelConditionData;

public partial class OnPlayerLowHP : HeldCondition
{
    public new OnPlayerLowHPData Data => (OnPlayerLowHPData)base.Data;

    protected override bool Holds => Player.Attr.Hp <= Data.percent * Player.Attr.ClampMaxHp;
}

[DataFor(typeof(OnPlayerFullShield))]
public partial class OnPlayerFullShieldData : AffixProbabilityConditionData;

public partial class OnPlayerFullShield : HeldCondition
{
    protected override bool Holds => Player.Attr.Shield == Player.Attr.ClampMaxShield;
}

[DataFor(typeof(OnPlayerLowShield))]
public partial class OnPlayerLowShieldData : LevelConditionData;

public partial class OnPlayerLowShield : HeldCondition
{
    public new OnPlayerLowShieldData Data => (OnPlayerLowShieldData)base.Data;

    protected override bool Holds => Player.Attr.Shield <= Data.percent * Player.Attr.ClampMaxShield;
}

[DataFor(typeof(OnPlayerLowVitality))]
public partial class OnPlayerLowVitalityData : LevelConditionData
{
    /// <summary>The effects begin anew in every room.</summary>
    public bool triggerOnEnterNewRoom;
}

public partial class OnPlayerLowVitality : HeldCondition
{
    private const float renewDelay = 0.1f;

    public new OnPlayerLowVitalityData Data => (OnPlayerLowVitalityData)base.Data;

    protected override bool Holds => Player.Attr.Vitality <= Data.percent * Player.Attr.ClampMaxVitality;

    public override void OnStart()
    {
        base.OnStart();
        Player.onEnterUnExplodeScene += OnEnterRoom;
    }

    public override void OnRemove()
    {
        Player.onEnterUnExplodeScene -= OnEnterRoom;
        base.OnRemove();
    }

    private void OnEnterRoom(Scene scene)
    {
        if (Data.triggerOnEnterNewRoom)
        {
            LogicTimer.Get().Start(renewDelay, _ => Renew());
        }
    }
}

[DataFor(typeof(OnPlayerVitality))]
public partial class OnPlayerVitalityData : AffixProbabilityConditionData
{
    /// <summary>How the vitality compares with the most.</summary>
    public CompareType compareType = CompareType.Less;
}

public partial class OnPlayerVitality : HeldCondition
{
    public new OnPlayerVitalityData Data => (OnPlayerVitalityData)base.Data;

    protected override bool Holds => MethodExtension.Compare(Data.compareType, Player.Attr.Vitality, Player.Attr.ClampMaxVitality);
}
