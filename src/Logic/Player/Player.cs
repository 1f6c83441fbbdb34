namespace GameLogic;

/// <summary>A hero in a run.</summary>
/// <remarks>Told in parts, one for each concern: start, rooms, equipment, bombs, interaction, energy, movement, damage, rescue, hooks, checkpoints.</remarks>
public partial class Player : Actor
{
    public InputData inputData = InputData.Default;
    public UniqueBool disableUseWeapon = UniqueBool.Default;
    public UniqueBool blockInput = UniqueBool.Default;
    public UniqueBool blockMove = UniqueBool.Default;
    private readonly Dictionary<EquipSlotType, Equip> equips = [];

    public bool receivePoisonDmgByShield;

    public int PlayerIndex { get; set; }

    public new PlayerAttribute Attr => base.Attr as PlayerAttribute;

    public new PrefabDataPlayer Data => base.Data as PrefabDataPlayer;

    public new PlayerStateMachine FSM => base.FSM as PlayerStateMachine;

    public IReadOnlyDictionary<EquipSlotType, Equip> Equips => equips;

    public Weapon Weapon => equips.GetValueOrDefault(EquipSlotType.Weapon) as Weapon;

    public bool IsLocalPlayer => PlayerIndex == (int)BattleData.Instance.CurrentPlayerIndex;

    public bool IsGhost => !MarkDestroy && LiveState is ActorLiveState.Deading or ActorLiveState.Dead;

    public override bool DisplayInAllRoom => true;

    public override int AttackGroupMask => GroupIdentity.Player;

    public override int HurtGroup => GroupIdentity.Player;

    public override int PanelDamageInGame => Attr.GetPanelDamageInGame(Weapon is { IsRangeWeapon: true }, Attr.WeaponDamageScale);

    public override int WeaponDamage => Attr.GetWeaponDamage(Weapon is { IsRangeWeapon: true }, Attr.WeaponDamageScale);

    public override FP ShootRange => Weapon == null ? FP.Zero : Weapon.ConfigData.shootRange * Scale;

    public override Attacker LoadMeleeAttacker() => new(0, FP.Zero);

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        foreach (var equip in equips.Values)
        {
            equip.Update(deltaTime);
        }

        inputData.ResetButton();
    }
}
