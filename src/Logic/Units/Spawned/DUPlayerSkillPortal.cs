using CustomEvents;

namespace GameLogic;

public class DUPlayerSkillPortalData : DynamicUnitData
{
    /// <summary>Seconds that it is open.</summary>
    public FP duration;

    /// <summary>Heroes who come in here travel; without it they must be sent.</summary>
    public Collider2DData triggerCollider;

    // Where a hero goes in, where one comes out, and the portal's own
    [Ref(typeof(EffectDatabase))] public int inEffect;
    [Ref(typeof(EffectDatabase))] public int outEffect;
    [Ref(typeof(EffectDatabase))] public int portalDisappearEffect;
    [Ref(typeof(EffectDatabase))] public int portalAppearEffect;

    /// <summary>Seconds until the display turns; the simulation does not care.</summary>
    public FP showLoopDelay = 0.15f;

    /// <summary>Seconds that a journey takes.</summary>
    public FP teleportOutDelay = 0.5f;
}

/// <summary>One end of a pair of portals. Any hero who steps into it is gone for a moment and comes out at the other.</summary>
/// <remarks>Who is on the way is kept at the end where he will come out.</remarks>
public class DUPlayerSkillPortal : DynamicUnit<DUPlayerSkillPortalData>
{
    private const string reason = "player_skill_teleport";
    private const int noJourney = -1;

    /// <summary>Least seconds between two journeys of a hero.</summary>
    private static readonly FP interval = 0.1f;

    /// <summary>Just before it goes because its time is over.</summary>
    public event Action onPortalBeforeDestroy;

    // By the index of the player
    private FP[] playerInPortalTime = [];
    private Player[] playerInPortal = [];
    private FP[] lastTimePlayerUsed = [];

    private FP initTime;
    private bool timeOver;

    public DUPlayerSkillPortal TargetPortal { get; set; }

    /// <summary>Seconds that this one is open; whoever makes it may change them.</summary>
    public FP Duration { get; set; }

    /// <summary>Who goes in loses debuffs.</summary>
    public bool IsClearDebuff { get; set; }

    /// <summary>At most so many.</summary>
    public int ClearDebuffNumber { get; set; }

    public void SetClearDebuff(bool value, int number) => (IsClearDebuff, ClearDebuffNumber) = (value, number);

    public override void Init(TransmitDamageData setDmg, int attackGroupMask)
    {
        base.Init(setDmg, attackGroupMask);
        if (SceneManager.Instance.Scenes.Find(room => room.isInit && room.RoomBoxEnabled && room.ContainPoint(Position)) is { } around)
        {
            SetScene(around);
        }

        Duration = Data.duration;
        initTime = LogicTimer.Now;
        AddArea(Data.triggerCollider, GameManager.TriggerLayer, true, true);
        Transform.Initialize();
        var count = GameManager.Instance.allPlayers.Count;
        playerInPortal = new Player[count];
        playerInPortalTime = new FP[count];
        lastTimePlayerUsed = new FP[count];
        Array.Fill(playerInPortalTime, noJourney);
        Array.Fill(lastTimePlayerUsed, initTime);
    }

    public override void Start()
    {
        base.Start();
        GameManager.ShowFX(BodyPosition, Scene, Data.portalAppearEffect, LSVector2.zero, 0);
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        timeOver |= LogicTimer.Now - initTime >= Duration;
        var awaited = false;
        for (var slot = 0; slot < playerInPortal.Length; slot++)
        {
            if (playerInPortalTime[slot] < FP.Zero)
            {
                continue;
            }

            awaited = true;
            playerInPortalTime[slot] += deltaTime;
            if (playerInPortalTime[slot] >= Data.teleportOutDelay)
            {
                ReleasePlayer(slot);
            }
        }

        if (timeOver && !awaited)
        {
            onPortalBeforeDestroy?.Invoke();
            DungeonUnitManager.Destroy(this);
        }
    }

    /// <summary>Who comes out of another pair on top of it goes in only when he comes again: a jump back to where he came from would be undone.</summary>
    public override void OnTriggerEnter(LSCollision2D collision)
    {
        base.OnTriggerEnter(collision);
        if (collision.collider.GetInParent<Player>(false) is { Hidden: false } player && player.PlayerIndex < lastTimePlayerUsed.Length
            && LogicTimer.Now - lastTimePlayerUsed[player.PlayerIndex] > interval)
        {
            Teleport(player);
        }
    }

    /// <summary>Sends a hero to the other end, if that is still there to let him out.</summary>
    public void Teleport(Player player)
    {
        var slot = player.PlayerIndex;
        if (timeOver || TargetPortal is not { MarkDestroy: false } target || slot >= playerInPortal.Length)
        {
            return;
        }

        player.OnBeforeUsePortal(this);
        if (IsClearDebuff)
        {
            player.BuffContainer.ClearBuff(ClearDebuffNumber, BuffClearLevel.Normal, 1 << (int)BuffType.Debuff, true);
        }

        player.FSM.ChangeToIdle();
        Take(player, true);
        GameManager.ShowFX(player.Position, Scene, Data.inEffect, (target.Position - Position).normalized, 0);
        player.Position = target.Position;
        player.InvokeEvent(default(ActorUpdateTransform));
        lastTimePlayerUsed[slot] = target.lastTimePlayerUsed[slot] = LogicTimer.Now;
        target.playerInPortal[slot] = player;
        target.playerInPortalTime[slot] = FP.Zero;
    }

    public void ReleasePlayer(int slot)
    {
        var player = playerInPortal[slot];
        Take(player, false);
        playerInPortalTime[slot] = noJourney;
        playerInPortal[slot] = null;
        if (TargetPortal is { } other)
        {
            GameManager.ShowFX(player.Position, Scene, Data.outEffect, (Position - other.Position).normalized, 0);

            // Whoever opened them has left the room that one of them stands in.
            if (Scene != Owner.Scene || other.Scene != Owner.Scene)
            {
                timeOver = other.timeOver = true;
            }
        }

        player.OnAfterUsePortal(this, player);
    }

    public override void OnDestroy()
    {
        GameManager.ShowFX(BodyPosition, Scene, Data.portalDisappearEffect, LSVector2.zero, 0);
        for (var slot = 0; slot < playerInPortal.Length; slot++)
        {
            if (playerInPortal[slot] != null)
            {
                ReleasePlayer(slot);
            }
        }

        TargetPortal = null;
        base.OnDestroy();
    }

    private static void Take(Player player, bool away)
    {
        player.invincible.SetValue(reason, away);
        player.blockInput.SetValue(reason, away);
        player.blockMove.SetValue(reason, away);
        player.Hidden = away;
    }
}
