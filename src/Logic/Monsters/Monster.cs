using OvPathfinding;

namespace GameLogic;

public enum MinionType
{
    None = 0,
    Summon = 1,
    MirrorImage = 2,
}

/// <summary>An enemy: strength by chapter and difficulty, an aim, a machine that thinks.</summary>
/// <remarks>Told in parts: threat and aim, damage and toughness, death and drops, minions.</remarks>
public partial class Monster : Actor
{
    private readonly List<Monster> minions = [];

    /// <summary>Buffs that it carried when it died.</summary>
    public readonly HashSet<int> buffsBeforeDead = [];

    public int DataID { get; set; }

    /// <summary>Its walker on the room's path map, from its start on.</summary>
    public SimulationAgent Agent { get; private set; }

    public int Toughness { get; set; }

    /// <summary>Effect of its appearance: 0 for the usual one, below 0 for none.</summary>
    public int SpawnFX { get; set; }

    public DungeonUnit AimTarget { get; set; }

    public FP HPRatio { get; set; } = FP.One;

    public List<Monster> Minions => minions;

    public bool IsInAttackState { get; set; }

    /// <summary>It has only just appeared.</summary>
    public bool IsInSpawnState { get; set; }

    /// <summary>It only seems dead; another comes in its place.</summary>
    public bool IsApparentDeath { get; set; }

    public void AddThreatPoint(DungeonUnit target, FP value) { }

    public new MonsterAttribute Attr => base.Attr as MonsterAttribute;

    public new PrefabDataMonster Data => base.Data as PrefabDataMonster;

    public new MonsterStateMachine FSM => base.FSM as MonsterStateMachine;

    public override int AttackGroupMask => GroupIdentity.Monster;

    public override int HurtGroup => GroupIdentity.Monster;

    public override int PanelDamageInGame => Attr.damage;

    public override int WeaponDamage => Attr.damage;

    public override FP ShootRange => Attr.shootRange * Scale;

    public override bool CanBePlayerAim => !IsDead;

    public override bool AttackerShouldCameraShake() => true;

    public override Attacker LoadMeleeAttacker() => new(Data.defaultAttackerFX, FP.Zero);

    public void OnPrjectileDestroy(Projectile projectile) => onPrjectileDestroy?.Invoke(projectile);

    public Monster SummonMinionByData(LSVector2 pos, MonsterData data, FP existTime, MinionType type, int spawnFX)
    {
        var minion = data == null ? null : DungeonUnitManager.CreateMonsterByData(pos, Scene, data);
        if (minion != null)
        {
            minions.Add(minion);
        }

        return minion;
    }

    public override void Start()
    {
        base.Start();
        Scene.AddMonster(this);
    }

    public override void OnDestroy()
    {
        Scene.RemoveMonster(this);
        base.OnDestroy();
    }

    public void FindAimTarget() { }

    public void RemoveThreadTarget(DungeonUnit target) { }

    public void RemoveAimTarget() => AimTarget = null;

    public void RemoveMinions() { }

    public event Action<Projectile> onPrjectileDestroy;
}

[DataFor(typeof(Monster))]
public partial class PrefabDataMonster : PrefabDataActor
{
    public int[] dropLists;
    public bool ignoreFromMonsterList;
    public int vitality = 1;
    [Ref(typeof(EffectDatabase))] public int defaultAttackerFX;
    [Ref(typeof(EffectDatabase))] public int spawnFX;
    public PlayFmodSoundParam bgm;

    /// <summary>Each monster has its own attributes.</summary>
    public override DungeonUnitData Clone()
    {
        var copy = (PrefabDataMonster)base.Clone();
        copy.attr = new MonsterAttribute();
        copy.attr.CloneData(attr);
        return copy;
    }
}
