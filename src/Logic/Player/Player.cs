using CustomEvents;
using OvPathfinding;

namespace GameLogic;

/// <summary>A hero in a run.</summary>
/// <remarks>Told in parts, one for each concern: start, rooms, equipment, items, bombs, interaction, chips, movement, aim, damage, rescue, hooks, checkpoints.</remarks>
public partial class Player : Actor<PrefabDataPlayer>
{
    public InputData inputData = InputData.Default;
    public UniqueBool disableUseWeapon = UniqueBool.Default;
    public UniqueBool blockInput = UniqueBool.Default;
    public UniqueBool blockMove = UniqueBool.Default;
    public UniqueBool inDashState = UniqueBool.Default;
    public UniqueBool ignoreSpecialGround = UniqueBool.Default;

    /// <summary>Monsters but for kings do not see the hero.</summary>
    public UniqueBool unseen = UniqueBool.Default;

    public bool receivePoisonDmgByShield;

    private readonly List<LSCollider2D> subCollider2Ds = [];

    public int PlayerIndex { get; set; }

    /// <summary>The blow leaves projectiles alone: a shield is about to send them back.</summary>
    public bool SparesProjectiles { get; set; }

    /// <summary>The player's own agent in the room's path map.</summary>
    public SimulationAgent Agent { get; private set; }

    public SurroundManager SurroundManager { get; private set; }

    public bool ConvertHPToCoin { get; set; }

    /// <summary>Nor does the share of life heal him that some hearts give.</summary>
    public bool ForgoesHeartShares { get; set; }

    public bool ConvertSurplusVitalityToHP { get; set; }

    public bool IsConfused => confused.IsTrue;

    public UniqueBool confused = UniqueBool.Default;

    public FP LastAttackTime { get; set; }

    public FP PlayerNoMoveInputTime { get; private set; }

    public new PlayerAttribute Attr => base.Attr as PlayerAttribute;

    public new PlayerStateMachine FSM => base.FSM as PlayerStateMachine;

    /// <summary>A fresh run begins: what the account and the hero bring is applied only then.</summary>
    public static bool ShouldInitDefaultDatas =>
        LogicSceneChangeManager.Instance.Episode == 1 && (GameManager.Instance.RoomFlow?.GetRoomFlowSaveData()?.roomIndex ?? 0) == 0;

    public bool IsLocalPlayer => PlayerIndex == (int)BattleData.Instance.CurrentPlayerIndex;

    public bool IsGhost => !MarkDestroy && LiveState is ActorLiveState.Deading or ActorLiveState.Dead;

    public override bool DisplayInAllRoom => true;

    public override bool CanBeMonsterAimTarget => base.CanBeMonsterAimTarget && !unseen.IsTrue;

    protected override Movement.MoveType MoveType => Movement.MoveType.Player;

    protected override LSRigidBody2D PlatformBody => HurtBox == null ? null : LSRigidBody2D.Kinematic(HurtBox);

    public override int AttackGroupMask => GroupIdentity.Player;

    public override int HurtGroup => GroupIdentity.Player;

    public override int PanelDamageInGame => Attr.GetPanelDamageInGame(Weapon is { IsRangeWeapon: true }, Attr.WeaponDamageScale);

    public override int WeaponDamage => Attr.GetWeaponDamage(Weapon is { IsRangeWeapon: true }, Attr.WeaponDamageScale);

    public override FP ShootRange => Weapon == null ? FP.Zero : Weapon.ConfigData.shootRange * Scale;

    public override FP Scale
    {
        get => nowScale;
        set
        {
            nowScale = value;
            HurtBox?.SetScale(LSVector2.one * value);
        }
    }

    public override Attacker LoadMeleeAttacker() => new(Weapon?.ConfigData.attackerFX ?? 0, FP.Zero);

    public override void Awake()
    {
        Attr.Owner = this;
        PutOn(DrawFirstWeapon(), true);
        base.Awake();
        for (var i = 0; i < Attr.ItemSlot; i++)
        {
            items.Add(null);
        }

        if (!ShouldInitDefaultDatas)
        {
            return;
        }

        foreach (var id in Data.defaultUpgradeCards ?? [])
        {
            AddUpgradeCard(id, true, default);
        }

        if (GameManager.Instance.gameMode != GameManager.GameMode.Tutorial)
        {
            foreach (var id in Data.defaultItems ?? [])
            {
                PickUp(AssetDatabase.Instance.Get(id)?.Clone(), true);
            }
        }
    }

    public override void Update(FP deltaTime)
    {
        if (GameManager.Instance.IsInGameOver)
        {
            // What a distant player's device sent before it knew of the end still arrives.
            inputData.ResetAll();
        }

        if (CurrentCrowdControl.canInteract && inputData.interactDown)
        {
            InteractAtCurrentPosition();
        }

        base.Update(deltaTime);
        if (!IsDead && onceAlive is { } waiting)
        {
            onceAlive = null;
            waiting();
        }

        Move(deltaTime);
        UseButtons();
        for (var slot = EquipSlotType.Weapon; slot <= EquipSlotType.Accessory; slot++)
        {
            equips.GetValueOrDefault(slot)?.Update(deltaTime);
        }

        if (GameManager.Instance.IsOnlineMultiPlayer || GameManager.Instance.IsLocalMultiPlay)
        {
            ShowRescueTarget();
        }

        if (leftBombCDTime > FP.Zero)
        {
            LeftBombCDTime = LSMath.Clamp(leftBombCDTime - deltaTime, FP.Zero, FP.MaxValue);
        }

        UpdateReload(deltaTime);
        RecoverAmmo(deltaTime);
        SurroundManager?.OnUpdate(deltaTime);
        UpdateLockTarget();
        PlayerNoMoveInputTime = inputData.moveDegree < FP.Zero ? PlayerNoMoveInputTime + deltaTime : FP.Zero;
        Foot.UpdateLastVelocity();
        CheckChangeScene();
        if (inputData.sellUp && SellingProgress >= FP.Zero)
        {
            // Also while he is frozen: he would sell it once he can move again.
            ResetSellData();
        }

        inputData.ResetButton();
    }

    public override void OnDestroy()
    {
        UnBindReliveLogic(this);
        Foot.onBlocked -= OnFootMoveBlock;
        base.OnDestroy();
    }

    /// <summary>What a unit that now belongs to the player had as colliders moves with the player from room to room.</summary>
    public override void ChangeOwner(DungeonUnit oldOwner)
    {
        foreach (var collider in oldOwner.ColliderList)
        {
            oldOwner.RemoveSubCollider(collider);
            AddSubCollider(collider);
        }
    }

    public override void AddSubCollider(LSCollider2D collider) => subCollider2Ds.Add(collider);

    public override void RemoveSubCollider(LSCollider2D collider) => subCollider2Ds.Remove(collider);

    /// <summary>Makes a unit that acts for the player with the damage of its current action; 0 for none.</summary>
    internal void SpawnDynamicUnit(int id) => SpawnDynamicUnit(id, Position, GetTransmitDamage(true, false));

    internal DynamicUnit SpawnDynamicUnit(int id, LSVector2 position, TransmitDamageData damage) =>
        DynamicUnitDatabase.Instance?.Get(id)?.CreateDynamicUnit(position, Scene, AttackGroupMask, damage);

    private void UseButtons()
    {
        if (inputData.useItemDown && CurrentCrowdControl.canUseItem)
        {
            UseItem(currentSelectedItemIndex, false, GetActivityContext(false), true);
        }

        if (inputData.useBombDown && CurrentCrowdControl.canDropBomb)
        {
            PressBomb();
        }

        if (inputData.fire2Down && Weapon is { IsCDFinish: false })
        {
            InvokeEvent(new WeaponCDCannotUse { p = this });
        }

        if (inputData.skillDown && !IsSkillCDFinish)
        {
            InvokeEvent(new PlayerRollCDCannotUse { p = this });
        }
    }
}
