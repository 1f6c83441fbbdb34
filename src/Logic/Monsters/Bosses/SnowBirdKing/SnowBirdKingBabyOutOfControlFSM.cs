/*
 * Runs a fuse from the moment the machine starts. Start shows the countdown and sets a timer,
 * which changes to the explode state and sets a second timer for the dynamic unit. OnDestroy stops
 * the fuse.
 */
using CustomEvents;

namespace GameLogic;

public class SnowBirdKingBabyOutOfControlFSMData : MonsterStrategyExFSMData
{
    /// <summary>Seconds that it lives.</summary>
    [SetIt("it explodes at once")] public FP explodeTime;

    /// <summary>Seconds from the explosion to what it leaves.</summary>
    public FP createDynamicUnitDelay;

    public MonsterDeadStateData explode;
    [Ref(typeof(DynamicUnitDatabase))] public int timePause;
}

/// <summary>Counts down, explodes and leaves something behind.</summary>
public class SnowBirdKingBabyOutOfControlFSM : MonsterStrategyExFSM<SnowBirdKingBabyOutOfControlFSMData>
{
    private TimerTask timerTask;

    public override void Start()
    {
        base.Start();
        Owner.InvokeEvent(new ShowCountDown { show = true, countDownNum = Data.explodeTime });
        timerTask = LogicTimer.Get().Start(Data.explodeTime.AsFloat(), _ =>
        {
            ChangeToExplode();
            // Counted from the explosion, not from the start: with explodeTime 5 and a delay of 1
            // the unit comes after 6 seconds.
            LogicTimer.Get().Start(Data.createDynamicUnitDelay.AsFloat(), _ => CreateDynamicUnit());
        });
    }

    public override void ChangeToDead()
    {
        // The default event has show false, so the countdown does not stay on display after a
        // death before its end.
        Owner.InvokeEvent(default(ShowCountDown));
        base.ChangeToDead();
    }

    public override void OnDestroy()
    {
        timerTask?.Stop();
        timerTask = null;
        base.OnDestroy();
    }

    private void ChangeToExplode()
    {
        Owner.InvokeEvent(default(ShowCountDown));
        ChangeStateTo(Data.explode);
    }

    /// <summary>
    /// Place and damage are read when the delay is over. An ID that the database does not know
    /// creates nothing.
    /// </summary>
    private void CreateDynamicUnit() => DynamicUnitDatabase.Instance.Get(Data.timePause)?
        .CreateDynamicUnit(Owner.BodyPosition, Owner.Scene, Owner.AttackGroupMask, Owner.GetTransmitDamage(false, false));
}
