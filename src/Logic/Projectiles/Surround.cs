namespace GameLogic;

/// <summary>A projectile that circles its owner.</summary>
public partial class Surround : Projectile
{
    public override bool IsCircling => true;

    /// <summary>Logic time at which it was destroyed.</summary>
    public FP LastDestroyTime { get; private set; }

    public FP TriggerDmgRatio => FP.One;

    public void SetTriggerDamageValue(int value) { }

    public override void DoDestory()
    {
        LastDestroyTime = LogicTimer.Now;
        base.DoDestory();
    }
}
