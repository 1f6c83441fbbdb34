/*
 * Runs a list of affix effects at a fixed interval while hovering beside its owner, until its
 * lifetime is over. Init builds the effects from the config. The inherited Update calls Act, which
 * counts the lifetime, fires the effects when due and then moves the drone.
 */
namespace GameLogic;

public class DUUAVData : FollowingUnitData
{
    public FP duration = 3;

    /// <summary>Seconds between two runs of its effects.</summary>
    public FP interval;

    public AffixEffectData[] effects = [];
}

/// <summary>A drone that hovers beside its owner and acts for it again and again.</summary>
public class DUUAV : FollowingUnit<DUUAVData>
{
    private readonly List<AffixEffect> effects = [];
    private FP lastTriggerTime;
    private FP duration;

    public override void Init(TransmitDamageData setDmg, int attackGroupMask)
    {
        // Sets Owner, for whom the effects below are created, so it has to come first.
        base.Init(setDmg, attackGroupMask);
        foreach (var data in Data.effects ?? [])
        {
            if (data?.CreateEntity(Owner as Player) is { } effect)
            {
                effects.Add(effect);
            }
        }

        // The first run comes one interval after Init, not at once.
        lastTriggerTime = LogicTimer.Now;
    }

    public override void OnDestroy()
    {
        // Undone while the owner link is still in place; the base call then takes the drone off
        // its owner's list.
        UndoAffixEffect(new AffixConditionContext { dynamicUnit = this });
        base.OnDestroy();
    }

    public void DoAffixEffect(AffixConditionContext context) => effects.ForEach(effect => effect.DoDelayEffect(context));

    public void UndoAffixEffect(AffixConditionContext context) => effects.ForEach(effect => effect.UndoDelayEffect(context));

    protected override void Act(FP deltaTime)
    {
        duration += deltaTime;
        if (duration >= Data.duration)
        {
            DungeonUnitManager.Destroy(this);
        }

        if (LogicTimer.Now - lastTriggerTime >= Data.interval)
        {
            lastTriggerTime = LogicTimer.Now;
            DoAffixEffect(new AffixConditionContext { scene = Owner.Scene, dynamicUnit = this, startPoint = Position });
        }

        FollowOwner(deltaTime);
    }
}
