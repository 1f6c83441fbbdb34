/*
 * Holds the callbacks through which upgrades and effects react to a player, mostly as a delegate
 * field and an On method that invokes it if somebody has subscribed. The fields belong to one
 * player, except onUseSkill, which lives in the current battle. Handlers run at once, in the order
 * they were added, so an exception in one stops the later ones and reaches the caller. Subscribe
 * with += and -=, because a plain assignment throws out everybody else. Some methods also trigger
 * the weapon or tell the tutorial before they call the handlers.
 */
namespace GameLogic;

/// <summary>What a player does, for the upgrades and effects that wait for it.</summary>
public partial class Player
{
    /// <summary>Shared by all players of a battle.</summary>
    public static ref Action<Player> onUseSkill => ref Battle.Current.onUseSkill;

    public Action<bool> onUpgradeChanged;
    public Action<Monster, AttackInfo> onKilledMonster;
    /// <summary>
    /// TakeAtTouch raises this once the item is created but before its PickedUp runs, so handlers
    /// see the player without its effect.
    /// </summary>
    public Action<AssetData> onPickUp;
    public Action<Projectile> onPrjectileDestroy;
    public Action<DungeonUnit> onDestroyCrystal;
    public Action<DungeonUnit> onDestroyObstacle;
    public Action<Scene> onEnterUnExplodeScene;
    public Action<LSVector2> onSpecialAttackWorkBegin;
    public Action<Player> onUseWeaponSkill;
    public Action onSpecialAttackWorkEnd;
    public Action onAfterOpenRift;
    public Action onAfterOpenChest;
    public Action onAfterUseItem;
    /// <summary>
    /// Runs while IsBeingSaved is true, so a handler may still heal him. If his hit points are
    /// below 1 afterwards, an enabled relive logic is what can raise him.
    /// </summary>
    public Action onBeforeDeading;
    public Action<Monster> onAfterCriticalDamage;

    /// <summary>A press for a bomb, or something that drops one; he may have none.</summary>
    public Action onDropBomb;

    /// <summary>A bomb has dropped; true when the player threw it, not an effect.</summary>
    public Action<bool> onBombDropped;

    public Action<DUPlayerSkillPortal> onCreatePlayerSkillPortal;
    public Action<DUPlayerSkillPhantasm> onCreatePlayerSkillPhantasm;
    /// <summary>
    /// The player is handed on as the caller gave him, so a handler should not take him for the
    /// owner of this field.
    /// </summary>
    public Action<DUPlayerSkillPortal, Player> onAfterUsePortal;
    public Action<DUPlayerSkillPortal> onBeforeUsePortal;
    public Action<Bomb> onBombExplode;
    public Action<FinalActionData[], int, LSVector2> onWeaponComboItemBegin;
    public Action<FinalActionData[], int> onWeaponComboItemShoot;
    public Action<FinalActionData[], int> onWeaponComboItemEnd;
    public Action<FinalActionData[]> onWeaponAllComboStart;
    public Action onWeaponAllComboEnd;
    public Action onAfterKnockDown;
    public Action onNormalAttack;
    public Action<FireMode, int, LSVector2> onShootAttack;
    public Action onPlayerSkillBegin;
    public Action onPlayerSkillEnd;
    public Action<Actor, TransmitDamageData> onBoltBuffAttackOther;
    public Action onEnterPhantasmState;
    public Action onExitPhantasmState;
    /// <summary>
    /// Comes after the base damage and the stroke bonus are worked out. For a ghost outside its
    /// special attack, CalculateDamage then overwrites the value with 1, whatever a handler made of
    /// it.
    /// </summary>
    public Action onAttackActionCalculateDamage;
    public Action<int> onChangeHeroIndexInHall;
    public Action onPlayerStart;

    /// <summary>What waits for a fallen hero to rise, and is then forgotten.</summary>
    public Action onceAlive;

    /// <summary>
    /// Set just before a hit lands, and only for attacks marked entityAttack; other damage leaves
    /// the earlier monster here.
    /// </summary>
    public Monster LastHitMonster { get; set; }

    /// <summary>Forgets what all players of a battle share.</summary>
    public static void ResetStatics()
    {
        // The property returns a reference, so this empties the field inside Battle.Current and
        // drops every player's subscribers at once.
        onUseSkill = null;
        rescueInfo.Clear();
    }

    public void OnKilledMonster(Monster monster, AttackInfo info) => onKilledMonster?.Invoke(monster, info);

    public void OnPrjectileDestroy(Projectile projectile) => onPrjectileDestroy?.Invoke(projectile);

    public void OnDestroyCrystal(DungeonUnit unit) => onDestroyCrystal?.Invoke(unit);

    public void OnDestroyObstacle(DungeonUnit unit) => onDestroyObstacle?.Invoke(unit);

    /// <summary>
    /// The order is fixed: the weapon is triggered, then the handlers of the special attack run,
    /// then those of the weapon skill. With empty hands the first step is skipped and the rest
    /// still happens.
    /// </summary>
    public void OnSpecialAttackWorkBegin(LSVector2 direction)
    {
        Weapon?.TriggerUse();
        onSpecialAttackWorkBegin?.Invoke(direction);
        OnUseWeaponSkill(this);
    }

    /// <summary>
    /// Calls this player's handlers with the player given, who need not be the same one. The
    /// tutorial hears of it first, and only in its own game mode.
    /// </summary>
    public void OnUseWeaponSkill(Player player)
    {
        if (GameManager.Instance.gameMode == GameManager.GameMode.Tutorial)
        {
            TutorialManager.OnUseWeaponSkill();
        }

        onUseWeaponSkill?.Invoke(player);
    }

    public void OnSpecialAttackWorkEnd() => onSpecialAttackWorkEnd?.Invoke();

    public void OnAfterOpenRift() => onAfterOpenRift?.Invoke();

    public void OnAfterOpenChest() => onAfterOpenChest?.Invoke();

    /// <summary>
    /// His own handlers come first, then those that all players of the battle share. UseItem calls
    /// this only when its triggerEffect is set, so a silent use reaches neither.
    /// </summary>
    public void OnAfterUseItem()
    {
        onAfterUseItem?.Invoke();
        onUseSkill?.Invoke(this);
    }

    public void OnDropBomb() => onDropBomb?.Invoke();

    public void OnPlayerStart() => onPlayerStart?.Invoke();

    public void OnCreatePlayerSkillPortal(DUPlayerSkillPortal portal) => onCreatePlayerSkillPortal?.Invoke(portal);

    public void OnCreatePlayerSkillPhantasm(DUPlayerSkillPhantasm phantasm) => onCreatePlayerSkillPhantasm?.Invoke(phantasm);

    public void OnAfterUsePortal(DUPlayerSkillPortal portal, Player player) => onAfterUsePortal?.Invoke(portal, player);

    public void OnBeforeUsePortal(DUPlayerSkillPortal portal) => onBeforeUsePortal?.Invoke(portal);

    public void OnAfterCriticalDamage(Monster monster) => onAfterCriticalDamage?.Invoke(monster);

    public void OnBombExplode(Bomb bomb) => onBombExplode?.Invoke(bomb);

    /// <summary>
    /// The weapon is triggered at each beginning of a combo item, before the handlers; the shoot
    /// and end steps do not trigger it again.
    /// </summary>
    public void OnWeaponComboItemBegin(FinalActionData[] actions, int index, LSVector2 direction)
    {
        Weapon?.TriggerUse();
        onWeaponComboItemBegin?.Invoke(actions, index, direction);
    }

    public void OnWeaponComboItemShoot(FinalActionData[] actions, int index) => onWeaponComboItemShoot?.Invoke(actions, index);

    public void OnWeaponComboItemEnd(FinalActionData[] actions, int index) => onWeaponComboItemEnd?.Invoke(actions, index);

    public void OnWeaponAllComboStart(FinalActionData[] actions) => onWeaponAllComboStart?.Invoke(actions);

    public void OnWeaponAllComboEnd() => onWeaponAllComboEnd?.Invoke();

    public void OnAfterKnockDown() => onAfterKnockDown?.Invoke();

    public void OnNormalAttack() => onNormalAttack?.Invoke();

    public void OnShootAttack(FireMode fireMode, int bulletId, LSVector2 aimPoint) => onShootAttack?.Invoke(fireMode, bulletId, aimPoint);

    public void OnPlayerSkillBegin() => onPlayerSkillBegin?.Invoke();

    public void OnPlayerSkillEnd() => onPlayerSkillEnd?.Invoke();

    public void OnBoltBuffAttackOther(Actor target, TransmitDamageData damage) => onBoltBuffAttackOther?.Invoke(target, damage);

    public void OnEnterPhantasmState() => onEnterPhantasmState?.Invoke();

    public void OnExitPhantasmState() => onExitPhantasmState?.Invoke();

    public void OnAttackActionCalculateDamage() => onAttackActionCalculateDamage?.Invoke();

    public void OnChangeHeroIndexInHall(int heroIndex) => onChangeHeroIndexInHall?.Invoke(heroIndex);
}
