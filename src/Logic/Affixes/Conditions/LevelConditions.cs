namespace GameLogic;

// While the player's hit points, shield or vitality stand at a level.

public partial class OnPlayerFullHPData : AffixProbabilityConditionData;

public partial class OnPlayerFullHP : HeldCondition<OnPlayerFullHPData>
{
    protected override bool Holds => Player.Attr.Hp == Player.Attr.ClampMaxHp;
}

public partial class OnPlayerNotFullHPData : AffixProbabilityConditionData;

public partial class OnPlayerNotFullHP : HeldCondition<OnPlayerNotFullHPData>
{
    protected override bool Holds => Player.Attr.Hp < Player.Attr.ClampMaxHp;
}

/// <summary>Base of those that compare with a share of the most.</summary>
public abstract partial class LevelConditionData : AffixProbabilityConditionData
{
    public FP percent = 0.3d;
}

public partial class OnPlayerHighHPData : LevelConditionData;

public partial class OnPlayerHighHP : HeldCondition<OnPlayerHighHPData>
{
    protected override bool Holds => Player.Attr.Hp >= Data.percent * Player.Attr.ClampMaxHp;
}

public partial class OnPlayerLowHPData : LevelConditionData;

public partial class OnPlayerLowHP : HeldCondition<OnPlayerLowHPData>
{
    protected override bool Holds => Player.Attr.Hp <= Data.percent * Player.Attr.ClampMaxHp;
}

public partial class OnPlayerFullShieldData : AffixProbabilityConditionData;

public partial class OnPlayerFullShield : HeldCondition<OnPlayerFullShieldData>
{
    protected override bool Holds => Player.Attr.Shield == Player.Attr.ClampMaxShield;
}

public partial class OnPlayerLowShieldData : LevelConditionData;

public partial class OnPlayerLowShield : HeldCondition<OnPlayerLowShieldData>
{
    protected override bool Holds => Player.Attr.Shield <= Data.percent * Player.Attr.ClampMaxShield;
}

public partial class OnPlayerLowVitalityData : LevelConditionData
{
    /// <summary>The effects begin anew in every room.</summary>
    public bool triggerOnEnterNewRoom;
}

public partial class OnPlayerLowVitality : HeldCondition<OnPlayerLowVitalityData>
{
    private const float renewDelay = 0.1f;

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

public partial class OnPlayerVitalityData : AffixProbabilityConditionData
{
    /// <summary>How the vitality compares with the most.</summary>
    public CompareType compareType = CompareType.Less;
}

public partial class OnPlayerVitality : HeldCondition<OnPlayerVitalityData>
{
    protected override bool Holds => MethodExtension.Compare(Data.compareType, Player.Attr.Vitality, Player.Attr.ClampMaxVitality);
}
