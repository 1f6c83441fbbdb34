using System.Globalization;

namespace GameLogic;

// While the player or its weapon is in a state.

public class OnInStateData : AffixProbabilityConditionData
{
    public enum StateType
    {
        /// <summary>Always.</summary>
        Normal = 0,

        InFreeze = 1,
        InPoison = 2,
        InSlowDown = 3,
    }

    /// <summary>Bit set of <see cref="StateType"/>: any of them.</summary>
    public int stateTypeMask = -1;

    /// <summary>Not only pools slow him: the ground and what clings to him count as well.</summary>
    public bool byDebuffs;
}

/// <summary>While the player is frozen, poisoned or slowed, or always.</summary>
public class OnInState : HeldCondition<OnInStateData>
{
    protected override bool Holds => Is(OnInStateData.StateType.Normal, true) || Is(OnInStateData.StateType.InFreeze, Player.InFreeze)
        || Is(OnInStateData.StateType.InPoison, Player.InPoison) || Is(OnInStateData.StateType.InSlowDown, IsSlowed);

    private bool IsSlowed => Player.InSlowDown
        || (Data.byDebuffs && (Player.ShowSlowFX || Player.BuffContainer.GetAllBuff().Exists(static buff => buff is BuffAttrEnhance slow && slow.ConfigData.type == BuffType.Debuff && slow.ConfigData.enhance.speedRatio < FP.Zero)));

    private bool Is(OnInStateData.StateType state, bool now) => now && MethodExtension.LayerInMask((int)state, Data.stateTypeMask);
}

public class OnWeaponInNormalAttackData : AffixProbabilityConditionData;

/// <summary>While the weapon strikes or shoots.</summary>
public class OnWeaponInNormalAttack : HeldCondition<OnWeaponInNormalAttackData>
{
    protected override bool Holds => Player.Weapon is { NormalAttackUsing: true };

    protected override AffixConditionContext Context => new() { endureKey = GetName() };

    private string GetName() => Player.Weapon?.assetData.DataId.ToString(CultureInfo.InvariantCulture) + "_on_endure";
}

public class OnWeaponInCDData : AffixProbabilityConditionData;

/// <summary>While the weapon rests after an attack.</summary>
public class OnWeaponInCD : HeldCondition<OnWeaponInCDData>
{
    protected override bool Holds => Player.Weapon is { IsCDFinish: false };
}
