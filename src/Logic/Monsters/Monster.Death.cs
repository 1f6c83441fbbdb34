/*
 * Settles what a monster's death brings. OnAfterDead credits the killer first and then, unless the
 * dead one is a minion, pays vitality to the living players and drops loot. OnSceneMonsterDead is
 * a second way in: Start hooks it to the scene's death event and OnDestroy unhooks it, and it
 * replaces a copying monster with another kind. The two paths meet in IsApparentDeath, which makes
 * OnAfterDead return before anything is counted or given.
 */
using CustomEvents;

namespace GameLogic;

/// <summary>What follows a monster's death: the kill counts, players gain vitality, loot falls.</summary>
public partial class Monster
{
    private const float lootGlideTime = 0.2f;

    /// <summary>
    /// Reaches this far to each side of the body, so loot is spread over a square of 4 by 4.
    /// </summary>
    private static readonly FP lootRange = 2;

    /// <summary>Younger copies do not react to deaths.</summary>
    private static readonly FP copyDelay = 0.1f;

    /// <summary>Buffs that it carried when it died.</summary>
    public readonly HashSet<int> buffsBeforeDead = [];

    /// <summary>It only seems dead; another comes in its place.</summary>
    public bool IsApparentDeath { get; set; }

    /// <summary>It is dead, and nobody comes in its place. Nobody does for an image either.</summary>
    public bool HasFallen => IsDead && FSM.CurrentState is not MonsterCopyOtherMonsterState && (!IsApparentDeath || MinionType == MinionType.MirrorImage);

    /// <summary>It turns into one of these when another monster dies.</summary>
    public CopyMonsterItem[] CopyMonsterData { get; set; }

    public override void OnAfterDead()
    {
        if (IsApparentDeath)
        {
            return;
        }

        base.OnAfterDead();
        // Without a source nobody is credited, yet vitality and loot still follow.
        if (LastHurtInfo.damage is { Source: not null } damage)
        {
            CreditKill(damage);
        }

        // A minion's kill has been counted by now; only the rewards are withheld.
        if (MinionType != MinionType.None)
        {
            return;
        }

        GiveVitality();
        DeadDrop();
    }

    /// <summary>
    /// A source that is not a player leaves killer null. The counters and most unlock calls still
    /// run then; only the last block, which reads the killer's Data, is skipped.
    /// </summary>
    private void CreditKill(Damage damage)
    {
        var killer = damage.Source as Player;
        if (killer != null)
        {
            killer.isFirstKillInScene = true;
        }

        var bomb = LastHurtInfo.setDmg.bomb;
        // Raised before OnBombMonster reads it, so the reported count includes this death: after
        // two earlier kills it reports 3. For a source other than the local player the count stays
        // as it was.
        if (bomb != null && damage.SourceIsLocalPlayer)
        {
            bomb.KillCount++;
        }

        var isByItem = LastHurtInfo.FromType == DamageFromType.Item;
        CountKill(killer, bomb != null, isByItem);
        var row = MonsterDatabase.Instance.Get(DataID);
        if (row == null)
        {
            Log.Info("Cannot get monster data " + DataID);
        }

        // A missing row compares as null and so counts as no boss here, while CountKill asks the
        // prefab's actorType instead.
        var isBoss = row?.monsterType == ActorType.Boss;
        var unlocks = UnlockManager.Instance;
        if (bomb != null)
        {
            unlocks.OnBombMonster(killer, bomb.KillCount);
            if (isBoss)
            {
                unlocks.OnBombBossDead(killer);
            }
        }

        if (isByItem)
        {
            unlocks.OnKillMonsterByItem(killer);
        }

        if (isBoss)
        {
            unlocks.OnKillBoss(killer);
        }

        unlocks.OnKillMonster(killer);
        if (killer != null)
        {
            Services.Statistics.CountById(killer, "killMonsterCountStat", DataID, 1);
            unlocks.OnMonsterDead(DataID, killer, killer.Data.heroIndex);
        }
    }

    private void CountKill(Player killer, bool isByBomb, bool isByItem)
    {
        var isBoss = Data.actorType == ActorType.Boss;
        Count("stat_KillMonsters", true);
        Count("stat_KillBossNum", isBoss);
        Count("stat_OneGameKillMonsters", true);
        // Unlike the total above, this one leaves out summoned monsters and mirror images.
        Count("stat_OneGameKillMonstersAccurate", MinionType == MinionType.None);
        Count("stat_OneGameKillBossNum", isBoss);
        Count("stat_KillMonstersByBomb", isByBomb);
        Count("stat_KillMonstersWithConfuse", killer is { IsConfused: true });
        Count("stat_KillMonstersByItem", isByItem);

        void Count(string name, bool applies)
        {
            if (applies)
            {
                Services.Statistics.Count(killer, name, 1);
            }
        }
    }

    private void GiveVitality()
    {
        var game = GameManager.Instance;
        foreach (var player in Scene.AllAlivePlayers)
        {
            // While the map takes effect, the configured amount replaces the player's own bonus
            // instead of adding to it. A bonus of 2 with the default vitality of 1 gives 3.
            var bonus = game.additionVitalityMap.shouldTakeEffect() ? GameConfig.Instance.vitalityByKillMonster : player.Attr.additionVitality;
            player.Attr.AddVitality(bonus + Data.vitality, true, true);
            GameManager.ShowFlyingSoul(player.UnitId, BodyPosition, FlyingSoulType.Normal, -1);
        }
    }

    private void DeadDrop()
    {
        if (GameManager.Instance.gameMode == GameManager.GameMode.Tutorial || Data.dropLists == null)
        {
            return;
        }

        var reach = new LSVector2(lootRange, lootRange);
        var places = Scene.GetGridsInRect(Position - reach, Position + reach, GroundMaterialDatabase.Instance.GroundMask);
        // The created callback draws a random place from this list, so it must hold at least one.
        if (places.Count == 0)
        {
            places.Add(Position);
        }

        var results = new List<DropListGenerateResult>();
        foreach (var id in Data.dropLists)
        {
            // An id without a drop list adds nothing, and the other lists still count.
            results.AddRange(AssetDropListDatabase.Instance.Get(id)?.Generate(new DropListDropConfig { guaranteeUpgradeCard = true }) ?? []);
        }

        // Each drop begins where OnBeforeDrop says, at the body, and is then sent to a randomly
        // drawn place; two drops may draw the same one.
        var callbacks = new DropCallbacks { position = OnBeforeDrop, created = unit => unit.SetMovement(lootGlideTime, places.GetRandom()) };
        foreach (var result in results)
        {
            result.GenerateForNormal(Scene, true, callbacks);
        }
    }

    /// <summary>
    /// Besides giving the start position, this marks a boss's assets, which has to happen while the
    /// drop's data is at hand.
    /// </summary>
    private LSVector2 OnBeforeDrop(int playerIndex, DungeonUnitData drop)
    {
        if (drop is AssetData asset && Data.actorType == ActorType.Boss)
        {
            asset.IsBossDrop = true;
        }

        return Position;
    }

    /// <summary>A copy takes the shape of another kind when somebody dies.</summary>
    private void OnSceneMonsterDead(Monster dead)
    {
        // The age test matters because a fresh copy holds the same choices and could otherwise
        // change again in the same wave of deaths: at an age of 0.05 it stays, at 0.1 it may
        // change.
        if (CopyMonsterData is not { Length: > 0 } choices || dead == this || IsDead
            || LogicTimer.Now - SpawnTime < copyDelay || !Scene.ContainPoint(Position))
        {
            return;
        }

        var chosen = LSRandom.RandomByWeight(Array.ConvertAll(choices, item => item.weight));
        // With no valid draw or no row for the drawn id the monster stays as it is and keeps its
        // choices for the next death.
        if (chosen < 0 || MonsterDatabase.Instance.Get(choices[chosen].monsterID) is not { } data)
        {
            return;
        }

        var place = Owner.Owner.Owner;
        var copy = DungeonUnitManager.CreateMonsterByData(place.Position, place.Scene, data);
        // Handing on the choices lets the copy change again later.
        copy.CopyMonsterData = choices;
        copy.SpawnFX = 0;
        CopyMonsterData = null;
        // Must be set before Destroy, so that OnAfterDead finds it and this exchange earns no
        // kill, vitality or loot.
        IsApparentDeath = true;
        DungeonUnitManager.Destroy(this);
    }
}
