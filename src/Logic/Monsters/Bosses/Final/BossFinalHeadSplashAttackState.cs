/*
 * Lets the head spit a burst and waits until the last piece has fallen. The first entry glides to
 * MoveTargetPoint, invincible on the way; later entries go straight to Splash. The strike of its
 * action calls OnShoot, which makes the explosion, fires at the living players and starts a timer
 * for each falling bullet. Drop counts these down and the last one calls FSM.Think, so the timers
 * end the attack, while the end of the action merely starts the waiting loop.
 */
namespace GameLogic;

public class BossFinalHeadSplashAttackStateData : MonsterStateData
{
    [ActionRef] public string moveAction;
    public FP moveSpeed = 3;
    public RangeAttackActionData splashAction;

    /// <summary>Until everything has fallen.</summary>
    [ActionRef] public string waitAction;

    /// <summary>One of them falls each time.</summary>
    public DataItem[] dropBullets;

    public int dropBulletNum = 8;

    /// <summary>Seconds between two of them.</summary>
    public FP dropBulletDelayMin = 0.1f;

    public FP dropBulletDelayMax = 0.3f;
    public ExplodeEffectData explode;

    public struct DataItem
    {
        [Ref(typeof(ProjectileDatabase))] public int projectile;
        public int weight;
    }
}

/// <summary>The head spits a burst that rains down all around. The first time it glides to the middle for it.</summary>
public class BossFinalHeadSplashAttackState : MonsterState<BossFinalHeadSplashAttackStateData>
{
    /// <summary>
    /// Setting and clearing must use this same key, or the invincibility of the glide would remain.
    /// </summary>
    private const string key = "boss_final_head_splash_move";

    private static readonly FP near = 0.25f;
    private static readonly FP reach = 10;

    private FireMode fireMode;
    private int[] weights;
    private int leftDropNum;
    private bool inMoving;

    /// <summary>It is there, or on its way.</summary>
    public bool MovedToCenter { get; private set; }

    public LSVector2 MoveTargetPoint => Owner.Scene.WorldOffset + ((IFinalBossHead)FSM).SecondStepSceneOffset;

    public override void OnLoad()
    {
        base.OnLoad();
        fireMode = new FireModeThrowData { fallThrough = true }.CreateEntity();
        // Keeps the order of dropBullets, since GetRandomBullet uses the drawn index for both
        // arrays.
        weights = Array.ConvertAll(ConfigData.dropBullets ?? [], static item => item.weight);
    }

    public override void OnEnter()
    {
        base.OnEnter();
        leftDropNum = ConfigData.dropBulletNum;
        inMoving = !MovedToCenter;
        if (MovedToCenter)
        {
            Splash();
            return;
        }

        // Set at departure, not on arrival, so the glide is begun once in the life of this state
        // object.
        MovedToCenter = true;
        Owner.invincible.SetValue(key, true);
        Loop(ConfigData.moveAction);
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        if (!inMoving)
        {
            return;
        }

        var way = MoveTargetPoint - Owner.Position;
        if (way.magnitude > near)
        {
            Owner.Position += way.normalized * deltaTime * ConfigData.moveSpeed;
            return;
        }

        inMoving = false;
        Owner.invincible.SetValue(key, false);
        Owner.Position = MoveTargetPoint;
        Splash();
    }

    public override void OnExit()
    {
        // Needed when the state is left in mid-glide, before OnUpdate could clear it; after a
        // finished glide it changes nothing.
        Owner.invincible.SetValue(key, false);
        base.OnExit();
    }

    private void Splash() => Owner.PlayAction(ConfigData.splashAction.ToFinalData(), false, OnShoot, _ => Loop(ConfigData.waitAction));

    private void OnShoot(FinalActionData action)
    {
        // Taken once and passed to the timers, so bullets that fall later keep the strength of
        // this moment.
        var damage = Owner.GetTransmitDamage(action);
        ExplodeEffectManager.Create(
            Owner.AttackAnchor, Owner.Scene, ConfigData.explode, GameManager.HitboxLayerMask, LSVector2.zero, Owner.AttackGroupMask, damage, null);
        foreach (var player in Owner.Scene.AllAlivePlayers)
        {
            fireMode.Shoot(GetRandomBullet(), Owner.AttackAnchor, player, damage);
        }

        var cells = Owner.Scene.GetGridsInCircle(Owner.BodyPosition, reach, GroundMaterialDatabase.Instance.AllPassMask, Cells);
        var delay = FP.Zero;
        for (var i = 0; i < ConfigData.dropBulletNum; i++)
        {
            // Waits add up instead of starting together: with 0.1 to 0.3 seconds and 8 bullets,
            // the first falls after 0.1 to 0.3 seconds and the last after 0.8 to 2.4.
            delay += LSRandom.Range(ConfigData.dropBulletDelayMin, ConfigData.dropBulletDelayMax);
            var place = cells.Count > 0 ? cells.GetRandom() : Owner.Position;
            // Taken out so that the next bullet draws another cell. Once the cells run out, the
            // rest fall at the head's own position.
            cells.Remove(place);
            LogicTimer.Get().Start(delay.AsFloat(), _ => Drop(place, damage));
        }
    }

    private void Drop(LSVector2 place, in TransmitDamageData damage)
    {
        fireMode.Shoot(GetRandomBullet(), Owner.AttackAnchor, place, damage);
        // Counts from dropBulletNum: with 8, the eighth fall reaches 0 and ends the attack. A dead
        // head still drops its bullets but no longer thinks.
        if (--leftDropNum < 1 && !Owner.IsDead)
        {
            FSM.Think(true);
        }
    }

    private int GetRandomBullet()
    {
        var chosen = LSRandom.RandomByWeight(weights);
        // A negative index means that nothing was drawn; id 0 is used then, as the array cannot be
        // read there.
        return chosen < 0 ? 0 : ConfigData.dropBullets[chosen].projectile;
    }
}
