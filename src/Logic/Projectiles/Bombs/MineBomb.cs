namespace GameLogic;

public class MineBombData : NormalBombData
{
    /// <summary>How near a monster may come, by range level.</summary>
    public FP[] triggerRange;

    /// <summary>Seconds before it is armed.</summary>
    public FP triggerDelayTime = 1;

    public FP GetTriggerRange(int level) => triggerRange.AtLevel(level);
}

/// <summary>Goes off early under a monster.</summary>
public class MineBomb : NormalBomb<MineBombData>
{
    private FP timeCount;

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        timeCount += deltaTime;
        if (timeCount < Data.triggerDelayTime || CurrentState != BombState.Waitting)
        {
            return;
        }

        // Who only just appears would not feel it.
        var range = Data.GetTriggerRange(RangeLevel);
        if (Scene.monsters.Exists(monster => monster.IsAlive && !monster.invincible.IsTrue && (IsNear(monster.BodyPosition, range) || IsNear(monster.Position, range))))
        {
            explodeTask.Stop();
            Work();
        }
    }

    /// <summary>The body of a king is high above the tile that he stands on.</summary>
    private bool IsNear(LSVector2 place, FP range) => LSVector2.Distance(place, BodyPosition) <= range;
}
