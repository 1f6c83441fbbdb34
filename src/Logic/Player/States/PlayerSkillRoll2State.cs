/*
 * Gives the roll a stock of charges. Each exit spends one; Refill hangs on the owner's update, so
 * it also runs outside this state, and RegainCharge adds one after a full FinalCD or on ResetCD.
 * Entry depends on availableCount through IsCDFinish, not on LeftCDTime.
 */
using CustomEvents;

namespace GameLogic;

public class PlayerSkillRoll2StateData : PlayerSkillRollStateData
{
    public int maxCount = 3;
}

/// <summary>A roll with several charges that come back one at a time.</summary>
public class PlayerSkillRoll2State : PlayerSkillRollState, IConfiguredBy<PlayerSkillRoll2StateData>
{
    private int availableCount;

    /// <summary>Time towards the next charge; a charge that is spent does not set it back.</summary>
    private FP timeCount;

    public new PlayerSkillRoll2StateData ConfigData => (PlayerSkillRoll2StateData)base.ConfigData;

    public override bool IsCDFinish => availableCount > 0;

    public override int MaxUseCount => ConfigData.maxCount;

    public override int AvailableUseCount => availableCount;

    public override void OnLoad()
    {
        base.OnLoad();
        availableCount = ConfigData.maxCount;
        Owner.onUpdate += Refill;
    }

    public override void OnDestroy()
    {
        Owner.onUpdate -= Refill;
        base.OnDestroy();
    }

    public override void ResetCD()
    {
        if (availableCount < ConfigData.maxCount)
        {
            RegainCharge();
        }
    }

    /// <summary>
    /// Replaces the base version, which sets LeftCDTime at every use.
    /// </summary>
    protected override void OnExitBefore()
    {
        availableCount = LSMath.Max(availableCount - 1, 0);
        // With three charges, going from 3 to 2 starts LeftCDTime; going from 2 to 1 leaves the
        // one already running.
        if (MaxUseCount - availableCount == 1)
        {
            LeftCDTime = FinalCD;
        }
    }

    private void Refill(FP deltaTime)
    {
        if (availableCount < ConfigData.maxCount)
        {
            timeCount += deltaTime;
            if (timeCount >= FinalCD)
            {
                RegainCharge();
            }
        }
    }

    private void RegainCharge()
    {
        // Time beyond FinalCD is dropped, and the next charge counts from zero.
        timeCount = FP.Zero;
        availableCount++;
        LeftCDTime = FinalCD;
        Owner.InvokeEvent(default(PlayerSkillCDEnd));
    }
}
