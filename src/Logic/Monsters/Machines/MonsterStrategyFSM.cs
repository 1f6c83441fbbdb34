/*
 * Chooses what an ordinary monster does next from bands of distance to its target. LoadData
 * registers the state of each usable item under a name of its own. ThinkInternal then measures the
 * distance and goes through the bands that contain it, and TryBand draws items by weight until one
 * can be entered. Idle is the answer when there is no target or nothing fits.
 */
namespace GameLogic;

public class MonsterStrategy : StrategyBand<MonsterStrategyItem>;

public class MonsterStrategyItem : StrategyItem
{
    public MonsterStateData state;

    /// <summary>
    /// LoadBand and TryBand both skip such items, so a state that is drawn has also been
    /// registered.
    /// </summary>
    public bool IsEmpty => weight < 1 || state == null;
}

public class MonsterStrategyFSMData : MonsterStateMachineData
{
    public MonsterDeadStateData dead;

    public MonsterHurtStateData hurt;

    /// <summary>Tried in this order; where bands overlap, the later one is for when everything in the first refuses.</summary>
    public MonsterStrategy[] strategy = [];
}

/// <summary>The machine of ordinary monsters: the distance to the target decides what is possible, a weighted draw what is done.</summary>
public class MonsterStrategyFSM : MonsterStateMachine<MonsterStrategyFSMData>
{
    /// <summary>
    /// Used afresh by each TryBand, which clears it first; it carries nothing over from one band to
    /// the next.
    /// </summary>
    private readonly StrategyDraw<MonsterStrategyItem> draw = new();

    public override void LoadData(DungeonUnit owner, object fsmConf)
    {
        // A record of another type, or one without bands, adds no states here.
        if (!IsLoadedData && fsmConf is MonsterStrategyFSMData { strategy: { } bands })
        {
            for (var i = 0; i < bands.Length; i++)
            {
                LoadBand(owner, bands[i].items ?? [], i);
            }
        }

        base.LoadData(owner, fsmConf);
    }

    public override void DoHurt(AttackInfo info) => ChangeStateTo(Data.hurt);

    public override void ChangeToDead()
    {
        base.ChangeToDead();
        ChangeStateTo(Data.dead);
    }

    protected override void ThinkInternal(bool forceRestart)
    {
        Owner.FindAimTarget();
        if (Owner.AimTarget is { } target)
        {
            var distance = LSVector2.Distance(Owner.BodyPosition, target.BodyPosition);
            foreach (var band in Data.strategy)
            {
                if (band.Contains(distance) && TryBand(band, forceRestart))
                {
                    return;
                }
            }
        }

        // Reached without a target, outside the bands, or when the items of every matching band
        // have refused.
        ChangeStateTo(Data.idle, forceRestart);
    }

    private void LoadBand(DungeonUnit owner, MonsterStrategyItem[] items, int band)
    {
        for (var i = 0; i < items.Length; i++)
        {
            if (!items[i].IsEmpty)
            {
                // Band and index keep the names apart when several items use the same type of
                // state: the third item of the first band begins with strategy_0_item_2_. Skipped
                // items still count in the index.
                AddState(owner, items[i].state, $"strategy_{band}_item_{i}_{items[i].state.GetType().Name}");
            }
        }
    }

    private bool TryBand(MonsterStrategy band, bool forceRestart)
    {
        draw.Clear();
        foreach (var item in band.items ?? [])
        {
            if (!item.IsEmpty)
            {
                draw.Add(item);
            }
        }

        while (!draw.IsEmpty)
        {
            var item = draw.Draw();
            if (CanEnterState(item.state, forceRestart))
            {
                ChangeStateTo(item.state, forceRestart);
                return true;
            }

            // A refused item leaves the draw, so the loop ends after at most one try for each
            // item. With weights 3 and 1, a refusal by the first leaves the second as the sole
            // choice.
            draw.Remove(item);
        }

        return false;
    }
}
