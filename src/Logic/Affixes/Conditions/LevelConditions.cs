namespace GameLogic;

// While the player's hit points, shield or vitality stand at a level.

public class OnPlayerFullHPData : AffixProbabilityConditionData;

/// <summary>While the player lacks no hit point.</summary>
public class OnPlayerFullHP : HeldCondition<OnPlayerFullHPData>
{
    protected override bool Holds => Player.Attr.Hp == Player.Attr.ClampMaxHp;
}

public class OnPlayerNotFullHPData : AffixProbabilityConditionData;

/// <summary>While the player lacks hit points.</summary>
public class OnPlayerNotFullHP : HeldCondition<OnPlayerNotFullHPData>
{
    protected override bool Holds => Player.Attr.Hp < Player.Attr.ClampMaxHp;
}

/// <summary>Base of those that compare with a share of the most.</summary>
public abstract class LevelConditionData : AffixProbabilityConditionData
{
    public FP percent = 0.3d;
}

public class OnPlayerHighHPData : LevelConditionData;

/// <summary>While the player has at least this share of his hit points.</summary>
public class OnPlayerHighHP : HeldCondition<OnPlayerHighHPData>
{
    protected override bool Holds => Player.Attr.Hp >= Data.percent * Player.Attr.ClampMaxHp;
}

public class OnPlayerLowHPData : LevelConditionData;

/// <summary>While the player has at most this share of his hit points.</summary>
public class OnPlayerLowHP : HeldCondition<OnPlayerLowHPData>
{
    protected override bool Holds => Player.Attr.Hp <= Data.percent * Player.Attr.ClampMaxHp;
}

public class OnPlayerFullShieldData : AffixProbabilityConditionData;

/// <summary>While the shield is whole.</summary>
public class OnPlayerFullShield : HeldCondition<OnPlayerFullShieldData>
{
    protected override bool Holds => Player.Attr.Shield == Player.Attr.ClampMaxShield;
}

public class OnPlayerLowShieldData : LevelConditionData;

/// <summary>While at most this share of the shield is left.</summary>
public class OnPlayerLowShield : HeldCondition<OnPlayerLowShieldData>
{
    protected override bool Holds => Player.Attr.Shield <= Data.percent * Player.Attr.ClampMaxShield;
}

public class OnPlayerLowVitalityData : LevelConditionData
{
    /// <summary>The effects begin anew in every room.</summary>
    public bool triggerOnEnterNewRoom;
}

/// <summary>While at most this share of the vitality is left.</summary>
public class OnPlayerLowVitality : HeldCondition<OnPlayerLowVitalityData>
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

public class OnPlayerVitalityData : AffixProbabilityConditionData
{
    /// <summary>How the vitality compares with the most.</summary>
    public CompareType compareType = CompareType.Less;
}

/// <summary>While the vitality compares so with the most that there can be.</summary>
public class OnPlayerVitality : HeldCondition<OnPlayerVitalityData>
{
    protected override bool Holds => MethodExtension.Compare(Data.compareType, Player.Attr.Vitality, Player.Attr.ClampMaxVitality);
}
