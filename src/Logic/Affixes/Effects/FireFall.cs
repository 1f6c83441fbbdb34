namespace GameLogic;

/// <summary>Projectiles that fall on the monsters around a player, and where there are too few on the ground between them.</summary>
public sealed class FireFall
{
    private readonly FireMode fireMode = new FireModeThrowData { fallThrough = true }.CreateEntity();
    private readonly List<LSVector2> targets = [];

    /// <param name="anywhere">Only on the ground, by chance.</param>
    /// <returns>Whether anything fell.</returns>
    public bool Rain(Player owner, int projectile, int number, FP radius, bool anywhere, TransmitDamageData damage)
    {
        ChooseTargets(owner, number, radius, anywhere, false, targets);
        var fell = false;
        foreach (var target in targets)
        {
            fell |= fireMode.Shoot(projectile, owner.AttackAnchor, target, damage).Count > 0;
        }

        return fell;
    }

    /// <summary>The first monsters of the room that are near, then places by chance.</summary>
    internal static void ChooseTargets(Player owner, int number, FP radius, bool anywhere, bool hiddenToo, List<LSVector2> targets)
    {
        targets.Clear();
        foreach (var monster in anywhere ? [] : owner.Scene.monsters)
        {
            if ((hiddenToo || !monster.Hidden) && targets.Count < number && LSVector2.Distance(monster.Position, owner.Position) <= radius)
            {
                targets.Add(monster.BodyPosition);
            }
        }

        var ground = owner.Scene.GetGridsInCircle(owner.Position, radius, GroundMaterialDatabase.Instance.AllPassMask);
        if (ground.Count == 0)
        {
            ground.Add(owner.Position);
        }

        while (targets.Count < number)
        {
            targets.Add(ground.GetRandom());
        }
    }
}

public class EffectFireFallData : AffixEffectWithCDData
{
    [Ref(typeof(ProjectileDatabase))] public int bulletID;

    /// <summary>All fall on places by chance, not on monsters first.</summary>
    public bool random;

    public int number;
    public FP radius;

    /// <summary>What it costs every time; who lacks any of it gets nothing.</summary>
    public PropAttribute[] costs;
}

/// <summary>Shots fall from above, on monsters first.</summary>
public class EffectFireFall : AffixEffectWithCD<EffectFireFallData>
{
    private readonly FireFall fire = new();
    private AttributeCost price;

    public override void ReadConfig(AffixEffectData data, Player owner)
    {
        base.ReadConfig(data, owner);
        price = new AttributeCost { costs = Data.costs };
    }

    protected override void DoOnceEffect(AffixConditionContext context)
    {
        if (Data.number > 0 && price.Consume(Owner, false))
        {
            fire.Rain(Owner, Data.bulletID, Data.number, Data.radius, Data.random, Owner.GetTransmitDamage(false, context.isItemAffix));
        }
    }
}
