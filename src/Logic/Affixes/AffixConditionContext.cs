namespace GameLogic;

/// <summary>What a trigger knows of the event that met it; copied at every hand-over.</summary>
public struct AffixConditionContext
{
    public AttackInfo currentAttack;
    public Actor target;
    public int currentHPChange;
    public Bomb bomb;

    /// <summary>An item runs the effect, no affix.</summary>
    public bool isItemAffix;

    /// <summary>Once and for all, as its carrier is taken: whoever cannot take it yet gets it later.</summary>
    public bool isGift;

    /// <summary>Key under which an effect holds its owner's endure flag.</summary>
    public string endureKey;

    public Scene scene;
    public DynamicUnit dynamicUnit;
    public AssetUnit assetUnit;
    public LSVector2 aimDirection;
    public LSVector2 startPoint;
    public DUPlayerSkillPortal portal;
    public int buffId;

    /// <summary>Damage about to be dealt; effects may change it in place.</summary>
    public DamageData prepareDamageData;
}
