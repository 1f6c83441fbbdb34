using System.Linq;

namespace GameLogic;

public enum AttackFamily
{
    Plain = 0,
    Special = 1,
    Bomb = 2,
    Heal = 3,
}

/// <summary>One way to strike: with a weapon, by a special attack of it, or by bombs; or one thing that heals.</summary>
/// <param name="Thing">The weapon in hand, or what heals.</param>
public sealed record AttackKind(string Name, AttackFamily Family, AssetData Thing, WeaponSkillData Skill)
{
    private static readonly string[] parries = [nameof(SpecialAttackParryData), nameof(SpecialAttackShieldAttackData)];

    /// <summary>It strikes with what flies at the hero.</summary>
    public bool NeedsShots => Skill != null && Array.IndexOf(parries, Skill.specialAttack.GetType().Name) >= 0;

    public WeaponType? WeaponType => (Thing.data as WeaponData)?.weaponType;

    public static IReadOnlyList<AttackKind> All()
    {
        var hearts = AssetDatabase.Instance.objects.Values.Where(static asset => asset.data is DirectUseItemData { attributes: { } gives } && Array.Exists(gives, static one => one.type is AttributeType.HP or AttributeType.HPByRatio));
        var weapons = AssetDatabase.Instance.objects.Values.Where(static asset => asset.data is WeaponData { fixedWeaponSkill.Length: > 0 } && asset.IsRootAsset).ToList();
        return
        [
            .. weapons.Select(static weapon => new AttackKind(weapon.data.identifyName, AttackFamily.Plain, weapon, null)),
            .. weapons.SelectMany(static weapon => ((WeaponData)weapon.data).fixedWeaponSkill.Select(skill => (weapon, skill: WeaponSkillDatabase.Instance.Get(skill)))).DistinctBy(static pair => pair.skill)
                .Select(static pair => new AttackKind(pair.skill.identifyName, AttackFamily.Special, pair.weapon, pair.skill)),
            new AttackKind("Bomb", AttackFamily.Bomb, weapons[0], null),
            .. hearts.Concat(AssetDatabase.Instance.GetAllItem(false)).Select(static thing => new AttackKind(thing.data.identifyName, AttackFamily.Heal, thing, null)),
        ];
    }
}

/// <summary>What half a minute of one way to strike comes to.</summary>
/// <param name="Dealt">Hit points that the targets lost, or that the hero won by what heals.</param>
/// <param name="Hits">Bodily hits on them, or how often he was healed.</param>
/// <param name="Events">What hits set off besides: states of targets, things in the room, life, vitality and coins won.</param>
public readonly record struct AttackTally(long Dealt, long Hits, long Events);

/// <summary>A hero with a card strikes in one way only, at targets and with a life of his own that are whole, half gone and nearly gone.</summary>
public sealed class AttackTrial : Trial
{
    private const int framesPerRound = 90;

    /// <summary>Not so much that a share of it outweighs every blow; it comes back before it is gone.</summary>
    private const int life = 20000;

    [Ref(typeof(ProjectileDatabase))] private const int shot = 211;

    private static readonly (FP Target, FP Own)[] lives = [(1, 1), (FP.Half, 1), (0.2f, 1), (0, 1), (1, 0.2f), (FP.Half, 0.2f), (0.2f, 0.2f), (0, 0.2f)];

    private readonly FireMode straight = new FireModeNormalData().CreateEntity();
    private readonly HashSet<int> known = [];
    private readonly AttackKind kind;
    private long dealt;
    private long hits;
    private long events;
    private (int Hp, int Vitality, int Coins) had;

    private AttackTrial(Card card, AttackKind kind) : base(card.Agent) => this.kind = kind;

    /// <param name="times">More make chance smaller.</param>
    public static AttackTally Play(Card card, AttackKind kind, int times)
    {
        var trial = new AttackTrial(card, kind);
        try
        {
            trial.Clear();
            trial.Hold(card.Affix);
            card.PutOn(trial.Hero);
            trial.Step(30);
            trial.Hero.onBeforeAttackToMonster += (_, info) => trial.hits += info.entityAttack && kind.Family != AttackFamily.Heal ? 1 : 0;
            trial.Hero.Attr.onHpChange += trial.OnLife;
            (trial.dealt, trial.hits, trial.events) = (0, 0, 0);
            for (var round = 0; round < times * lives.Length; round++)
            {
                trial.PlayRound(lives[round % lives.Length]);
            }

            return new AttackTally(trial.dealt, trial.hits, trial.events);
        }
        finally
        {
            trial.End();
        }
    }

    protected override void Look()
    {
        var now = (Hero.Attr.Hp, Hero.Attr.Vitality, Hero.Attr.Coins);
        events += (now.Hp > had.Hp ? 1 : 0) + (now.Coins > had.Coins ? 1 : 0);
        had = now;
        var units = DungeonUnitManager.Units;
        for (var i = 0; i < units.Count; i++)
        {
            if (units.GetValue(i) is not Monster and var unit && known.Add(unit.UnitId))
            {
                events++;
            }
        }
    }

    private void OnLife(int before, int now)
    {
        if (kind.Family == AttackFamily.Heal && now > before)
        {
            (dealt, hits) = (dealt + now - before, hits + 1);
        }
    }

    private void Hold(WeaponAffixData affix)
    {
        if (kind.WeaponType == null)
        {
            return;
        }

        var asset = (AssetData)kind.Thing.Clone();
        var weapon = (WeaponData)asset.data;
        weapon.weaponSkill = kind.Skill;
        if (affix != null)
        {
            // It has seen many fights.
            weapon.normalAttackCount = 1000;
            weapon.randomWeaponAffix = [affix];
        }

        Hero.PutOn(asset, false);
    }

    private void PlayRound((FP Target, FP Own) share)
    {
        Clear();
        PlaceTargets(life);
        foreach (var monster in Targets)
        {
            monster.Attr.onHpChange += (before, now) => dealt += kind.Family == AttackFamily.Heal ? 0 : Math.Max(before - now, 0);
            monster.onAttachBuff += _ => events++;
        }

        (Hero.Attr.coins, Hero.Attr.energy) = (200, 0);
        ShuffleChances();
        for (var frame = 0; frame < framesPerRound; frame++)
        {
            if (frame % 15 == 0)
            {
                Refill(share.Own);
                Targets.FindAll(static monster => monster.IsAlive).ForEach(monster => monster.Attr.SetHp(LSMath.Max((life * share.Target).AsInt(), 1), false));
            }

            Press(frame);
            Step(1);
        }
    }

    /// <summary>A heart is taken as it lies there; an item is used.</summary>
    private void Offer()
    {
        if (kind.Thing.data is DirectUseItemData)
        {
            ((AssetData)kind.Thing.Clone()).CreateAssetUnit(Hero.Position, Hero.Scene, null, null, null);
            return;
        }

        for (var slot = 0; slot < Hero.ItemCount; slot++)
        {
            Hero.DropItem(slot, false);
        }

        Hero.PickUp(kind.Thing.Clone(), true);
    }

    private void Refill(FP own)
    {
        Hero.Attr.SetHp((Hero.Attr.ClampMaxHp * (kind.Family == AttackFamily.Heal ? 0.2f : own)).AsInt(), false);
        Hero.Attr.vitality = Hero.Attr.ClampMaxVitality;
        Hero.Attr.Bomb = 5;
        had = (Hero.Attr.Hp, Hero.Attr.Vitality, Hero.Attr.Coins);
    }

    private void Press(int frame)
    {
        ref var input = ref Hero.inputData;
        switch (kind.Family)
        {
            case AttackFamily.Plain:
                (input.fire1Down, input.holdFire1) = (true, true);
                break;
            case AttackFamily.Special:
                if (frame % 45 == 0)
                {
                    Hero.Weapon.LeftCDTime = FP.Zero;
                }

                input.fire2Down = frame % 45 < 40;
                if (kind.NeedsShots && frame % 4 == 0)
                {
                    var damage = TransmitDamageData.Default(Targets[0], 5);
                    straight.Shoot(shot, Hero.BodyPosition + LSVector2.right, Hero.BodyPosition, damage, Hero.Scene, Targets[0].AttackGroupMask);
                }

                break;
            case AttackFamily.Bomb:
                if (frame % 30 == 0)
                {
                    Hero.LeftBombCDTime = FP.Zero;
                }

                input.useBombDown = frame % 30 == 0;
                break;
            case AttackFamily.Heal:
                input.useItemDown = frame % 45 == 0;
                if (input.useItemDown)
                {
                    Offer();
                }

                break;
        }
    }
}
