/*
 * Brings a player into a floor. Awake takes the first weapon from DrawFirstWeapon, and Start
 * builds the rest on top of it. In a fresh run ApplyAccount brings in the chosen weapon, hero
 * level, void artifacts, talents and mods. ApplyCommonUpgrades then runs on single-player and
 * multiplayer floors, and TakeOverState either restores carried data or fits the default bomb mod.
 * Void artifacts have to be gathered before the talents, because ApplyTalents hands each talent
 * the artifacts that alter it.
 */
using Brindlex.Table;
using OvPathfinding;
using purchase;

namespace GameLogic;

/// <summary>The start of a floor: what hero and account bring into a fresh run, or what the player carried over.</summary>
public partial class Player
{
    [Ref(typeof(AssetDatabase))] private const int tutorialWeapon = 101;

    /// <summary>Five quick sparks: everybody learns by the same special attack.</summary>
    [Ref(typeof(WeaponSkillDatabase))] private const int tutorialSpecialAttack = 3;
    private const float agentRadius = 0.16f;
    private const float agentSpeed = 2;

    public override void Start()
    {
        base.Start();
        var mode = GameManager.Instance.gameMode;
        var fresh = ShouldInitDefaultDatas;
        CanBeMonsterAimTarget = true;
        CanBeBossAimTarget = true;
        CurrentEnergyLevel = 1;
        FaceToDirection(LSVector2.up);
        // The weapon can be null here, since DrawFirstWeapon returns nothing for a hero without
        // default weapons when neither the run nor the tutorial names one.
        if (mode != GameManager.GameMode.Hall && IsLocalPlayer && Weapon != null)
        {
            Services.Statistics.AddToList(this, "weaponsUseStat", Weapon.assetData.DataId);
            Services.Statistics.Report(this, RunEvent.AssetUsed, null, null, Weapon.assetData.DataId);
        }

        Attr.SetShield(Attr.ClampMaxShield, false);
        // The or pattern applies to mode alone, so fresh is required in all three modes. The
        // tutorial gets the account but not the common upgrades further down.
        if (fresh && mode is GameManager.GameMode.SinglePlayer or GameManager.GameMode.MultiPlayer or GameManager.GameMode.Tutorial)
        {
            ApplyAccount(GameManager.Instance.allPlayerUnlockData[PlayerIndex]);
        }

        // Both callbacks test for themselves whether the player is alive and may gain anything, so
        // nothing here has to stop them when the player dies.
        LogicTimer.Get().Start(0, GameConfig.Instance.playerRestoreShieldInterval.AsFloat(), _ => RestoreShield());
        LogicTimer.Get().Start(0, GameConfig.Instance.vitalityBattleGrowthInterval.AsFloat(), _ => GrowVitality());
        if (mode is GameManager.GameMode.SinglePlayer or GameManager.GameMode.MultiPlayer)
        {
            ApplyCommonUpgrades(fresh);
        }

        TakeOverState();
        // OnDestroy takes this handler off again; the two have to stay paired.
        Foot.onBlocked += OnFootMoveBlock;
        // This runs after TakeOverState, so it covers whatever chips are in the list by then. Take
        // does the same for each chip added later.
        foreach (var card in upgradeCards)
        {
            UpgradeCardManager.Instance.RemoveUpgradeCard(this, card.DataId);
        }

        if (mode == GameManager.GameMode.Tutorial)
        {
            TutorialManager.Start(this);
        }

        OnPlayerStart();
        SetSuperAmmoProgressBar(GameConfig.Instance.superReloadStartValue, GameConfig.Instance.superReloadLength);
        SurroundManager = new SurroundManager(this);
        // On later floors the scale is left as it is. The setter also resizes the hurt box, so the
        // field behind it should not be written directly.
        if (fresh)
        {
            Scale = FP.One;
        }

        invincible.SetValue("hall", mode == GameManager.GameMode.Hall);
        // The path map works in floats while the game logic uses fixed-point numbers, hence
        // ToMapPoint. Without a ground material database the request mask is 0.
        Agent = new SimulationAgent
        {
            Position = ToMapPoint(Position),
            Radius = agentRadius,
            RequestMask = (uint)(GroundMaterialDatabase.Instance?.GroundMask ?? 0),
            MaxSpeed = agentSpeed,
        };
        if (!firstSceneIgnore)
        {
            // The player is in its room already.
            Scene?.pathfindingMap?.AddAgent(Agent);
        }
    }

    internal static Vector2 ToMapPoint(LSVector2 point) => new(point.x.AsFloat(), point.y.AsFloat());

    /// <summary>One of the hero's weapons by chance, unless the run or the tutorial names one. The draw is made in any case.</summary>
    private AssetData DrawFirstWeapon()
    {
        var asset = Data.defaultWeapons is { Length: > 0 } ids ? AssetDatabase.Instance.Get(ids.GetRandom()) : null;
        var mode = GameManager.Instance.gameMode;
        var changes = LogicSceneChangeManager.Instance;
        // The cached id counts for one draw only: it is set back to -1, which stands for none,
        // once it has been used. Outside a fresh single-player run it is neither read nor cleared.
        if (mode == GameManager.GameMode.SinglePlayer && changes.weaponIdCache != -1 && ShouldInitDefaultDatas)
        {
            asset = AssetDatabase.Instance.Get(changes.weaponIdCache);
            changes.weaponIdCache = -1;
        }
        else if (mode == GameManager.GameMode.Tutorial)
        {
            asset = AssetDatabase.Instance.Get(tutorialWeapon);
        }

        var fresh = FreshWeapon(asset);
        // This has to follow FreshWeapon, which draws a random special attack and would otherwise
        // overwrite the fixed one of the tutorial.
        if (mode == GameManager.GameMode.Tutorial && fresh?.data is WeaponData weapon)
        {
            weapon.weaponSkill = WeaponSkillDatabase.Instance.Get(tutorialSpecialAttack);
        }

        return fresh;
    }

    /// <summary>A copy of a weapon at its first level, with a special attack drawn for it.</summary>
    internal static AssetData FreshWeapon(AssetData asset)
    {
        // Null passes through as null, and an asset whose data is not WeaponData comes back as a
        // plain clone without level or special attack.
        var copy = asset?.Clone() as AssetData;
        if (copy?.data is WeaponData weapon)
        {
            weapon.Level = 1;
            weapon.IsGeneratedWeaponAffixAndLevel = true;
            weapon.GenerateRandomSpecialAttack();
        }

        return copy;
    }

    /// <summary>
    /// The chosen weapon is put on before unlock is tested, so a player without unlock data still
    /// gets it. An index past the slots, or a choice of 0, keeps the weapon drawn in Awake.
    /// </summary>
    private void ApplyAccount(HeroInfokData unlock)
    {
        var slots = GameManager.Instance.allPrePlayerData;
        var chosen = PlayerIndex < slots.Length ? slots[PlayerIndex].selectedWeaponIndex : 0;
        if (chosen > 0)
        {
            PutOn(FreshWeapon(AssetDatabase.Instance.Get(chosen)), false);
        }

        if (unlock == null)
        {
            return;
        }

        if (HeroLevelManager.Instance?.GetItem(unlock.heroLevel) is { } level)
        {
            Attr.MaxHp += level.AddHP;
            Attr.damage += level.AddDamage;
        }

        // The list holds the levelled records, including those bound to a talent, which
        // AddVoidArtifact declines to carry. ApplyTalents is where these take effect.
        var artifacts = ApplyVoidArtifacts(unlock);
        ApplyTalents(unlock, artifacts);
        ApplyMods(unlock);
    }

    /// <summary>
    /// Goes through the slots in ascending order, so the result does not hang on how the dictionary
    /// enumerates. A missing dictionary gives no keys and therefore never reaches the indexer.
    /// </summary>
    private List<VoidArtifactData> ApplyVoidArtifacts(HeroInfokData unlock)
    {
        var used = new List<VoidArtifactData>();
        var text = "Void Artifact : ";
        foreach (var slot in Sorted(unlock.voidArtifact?.Keys))
        {
            var value = unlock.voidArtifact[slot];
            if (UpgradeOf(value) is not { } upgrade)
            {
                continue;
            }

            var artifact = ItemManager.Instance.GetItem(value.itemID).TargetID;
            text += $"void artifact id:{artifact},level:{upgrade.AffixLevel} || ";
            // The affix level picks the record, while value.level is passed on separately as the
            // enhancement level. The life and damage bonus below is added even when no record is
            // found for that level.
            if (VoidArtifactDatabase.Instance.GetByLevel(artifact, upgrade.AffixLevel) is { } levelled)
            {
                used.Add(levelled);
                AddVoidArtifact(levelled.DataId, value.level, default);
            }

            GetVoidArtifactAttrEnhance(value, unlock.superLevel, unlock.heroMods, out var addHP, out var addDamage);
            Attr.MaxHp += addHP;
            Attr.damage += addDamage;
        }

        Log.Info(text);
        return used;
    }

    /// <summary>
    /// Walks the hero's own talent list and skips each id that the account has no level for or the
    /// database does not know. Helpers are matched by root talent, so they fit whatever level is
    /// reached. With matching artifacts 11 (adds), 12 (replaces) and 13 (adds), the helpers become
    /// 12, 11, 13; a second replacing one would go in front of 12.
    /// </summary>
    private void ApplyTalents(HeroInfokData unlock, List<VoidArtifactData> artifacts)
    {
        foreach (var id in Data.talents ?? [])
        {
            if (unlock.talentLevel == null || !unlock.talentLevel.TryGetValue(id, out var level) || TalentDatabase.Instance.Get(id) is not { } talent)
            {
                continue;
            }

            var helpers = new List<int>();
            foreach (var artifact in artifacts)
            {
                if (artifact.specifyTalent && artifact.targetRootTalent == talent.RootID && !helpers.Contains(artifact.DataId))
                {
                    // What takes the talent's place comes first, and the others add to it.
                    helpers.Insert(artifact.operateType == AffixOperateType.Replace ? 0 : helpers.Count, artifact.DataId);
                }
            }

            AddTalent(talent.GetTalentByLevel(level), new TalentSaveData { voidArtifact = helpers });
        }

        Log.Info($"Player index : {PlayerIndex} ,hero index : {Data.heroIndex},talent level : {string.Join(", ", unlock.talentLevel ?? [])}");
    }

    /// <summary>
    /// Mods start in order of their slot index. Their brands are collected on the way and added
    /// together at the end, once all the mods are in place; a mod whose item is unknown contributes
    /// neither.
    /// </summary>
    private void ApplyMods(HeroInfokData unlock)
    {
        var brands = new List<BrandType>();
        var slots = new List<HeroInfoModSlotKey>(unlock.heroMods?.Keys ?? (IEnumerable<HeroInfoModSlotKey>)[]);
        slots.Sort(static (a, b) => a.slotIndex.CompareTo(b.slotIndex));
        foreach (var slot in slots)
        {
            var mod = unlock.heroMods[slot];
            if (ItemManager.Instance.GetItem(mod.itemID) is { } item)
            {
                brands.AddRange((mod.brands ?? []).ConvertAll(static brand => (BrandType)brand));
                AddMod(item.TargetID, default);
            }
        }

        AddBrands(brands);
    }

    private void ApplyCommonUpgrades(bool fresh)
    {
        var text = fresh ? "Use Common Upgrade : " : "Use Common Upgrade _ Effect Every Floor : ";
        foreach (var (id, level) in GameManager.Instance.commonUpgradeLevels[PlayerIndex])
        {
            // A fresh run applies every known upgrade, a later floor just those marked
            // effectEveryFloor. The entity gets the stored level plus one, so a stored 0 creates
            // level 1, while the log shows the stored number.
            if (CommonUpgradeDatabase.Instance?.Get(id) is { } data && (fresh || data.effectEveryFloor))
            {
                data.CreateEntity(level + 1).OnStart(this);
                text += $"commonupgrade id:{id},level:{level} || ";
            }
        }

        Log.Info(text);
    }

    private void TakeOverState()
    {
        var carried = LogicSceneChangeManager.Instance.AllPlayerData;
        // Carried data is matched by the place in allPlayers, not by PlayerIndex, so both lists
        // must keep the same order. A player that is not in the list has place -1 and gets the
        // default bomb mod.
        var place = GameManager.Instance.allPlayers.IndexOf(this);
        if (carried != null && place >= 0 && place < carried.Count)
        {
            RestoreAfterStart(carried[place]);
        }
        else
        {
            SetBombMod(AssetDatabase.Instance?.Get(GameConfig.Instance.defaultBombMod)?.Clone() as AssetData, false);
        }
    }

    private void RestoreShield()
    {
        // With a delay of 3 and a last hit at 10, the shield grows from 13 on, as the comparison
        // includes the limit. Each new hit moves that moment back.
        if (!disableShieldRecover.IsTrue && LiveState == ActorLiveState.Alive
            && LogicTimer.Now - LastHurtTime >= Attr.ShieldIncreaseDelayTime && Attr.Shield < Attr.ClampMaxShield)
        {
            ChangeShieldDirect(Attr.ShieldRestorePerTime, true);
        }
    }

    /// <summary>A fight gives vitality.</summary>
    private void GrowVitality()
    {
        // Having no scene counts as having no monsters, so nothing is gained then.
        if (LiveState == ActorLiveState.Alive && Scene is { monsters.Count: > 0 })
        {
            Attr.AddVitality(GameConfig.Instance.vitalityBattleGrowthNum + Attr.VitalityBattleGrowthExtenNum, true, false);
        }
    }

    /// <summary>
    /// Copies the keys into a new list, so the caller's collection is not reordered; null gives an
    /// empty list.
    /// </summary>
    private static List<int> Sorted(IEnumerable<int> keys)
    {
        var list = new List<int>(keys ?? []);
        list.Sort();
        return list;
    }
}
