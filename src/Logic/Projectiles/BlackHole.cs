/*
 * Drags actors in range toward the projectile, frame by frame. Update lets GravityPull.Reaches
 * choose the targets and GravityPull.SuckActor move them, by force times frame time.
 */
namespace GameLogic;

public class BlackHoleData : ProjectileData
{
    /// <summary>Pull in units a second.</summary>
    public FP force = 2;

    public FP blackHoleRange = 5;
}

/// <summary>A projectile that pulls its enemies along.</summary>
public class BlackHole : Projectile, IConfiguredBy<BlackHoleData>
{
    public new BlackHoleData Data => (BlackHoleData)base.Data;

    public override bool CanDisplayRecycle => true;

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        var friendDmgType = Data.triggerDamageData?.friendDmgType ?? FriendDamageType.Enemy;
        // One index runs over both lists, monsters first: with 3 monsters, index 3 is the first
        // player.
        for (var i = 0; i < Scene.monsters.Count + Scene.players.Count; i++)
        {
            Actor actor = i < Scene.monsters.Count ? Scene.monsters[i] : Scene.players[i - Scene.monsters.Count];
            if (GravityPull.Reaches(this, actor, Data.blackHoleRange, friendDmgType))
            {
                GravityPull.SuckActor(this, actor, Data.force * deltaTime);
            }
        }
    }
}
