using CustomEvents;

namespace GameLogic;

[DataFor(typeof(EvilEnergyBomb))]
public class PrefabDataEvilEnergyBomb : PrefabData
{
    /// <summary>How it looks, by stage and state.</summary>
    public OptimizedSortedDictionary<EvilEnergyBomb.EvilEnergyBombStage, OptimizedSortedDictionary<EvilEnergyBomb.EvilEnergyBombState, EvilEnergyBombStateData>> stateAnimations = new();

    /// <summary>Hits that set it off.</summary>
    public int hitTimes;

    public ExplodeEffectData explodeEffectData;
}

public struct EvilEnergyBombStateData
{
    public string animation;
    public bool loop;

    /// <summary>Seconds until it goes on to its next stage.</summary>
    public FP animationTime;

    public PlayFmodSoundParam audio;
}

/// <summary>A bomb of dark energy that players can shoot down.</summary>
public partial class EvilEnergyBomb : DungeonUnit, IDestructible
{
    public enum EvilEnergyBombStage
    {
        Stage1 = 0,
        Stage2 = 1,
        Stage3 = 2,
        Exploded = 3,
    }

    public enum EvilEnergyBombState
    {
        Idle = 0,
        Hurt = 1,
    }

    private EvilEnergyBombStage currentStage;
    private EvilEnergyBombState currentState;

    public new PrefabDataEvilEnergyBomb Data => base.Data as PrefabDataEvilEnergyBomb;

    /// <summary>Hits so far.</summary>
    public int CurrentHitTimes { get; protected set; }

    public EvilEnergyBombStage CurrentStage
    {
        get => currentStage;
        set
        {
            currentStage = value;
            InvokeEvent(new StageChanged { stage = (int)value });
        }
    }

    public EvilEnergyBombState CurrentState
    {
        get => currentState;
        set
        {
            currentState = value;
            InvokeEvent(new StateChanged { stage = (int)currentStage, state = (int)value });
        }
    }

    public LSCollider2D HurtBox { get; protected set; }

    public int HurtGroup => GroupIdentity.Monster;

    public AttackResult ReceiveDamage(AttackInfo info) => default;

    public MaterialType GetMaterialType() => MaterialType.Stone;

    public bool IgnoreAttack() => false;

    public void AttachBuff(int buffID, BuffExtraEnhance enhance, TransmitDamageData setDamage) { }

    public bool AttackerShouldCameraShake() => false;

    public bool CanBeAttack(AttackInfo info) => true;
}
