namespace GameLogic;

/// <summary>What an attacker adds to the buffs that it attaches.</summary>
public struct BuffExtraEnhance
{
    public FP freezeTime;
    public FP poisonTime;
    public int poisonDamage;
    public FP poisonHPRatio;
    public FP extraPoisonDamageRatio;

    /// <summary>Freezes also those that are immune to it.</summary>
    public bool ignoreFreezeCard;

    /// <summary>Nobody hears of the attach.</summary>
    public bool notExecuteCallback;

    public int bombExplodeDmg;
    public FP bombExplodeDmgRatio;
    public int bombExplodeLevel;
    public FP durationDelay;
    public FP attrBuffDmg;
    public FP attrBuffDmgRatio;
    public FP moreReceiveDamageExtraRatio;
    public FP durationDownRatio;
    public FP receiveExtraDmgBySurroundRatio;
}
