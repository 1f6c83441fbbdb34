namespace GameLogic;

// Changes of the player's hit points, shield, coins and vitality.

/// <summary>Which changes of a number count.</summary>
public enum NumberChangeType
{
    Increase = 0,
    Decrease = 1,
    All = 2,
}

internal static class NumberChange
{
    /// <summary>How much the number changed the wanted way; 0 when it did not.</summary>
    public static int Size(this NumberChangeType type, int before, int now) => type switch
    {
        NumberChangeType.Increase => Math.Max(now - before, 0),
        NumberChangeType.Decrease => Math.Max(before - now, 0),
        NumberChangeType.All => Math.Abs(now - before),
        _ => 0,
    };

    /// <summary>Whether one change is big enough; without a direction every change is.</summary>
    public static bool Reaches(this NumberChangeType type, int before, int now, int threshold) =>
        type == NumberChangeType.All || (type.Size(before, now) is > 0 and var size && size >= threshold);
}

public abstract class NumberChangeConditionData : AffixProbabilityConditionData
{
    public NumberChangeType changeType;

    /// <summary>Least size of a change.</summary>
    public int threshold;

    /// <summary>How many changes it looks at, fitting or not; below 1 for all.</summary>
    public int invokeTimes = 1;
}

public abstract class NumberChangeCondition : EventCondition<NumberChangeConditionData>
{
    [Kept] protected int leftInvokeCount;

    public override void OnStart()
    {
        leftInvokeCount = Data.invokeTimes;
        base.OnStart();
    }

    protected void OnChange(int before, int now)
    {
        if (Data.invokeTimes >= 1 && leftInvokeCount <= 0)
        {
            return;
        }

        leftInvokeCount--;
        if (Data.changeType.Reaches(before, now, Data.threshold))
        {
            DoEffect(CreateContext(before, now));
        }
    }

    protected virtual AffixConditionContext CreateContext(int before, int now) => default;
}

public class OnPlayerHPChangeData : NumberChangeConditionData;

/// <summary>The player's hit points changed by enough.</summary>
public class OnPlayerHPChange : NumberChangeCondition, IConfiguredBy<OnPlayerHPChangeData>
{
    protected override void Listen() => Player.Attr.onHpChange += OnChange;

    protected override void Forget() => Player.Attr.onHpChange -= OnChange;

    protected override AffixConditionContext CreateContext(int before, int now) => new() { currentHPChange = now - before };
}

public class OnPlayerShieldChangeData : NumberChangeConditionData;

/// <summary>The shield changed by enough.</summary>
public class OnPlayerShieldChange : NumberChangeCondition, IConfiguredBy<OnPlayerShieldChangeData>
{
    protected override void Listen() => Player.Attr.onShieldChange += OnChange;

    protected override void Forget() => Player.Attr.onShieldChange -= OnChange;
}

public class OnPlayerCoinChangeData : NumberChangeConditionData
{
    public OnPlayerCoinChangeData()
    {
        threshold = 1;
        invokeTimes = 0;
    }
}

/// <summary>The player's coins changed.</summary>
public class OnPlayerCoinChange : NumberChangeCondition, IConfiguredBy<OnPlayerCoinChangeData>
{
    protected override void Listen() => Player.Attr.onCoinChange += OnChange;

    protected override void Forget() => Player.Attr.onCoinChange -= OnChange;
}

public class OnPlayerHPAccumulateChangeData : AffixProbabilityConditionData
{
    /// <summary>Only one direction adds up.</summary>
    public NumberChangeType changeType;

    /// <summary>The sum for one firing is <see cref="value"/>, or else <see cref="ratio"/> of the most hit points.</summary>
    public bool useFixedValue = true;

    public FP value;
    public FP ratio;

    /// <summary>What is over counts towards the next sum.</summary>
    public bool keepsRest;
}

/// <summary>Adds hit points up, and fires for every full sum in them.</summary>
public class OnPlayerHPAccumulateChange : EventCondition<OnPlayerHPAccumulateChangeData>
{
    [Kept] private int accumulateValue;

    protected override void Listen() => Player.Attr.onHpChange += OnHPChange;

    protected override void Forget() => Player.Attr.onHpChange -= OnHPChange;

    private void OnHPChange(int before, int now)
    {
        accumulateValue += Data.changeType == NumberChangeType.All ? 0 : Data.changeType.Size(before, now);
        var threshold = Data.useFixedValue ? Data.value : Data.ratio * Player.Attr.ClampMaxHp;
        if (threshold <= FP.Zero || accumulateValue < threshold)
        {
            return;
        }

        // First, since the effects may change the hit points.
        var times = LSMath.Whole(accumulateValue / threshold);
        accumulateValue = Data.keepsRest ? accumulateValue - LSMath.Whole(times * threshold) : 0;
        for (var i = 0; i < times; i++)
        {
            Fire();
        }
    }
}

public class OnPlayerShieldBrokenData : AffixProbabilityConditionData;

/// <summary>The last of the shield is gone.</summary>
public class OnPlayerShieldBroken : EventCondition<OnPlayerShieldBrokenData>
{
    protected override void Listen() => Player.Attr.onShieldChange += OnShieldChange;

    protected override void Forget() => Player.Attr.onShieldChange -= OnShieldChange;

    private void OnShieldChange(int before, int now)
    {
        if (before >= 1 && now <= 0)
        {
            Fire();
        }
    }
}

public class OnPlayerVitalityChangeData : AffixProbabilityConditionData
{
    public NumberChangeType changeType;

    /// <summary>Least size of a change.</summary>
    public int threshold = 1;
}

/// <summary>The vitality changed by enough.</summary>
public class OnPlayerVitalityChange : EventCondition<OnPlayerVitalityChangeData>
{
    protected override void Listen() => Player.Attr.onVitalityChange += OnVitalityChange;

    protected override void Forget() => Player.Attr.onVitalityChange -= OnVitalityChange;

    private void OnVitalityChange(int before, int now)
    {
        if (Data.changeType.Reaches(before, now, Data.threshold))
        {
            Fire();
        }
    }
}

public class OnPlayerVitalityChangeAccumulateData : AffixProbabilityConditionData
{
    /// <summary>Without a direction every change fires.</summary>
    public NumberChangeType changeType;

    /// <summary>The sum that fires.</summary>
    public int count = 1;

    /// <summary>What is over counts for the next time.</summary>
    public bool keepsRest;
}

/// <summary>Adds changes of vitality up to a sum.</summary>
public class OnPlayerVitalityChangeAccumulate : EventCondition<OnPlayerVitalityChangeAccumulateData>
{
    [Kept("VitalityAccumulatedCount", BeforeStart = true)] private int accumulatedCount;

    protected override void Listen() => Player.Attr.onVitalityChange += OnVitalityChange;

    protected override void Forget() => Player.Attr.onVitalityChange -= OnVitalityChange;

    private void OnVitalityChange(int before, int now)
    {
        var size = Data.changeType.Size(before, now);
        accumulatedCount += size;
        if (size > 0 && (accumulatedCount >= Data.count || Data.changeType == NumberChangeType.All))
        {
            // With the rest of the time before, one change may reach the sum twice.
            var (times, rest) = Data.keepsRest && Data.changeType != NumberChangeType.All ? Math.DivRem(accumulatedCount, Math.Max(Data.count, 1)) : (1, 0);
            accumulatedCount = rest;
            for (; times > 0; times--)
            {
                Fire();
            }
        }
    }
}
