namespace GameLogic;

public class SurroundData : ProjectileData;

/// <summary>A projectile that circles a hero, whose <see cref="SurroundManager"/> moves it and brings it back.</summary>
public class Surround : Projectile, IConfiguredBy<SurroundData>
{
    public override bool IsCircling => true;

    /// <summary>Logic time at which it was destroyed.</summary>
    public FP LastDestroyTime { get; set; }

    public FP TriggerDmgRatio => Data.triggerDmgRatio;

    public override void DoDestory()
    {
        base.DoDestory();
        LastDestroyTime = LogicTimer.Now;
    }

    public override void OnDestroy()
    {
        LastDestroyTime = LogicTimer.Now;
        base.OnDestroy();
    }
}
