namespace GameLogic;

public class PrefabDataMonsterBeastPlasma : PrefabDataMonster
{
    [Ref(typeof(ProjectileDatabase))] public int plasma;

    /// <summary>From one shot of its trail to the next.</summary>
    public FP distance;
}

/// <summary>A beast that leaves a trail of shots.</summary>
public class MonsterBeastPlasma : Monster<PrefabDataMonsterBeastPlasma>
{
    private PlasmaTrail trail;

    public override void Awake()
    {
        base.Awake();
        trail = new PlasmaTrail(this, Data.plasma, Data.distance);
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        trail.Update();
    }
}
