namespace GameLogic;

public class DUBossFinalHandData : BossFinalPartData
{
    [ActionRef] public string oneHandUpAction;
    [ActionRef] public string chaseAction;

    /// <summary>It strikes when this action fires.</summary>
    [ActionRef] public string oneHandDownAction;

    [ActionRef] public string twoHandAttackAction;
    public Collider2DData hurtCollider;
}

/// <summary>A hand of the final boss. Its attacks move it.</summary>
public class DUBossFinalHand : BossFinalHurtPart<DUBossFinalHandData>
{
    /// <summary>The one that is drawn mirrored.</summary>
    public bool FlipX { get; set; }

    public override void Init(TransmitDamageData setDmg, int attackGroupMask)
    {
        base.Init(setDmg, attackGroupMask);
        AddHurtBox(Data.hurtCollider);
        Transform.Initialize();
    }
}
