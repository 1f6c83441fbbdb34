/*
 * Wakes idle plates at random, again and again. Start collects the plates of the scene once,
 * Update counts the time, and Generate wakes up to activeNum of them whenever the interval has
 * passed.
 */
namespace GameLogic;

public class FSMExtBossRunestoneKingData : StateMachineExtensionData
{
    public FP interval = 1;
    public int activeNum = 3;

    /// <summary>How much of their charge the plates begin with.</summary>
    public FP startChargeRatioMin;

    public FP startChargeRatioMax = FP.Half;
}

/// <summary>As long as he is there, plates of his arena wake again and again.</summary>
public class FSMExtBossRunestoneKing : StateMachineExtension<FSMExtBossRunestoneKingData>
{
    private RunestoneGround[] grounds;
    private FP timeCount;

    public override void Start()
    {
        base.Start();
        grounds = DungeonUnitManager.FindUnitsByType<RunestoneGround>(Owner.Owner.Scene);
        timeCount = FP.Zero;
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        timeCount += deltaTime;
        if (timeCount >= Data.interval)
        {
            timeCount = FP.Zero;
            Generate();
        }
    }

    private void Generate()
    {
        // Active plates are left out, since BeginShoot would reset their charge. With two idle and
        // an activeNum of 3, two wake.
        var idle = new List<RunestoneGround>(Array.FindAll(grounds, static ground => ground.CurrentState == RunestoneGround.StateType.Disable));
        for (var i = 0; i < Data.activeNum && idle.Count > 0; i++)
        {
            var ground = idle.GetRandom();
            // With a chargeTime of 4, a shootPrepareTime of 1 and ratios from 0 to 0.5, it strikes
            // 3 to 5 seconds later.
            ground.BeginShoot(LSRandom.Range(Data.startChargeRatioMin, Data.startChargeRatioMax));
            idle.Remove(ground);
        }
    }
}
