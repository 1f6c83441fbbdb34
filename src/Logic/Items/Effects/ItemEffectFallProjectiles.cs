/*
 * Drops a number of projectiles around the player, with FindPoints choosing the places and
 * TakeEffect creating one projectile for each.
 */
namespace GameLogic;

public partial class ItemEffectFallProjectilesData : ItemEffectData
{
    /// <summary>Anywhere around; otherwise on monsters first.</summary>
    public bool random;

    public int number;
    public FP radius;

    /// <summary>From the point that is struck to where the fall begins.</summary>
    public LSVector2 offset;

    [Ref(typeof(ProjectileDatabase))] public int projectile;
}

/// <summary>Projectiles fall around the player.</summary>
public partial class ItemEffectFallProjectiles : ItemEffect<ItemEffectFallProjectilesData>
{
    public override void TakeEffect(Player player)
    {
        base.TakeEffect(player);
        // Must come before FindPoints, since a negative number would make the list's constructor
        // throw.
        if (ConfigData.number < 1 || ProjectileDatabase.Instance.Get(ConfigData.projectile) is not { } projectile)
        {
            return;
        }

        // Worked out once, so all projectiles of one use carry the same damage.
        var damage = player.GetTransmitDamage(false, true);
        foreach (var point in FindPoints(player))
        {
            projectile.CreateProjectileByDir(point + ConfigData.offset, player.Scene, damage, damage, player.AttackGroupMask, point);
        }
    }

    /// <summary>Fewer than asked for where no ground is free.</summary>
    private List<LSVector2> FindPoints(Player player)
    {
        var points = new List<LSVector2>(ConfigData.number);
        if (!ConfigData.random)
        {
            foreach (var monster in player.Scene.monsters)
            {
                // Monsters are taken in the scene's order, not by nearness, until the number is
                // reached. With 5 asked for and 2 monsters in range, 3 points are left for the
                // ground.
                if (points.Count < ConfigData.number && LSVector2.Distance(monster.Position, player.Position) <= ConfigData.radius)
                {
                    points.Add(monster.BodyPosition);
                }
            }
        }

        var cells = player.Scene.GetGridsInCircle(player.Position, ConfigData.radius, GroundMaterialDatabase.Instance.AllPassMask);
        while (cells.Count > 0 && points.Count < ConfigData.number)
        {
            // Cells stay in the list, so one may be struck more than once, and a single free cell
            // is enough to fill the number.
            points.Add(cells[LSRandom.Range(0, cells.Count)]);
        }

        return points;
    }
}
