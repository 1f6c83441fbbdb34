/*
 * Runs a tower that strikes each living player inside its trigger at a fixed interval.
 * OnTriggerEnter starts a repeating timer per player, whose callback is Strike, and OnTriggerExit
 * stops it. The state is Active while the list of timers has entries, Inactive when it runs empty,
 * and Disable after Close, when entering and leaving are ignored. Open leads back to Inactive and
 * starts no timers itself; they begin with the next entry.
 */
using CustomEvents;
using Lockstead.Physics2D;

namespace GameLogic;

public class PrefabDataTeslaTower : PrefabData
{
    /// <summary>Seconds between two strikes, and before the first.</summary>
    public FP attackTime;

    [Ref(typeof(TrapDatabase))] public int trapID;

    /// <summary>From the tower to where its lightning begins.</summary>
    public LSVector2 shotPosition;

    public ShowFXData hitFXData;
    public Collider2DData triggerColliderData;
    public Collider2DData platformBoxData;
    public Collider2DData wallBoxData;
    public PlayFmodSoundParam warningAudio;
    public PlayFmodSoundParam attackAudio;
}

/// <summary>Strikes every player near it again and again.</summary>
public class TeslaTower : DungeonUnit<PrefabDataTeslaTower>, ISwitchable
{
    public enum TeslaTowerState
    {
        Disable = 0,
        Inactive = 1,

        /// <summary>Somebody is near.</summary>
        Active = 2,
    }

    /// <summary>
    /// Half the size of the box around the tower's body that Strike passes on: 0.1 to each side
    /// makes it 0.2 wide and high.
    /// </summary>
    private static readonly LSVector2 muzzle = new(0.1f, 0.1f);

    /// <summary>
    /// One running timer for each player in reach; its count decides between Active and Inactive.
    /// </summary>
    private readonly Dictionary<Player, TimerTask> attackPlayerList = [];
    private Attacker attacker;
    private TeslaTowerState currentState;
    private DamageData finalDamageData;

    public override int AttackGroupMask => GroupIdentity.Normal | GroupIdentity.Monster;

    public TeslaTowerState CurrentState
    {
        get => currentState;
        private set
        {
            // Raises StateChanged at each assignment, even of the same value, which is why
            // OnTriggerEnter checks before it sets Active.
            currentState = value;
            InvokeEvent(new StateChanged { state = (int)value });
        }
    }

    public override void Awake()
    {
        base.Awake();
        attacker = new Attacker(Data.hitFXData, FP.One);
        AddCollider(Data.platformBoxData, null);
        AddCollider(Data.triggerColliderData, null);
        AddCollider(Data.wallBoxData, null);
        CurrentState = TeslaTowerState.Inactive;
        finalDamageData = TrapDatabase.Instance.GetDamageDataByTrapID(Data.trapID, true);
        finalDamageData.FromType = DamageFromType.Trap;
    }

    public override void Start()
    {
        base.Start();
        Scene.AddSwitchableTrap(this);
    }

    public override void OnDestroy()
    {
        // The timers run outside the tower, so without this they would go on calling Strike after
        // it is destroyed.
        StopAll();
        base.OnDestroy();
    }

    public override void OnTriggerEnter(LSCollision2D collision)
    {
        base.OnTriggerEnter(collision);
        if (currentState == TeslaTowerState.Disable || collision.gameObject is not Player { LiveState: ActorLiveState.Alive } player)
        {
            return;
        }

        var touched = collision.collider;
        var time = Data.attackTime.AsFloat();
        // A player can enter again while still listed. The old timer is stopped first, because
        // overwriting its entry would leave it striking with nothing to stop it.
        attackPlayerList.GetValueOrDefault(player)?.Stop();
        // With an attackTime of 2, the strikes come 2, 4 and 6 seconds after entry.
        attackPlayerList[player] = LogicTimer.Get().Start(time, time, _ => Strike(player, touched));
        if (currentState != TeslaTowerState.Active)
        {
            CurrentState = TeslaTowerState.Active;
        }
    }

    public override void OnTriggerExit(LSCollision2D collision)
    {
        base.OnTriggerExit(collision);
        // Close has already emptied the list, so without this check a player who walks out of a
        // closed tower would set it to Inactive and so switch it on again.
        if (currentState == TeslaTowerState.Disable)
        {
            return;
        }

        // Whether the player is alive is not asked here, so a dead one is taken off the list too.
        if (collision.gameObject is Player player && attackPlayerList.Remove(player, out var task))
        {
            task?.Stop();
        }

        if (attackPlayerList.Count == 0)
        {
            CurrentState = TeslaTowerState.Inactive;
        }
    }

    public bool CanBeClosedByPlayer() => true;

    public void Open()
    {
        // Only a closed tower changes, so a call during Active does not reset the state while
        // timers run.
        if (currentState == TeslaTowerState.Disable)
        {
            CurrentState = TeslaTowerState.Inactive;
        }
    }

    public void Close()
    {
        StopAll();
        CurrentState = TeslaTowerState.Disable;
    }

    private void Strike(Player player, LSCollider2D touched)
    {
        InvokeEvent(new TeslaTowerAttack { player = player });
        var body = BodyPosition;
        Attacker.SendAttack(
            touched,
            attacker,
            body,
            new AABB(body - muzzle, body + muzzle),
            (player.BodyPosition - body).normalized,
            finalDamageData,
            this,
            this,
            TransmitDamageData.Default(this, finalDamageData),
            damageType: DamageType.Electricity);
    }

    private void StopAll()
    {
        foreach (var task in attackPlayerList.Values)
        {
            task?.Stop();
        }

        attackPlayerList.Clear();
    }
}
