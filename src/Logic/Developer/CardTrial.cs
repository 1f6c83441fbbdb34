using System.Linq;
using System.Text;
using pto;

namespace GameLogic;

/// <summary>
/// A hero among standing targets does all that cards answer to, deed by deed, and what can be seen of each is written down. Two
/// trials tell whether a card changes anything, and at which deed. Many may go side by side once the content is loaded.
/// </summary>
public sealed class CardTrial
{
    /// <summary>Seconds that pass before the card is put on: whatever must rest first is ready.</summary>
    private const int rest = 120;

    /// <summary>Nothing that lasts falls within one deed.</summary>
    private const int lasting = 100000;

    [Ref(typeof(AssetDatabase))] private const int gun = 101;
    [Ref(typeof(AssetDatabase))] private const int sword = 111;
    [Ref(typeof(WeaponSkillDatabase))] private const int volley = 3;
    [Ref(typeof(WeaponSkillDatabase))] private const int whirl = 1;
    [Ref(typeof(AssetDatabase))] private const int coin = 21;
    [Ref(typeof(AssetDatabase))] private const int heart = 28;
    [Ref(typeof(AssetDatabase))] private const int bomb = 29;
    [Ref(typeof(AssetDatabase))] private const int lampOil = 302;

    /// <summary>Flies straight on.</summary>
    [Ref(typeof(ProjectileDatabase))] private const int shot = 211;

    /// <summary>One or two of each rarity. Seven of their marks are swords; the last makes eight.</summary>
    [Ref(typeof(UpgradeCardDatabase))] private static readonly int[] otherChips = [1031, 1051, 1041, 2021, 3011, 4011, 5031, 1011, 2011];

    /// <summary>Venom, ice, mud, an open crack.</summary>
    [Ref(typeof(BuffDatabase))] private static readonly int[] spells = [1000, 1001, 1003, 1005];

    private static readonly LSVector2[] places = [new(1.2f, 0), new(1.8f, .7f), new(1.8f, -.7f), new(-1.2f, 0), new(0, 1.6f)];

    private static readonly DamageFromType[] killers = [DamageFromType.WeaponSpecial, DamageFromType.WeaponNormal, DamageFromType.Default, DamageFromType.Bomb];

    private readonly FireMode straight = new FireModeNormalData().CreateEntity();
    private readonly Player hero;
    private readonly Card card;
    private readonly Dictionary<string, long> last = [];
    private readonly Dictionary<string, long> found = [];
    private readonly HashSet<int> known = [];
    private readonly HashSet<UpgradeCard> own = [];
    private readonly StringBuilder notes = new();
    private readonly List<Monster> monsters = [];
    private uint frame;

    /// <summary>The frame in which the deed began.</summary>
    private uint begun;

    private CardTrial(Player hero, Card card)
    {
        this.hero = hero;
        this.card = card;
    }

    /// <summary>What is tried, in this order. Each begins with five new targets and a hero of 80 hit points in 100.</summary>
    public static (string Name, Action<CardTrial> Do)[] Deeds { get; } =
    [
        ("stand", static trial => trial.Step(120)),
        ("walk", static trial => trial.Walk()),
        ("shoot", static trial => trial.Fight(gun, 240)),
        ("cut", static trial => trial.Fight(sword, 240)),
        ("special attack", static trial => trial.UseSpecial(3)),
        ("shots to parry", static trial => trial.Parry()),
        ("while it cools", static trial => trial.FightOn()),
        ("skill", static trial => trial.UseSkill(2)),
        ("skill under a spell", static trial => trial.UseSkillBewitched()),
        ("item", static trial => trial.UseItem(8)),
        ("bomb", static trial => trial.DropBombs(2)),
        ("kill", static trial => trial.Kill()),
        ("blow", static trial => trial.Suffer(DamageFromType.Default, 12, 5)),
        ("blow for blow", static trial => trial.StrikeBack()),
        ("trap", static trial => trial.Suffer(DamageFromType.Trap, 12, 2)),
        ("bad spell", static trial => trial.Bewitch()),
        ("weak", static trial => trial.FightWith(15, 100)),
        ("hurt", static trial => trial.FightWith(32, 100)),
        ("whole", static trial => trial.FightWith(100, 100)),
        ("coin", static trial => trial.PickUp(coin, 80)),
        ("heart", static trial => trial.PickUp(heart, 10)),
        ("heart when whole", static trial => trial.PickUp(heart, 100)),
        ("bomb found", static trial => trial.PickUp(bomb, 80)),
        ("weapon found", static trial => trial.FindWeapons()),
        ("energy", static trial => trial.GainEnergy()),
        ("chest", static trial => trial.OpenChest()),
        ("rift", static trial => trial.OpenRift()),
        ("chips", static trial => trial.WearChips()),
        ("long fight", static trial => trial.FightLong()),
        ("new rooms", static trial => trial.Enter(ESpawnerDataType.Challenge, 12)),
        ("clean room", static trial => trial.Clean()),
        ("shop", static trial => trial.Enter(ESpawnerDataType.Shop, 1)),
        ("fall", static trial => trial.Suffer(DamageFromType.Default, lasting, 1, 150)),
    ];

    /// <summary>What is seen of each deed, one after the other: whoever knows enough may stop, or go on with another trial in between.</summary>
    public static IEnumerable<(string Deed, string Seen)> Play(Card card)
    {
        var battle = Battle.Current = new Battle();
        try
        {
            var trial = new CardTrial(Begin(card.Agent), card);
            LogicTimer.Get().Update(rest);

            // A strong hero: of his blows a hundredth more can be seen.
            trial.hero.Attr.damage = 100;
            trial.SetUp();
            trial.Look();
            trial.PutOn();
            yield return ("get", trial.notes.ToString());
            foreach (var (name, act) in Deeds)
            {
                Battle.Current = battle;
                trial.SetUp();
                act(trial);
                yield return (name, trial.notes.ToString());
            }
        }
        finally
        {
            Battle.Current = battle;
            LogicMain.Instance.DeInitBattleCommandSystem();
            Battle.Current = null;
        }
    }

    /// <summary>The first room of a chapter, as soon as one can walk about in it.</summary>
    private static Player Begin(int agent)
    {
        var game = GameManager.Instance;
        game.gameMode = GameManager.GameMode.SinglePlayer;
        var start = new StartBattleText { Chapter = 1, PlayerName = "trial" };
        UpgradeCardDatabase.Instance.UnlockRootUpgradeCards(start.CardLevels);
        LogicMain.Instance.StartSingle(1, new CStartBattleData { selectedHero = agent, commonUpgradeData = start.ToString() });
        while (game.GetLocalPlayer() is not { Scene.isInit: true })
        {
            for (var slot = 0; slot < game.allPrePlayerData.Length; slot++)
            {
                game.allPrePlayerData[slot].SendLoadDone(slot);
            }

            LogicMain.Instance.Update(Config.FrameIntervalSingle);
        }

        return game.GetLocalPlayer();
    }

    private void PutOn()
    {
        hero.RemoveBrands(card.Marks);
        HashSet<UpgradeCard> before = [.. hero.UpgradeCards];
        card.PutOn(hero);
        own.UnionWith(hero.UpgradeCards);
        own.ExceptWith(before);
        Step(30);
    }

    private void SetUp()
    {
        // Nobody is hurt while he may choose something.
        ChoiceProcessManager.Instance.DeInit();
        DebugOptions.Instance.Switches = CheatSwitches.NoAutoAttack;
        hero.inputData.ResetAll();
        Step(45);
        foreach (var monster in hero.Scene.monsters.ToArray())
        {
            DungeonUnitManager.Destroy(monster);
        }

        hero.Position = hero.Scene.WorldOffset;
        hero.BuffContainer.ClearBuff(int.MaxValue, BuffClearLevel.Hard, 1 << (int)BuffType.Debuff, true);
        Hold(gun);
        if (hero.Weapon != null)
        {
            hero.Weapon.LeftCDTime = FP.Zero;
        }

        PlaceTargets(lasting);
        HoldItem();
        hero.Attr.SetHp(hero.Attr.ClampMaxHp * 8 / 10, false);
        (hero.Attr.Bomb, hero.Attr.coins, hero.Attr.energy) = (5, 200, 0);
        hero.Attr.vitality = 60;
        hero.LeftSkillCDTime = hero.LeftBombCDTime = FP.Zero;

        // Whatever is put on shuffles these anew.
        LSRandom.instance = LSRandom.New(frame);
        hero.Attr.criticalMap.GenerateProbabilityMap(hero.Attr.CriticalRate);
        hero.Attr.dodgeMap.GenerateProbabilityMap(hero.Attr.DodgeRate);
        last.Clear();
        found.Clear();
        notes.Clear();
        begun = frame;
    }

    private void HoldItem()
    {
        for (var slot = 0; slot < hero.ItemCount; slot++)
        {
            hero.DropItem(slot, false);
        }

        if (AssetDatabase.Instance.Get(card.Item ?? lampOil) is { } item)
        {
            hero.PickUp(item.Clone(), true);
        }
    }

    private void PlaceTargets(int life)
    {
        monsters.Clear();
        foreach (var place in places)
        {
            var monster = DungeonUnitManager.CreateUnitByName<Target>(hero.Position + place, hero.Scene, "gnawer");
            monster.SpawnFX = -1;
            monsters.Add(monster);
        }

        DungeonUnitManager.Start();
        foreach (var monster in monsters)
        {
            monster.Attr.MaxHp = LSMath.Max(life, 60);
            monster.Attr.SetHp(life, false);
        }
    }

    private void Hold(int weapon)
    {
        if (card.Weapon == null)
        {
            if (hero.Weapon?.ConfigData.AssetDataID == weapon)
            {
                return;
            }

            var asset = (AssetData)AssetDatabase.Instance.Get(weapon).Clone();
            ((WeaponData)asset.data).weaponSkill = WeaponSkillDatabase.Instance.Get(weapon == gun ? volley : whirl);
            hero.PutOn(asset, false);
        }
        else if (card.Weapon() is { } own)
        {
            hero.PutOn((AssetData)own.Clone(), false);
        }
        else
        {
            hero.DropEquip(EquipSlotType.Weapon, false);
        }
    }

    private void Step(int frames)
    {
        for (var i = 0; i < frames; i++)
        {
            // Chance is the same in every frame, however often a card asks for it before.
            LSRandom.instance = LSRandom.New(++frame);
            DungeonUnitManager.Start();
            LogicTimer.Update();
            DungeonUnitManager.Update(Config.FrameIntervalSingle);
            ExplodeEffectManager.Update(Config.FrameIntervalSingle);
            OVEvent.ViewLayerEvent.Update();
            Look();
        }
    }

    private void Walk()
    {
        hero.inputData.moveDegree = 270;
        Step(40);
    }

    private void Fight(int weapon, int frames)
    {
        Hold(weapon);
        Fight(frames);
    }

    private void Fight(int frames)
    {
        (hero.inputData.aimDegree, hero.inputData.fire1Down, hero.inputData.holdFire1) = (0, true, true);
        Step(frames);
        hero.inputData.ResetAll();
        Step(30);
    }

    private void FightWith(int life, int vitality)
    {
        hero.Attr.SetHp(hero.Attr.ClampMaxHp * life / 100, false);
        hero.Attr.vitality = vitality;
        Fight(gun, 90);
        Suffer(DamageFromType.Default, 5, 1);
    }

    private void UseSpecial(int times)
    {
        for (var i = 0; i < times; i++)
        {
            hero.Attr.vitality = hero.Attr.ClampMaxVitality;
            if (hero.Weapon != null)
            {
                hero.Weapon.LeftCDTime = FP.Zero;
            }

            (hero.inputData.aimDegree, hero.inputData.fire2Down) = (0, true);
            Step(90);
        }
    }

    /// <summary>Some special attacks catch what flies at their hero.</summary>
    private void Parry()
    {
        for (var i = 0; i < 3; i++)
        {
            if (hero.Weapon != null)
            {
                hero.Weapon.LeftCDTime = FP.Zero;
            }

            (hero.inputData.aimDegree, hero.inputData.fire2Down) = (0, true);
            for (var shots = 0; shots < 5; shots++)
            {
                Step(4);
                var damage = TransmitDamageData.Default(monsters[0], 5);
                straight.Shoot(shot, hero.BodyPosition + LSVector2.right, hero.BodyPosition, damage, damage, hero.Scene, monsters[0].AttackGroupMask);
            }

            hero.inputData.ResetAll();
            Fight(30);
        }
    }

    /// <summary>The special attack rests; a blow falls amid the shots, and something is used.</summary>
    private void FightOn()
    {
        UseSpecial(1);
        hero.Attr.vitality = hero.Attr.ClampMaxVitality;
        (hero.inputData.aimDegree, hero.inputData.fire1Down, hero.inputData.holdFire1) = (0, true, true);
        Step(20);
        Suffer(DamageFromType.Default, 20, 1, 20);
        hero.inputData.useItemDown = true;
        Step(30);
        hero.inputData.ResetAll();
    }

    private void UseSkill(int times)
    {
        for (var i = 0; i < times; i++)
        {
            hero.LeftSkillCDTime = FP.Zero;
            (hero.inputData.moveDegree, hero.inputData.skillDirDegree, hero.inputData.skillDown) = (i * 180, i * 180, true);
            Step(1);
            hero.inputData.ResetAll();
            Step(60);
        }
    }

    /// <summary>Some skills take such things off.</summary>
    private void UseSkillBewitched()
    {
        Array.ForEach(spells, id => hero.AttachBuff(id, default, TransmitDamageData.Default(monsters[0], 1)));
        Step(40);
        Array.ForEach(spells, id => hero.AttachBuff(id, default, TransmitDamageData.Default(monsters[0], 1)));
        hero.BuffContainer.RemoveBuffByID(spells[1], true);
        UseSkill(1);
    }

    private void UseItem(int times)
    {
        for (var i = 0; i < times; i++)
        {
            HoldItem();
            hero.Attr.vitality = hero.Attr.ClampMaxVitality;
            hero.inputData.useItemDown = true;
            Step(90);
        }
    }

    private void DropBombs(int times)
    {
        for (var i = 0; i < times; i++)
        {
            hero.LeftBombCDTime = FP.Zero;
            hero.inputData.useBombDown = true;
            Step(120);
        }
    }

    /// <summary>Twenty: by a special attack, by shots, by strokes and by bombs; those that are missed fall by a last blow.</summary>
    private void Kill()
    {
        foreach (var from in killers)
        {
            PlaceTargets(1);
            if (from == DamageFromType.WeaponSpecial)
            {
                UseSpecial(1);
            }
            else if (from != DamageFromType.Bomb)
            {
                Fight(from == DamageFromType.WeaponNormal ? gun : sword, 60);
            }

            foreach (var monster in monsters)
            {
                if (monster.IsAlive)
                {
                    Strike(hero, monster, new DamageData { value = 1, FromType = from });
                    Step(3);
                }
            }
        }
    }

    private void Suffer(DamageFromType from, int damage, int times, int frames = 60)
    {
        for (var i = 0; i < times; i++)
        {
            Strike(monsters[0], hero, new DamageData { value = damage, force = 1, FromType = from, forceType = i > 0 && i == times - 1 ? AttackForceType.KnockDown : AttackForceType.Hurt });
            Step(frames);
        }
    }

    private void StrikeBack()
    {
        Suffer(DamageFromType.Default, 50, 1, 1);
        Fight(gun, 60);
    }

    private static void Strike(Actor attacker, Actor victim, DamageData blow)
    {
        var info = AttackInfo.Default(TransmitDamageData.Default(attacker, blow));
        info.damage = blow.CreateEntity(attacker, attacker);
        info.direction = (victim.Position - attacker.Position).normalized;
        victim.ReceiveDamage(info);
    }

    private void Bewitch()
    {
        // Some run off by chance.
        for (var dose = 0; dose < 20; dose++)
        {
            hero.AttachBuff(spells[0], default, TransmitDamageData.Default(monsters[0], 1));
            Step(1);
            hero.BuffContainer.RemoveBuffByID(spells[0], true);
        }

        foreach (var spell in spells)
        {
            hero.AttachBuff(spell, default, TransmitDamageData.Default(monsters[0], 1));
            hero.inputData.moveDegree = 90;
            Step(20);
            Fight(gun, 10);
        }
    }

    private void PickUp(int asset, int life)
    {
        hero.Attr.SetHp(hero.Attr.ClampMaxHp * life / 100, false);
        for (var i = 0; i < 8; i++)
        {
            ((AssetData)AssetDatabase.Instance.Get(asset).Clone()).CreateAssetUnit(hero.Position, hero.Scene, null, null, null);
            Step(25);
        }
    }

    /// <summary>How many have an affix.</summary>
    private void FindWeapons()
    {
        var affixes = 0;
        for (var i = 0; i < 60; i++)
        {
            var unit = ((AssetData)AssetDatabase.Instance.Get(gun).Clone()).CreateAssetUnit(hero.Position + (LSVector2.up * 3), hero.Scene, new WeaponUpgradeRateData(), null, null);
            Step(1);
            affixes += ((WeaponData)unit.Data.data).randomWeaponAffix.Count;
            hero.Scene.allAssetUnit.Remove(unit);
            DungeonUnitManager.Destroy(unit);
        }

        Note("affixes", affixes);
    }

    private void OpenChest()
    {
        DungeonUnitManager.CreateUnitByName<UpgradeCardChest>(hero.Position, hero.Scene, "chip_chest").Interacted(hero);
        Step(60);
    }

    private void OpenRift()
    {
        hero.OnAfterOpenRift();
        Fight(gun, 60);
    }

    private void GainEnergy()
    {
        hero.Attr.Energy += 30;
        Step(1);

        // A choice has taken most of it; what one holds may count as well.
        hero.Attr.energy = 50;
        Fight(gun, 60);
    }

    /// <summary>What counts other chips, or their marks, has some to count.</summary>
    private void WearChips()
    {
        foreach (var id in otherChips)
        {
            if (id == otherChips[^1])
            {
                FightWith(15, 50);
            }

            own.Add(hero.AddUpgradeCard(id, true, default));
            Step(2);
        }

        UseSpecial(1);
        Array.ForEach(otherChips, id => hero.RemoveUpgradeCardById(id, true, FP.Zero, true));
    }

    /// <summary>Everything again and again, against targets of which some have little life left: how often a card works shows here.</summary>
    private void FightLong()
    {
        for (var i = 0; i < monsters.Count; i++)
        {
            monsters[i].Attr.SetHp(lasting * (2 * i + 2) / 11, false);
        }

        for (var i = 0; i < 36; i++)
        {
            hero.Attr.SetHp(hero.Attr.ClampMaxHp * 8 / 10, false);
            hero.Attr.vitality = hero.Attr.ClampMaxVitality;
            hero.Attr.Bomb = 5;
            hero.LeftBombCDTime = hero.LeftSkillCDTime = FP.Zero;
            Hold(i % 2 == 0 ? gun : sword);
            HoldItem();
            (hero.inputData.aimDegree, hero.inputData.fire1Down, hero.inputData.holdFire1, hero.inputData.useBombDown) = (0, true, true, true);
            Step(15 + i * 7 % 13);
            hero.inputData.ResetAll();
            (hero.inputData.aimDegree, hero.inputData.fire2Down, hero.inputData.useItemDown) = (0, true, i % 4 == 0);
            Step(18);
            (hero.inputData.skillDirDegree, hero.inputData.skillDown) = (i * 180 % 360, true);
            Step(18);
            Suffer(DamageFromType.Default, 5 + i % 5, 1, 10);
            hero.LeftBombCDTime = hero.LeftSkillCDTime = FP.Zero;
            (hero.inputData.skillDown, hero.inputData.useBombDown) = (true, true);
            Step(8);
            Fight(gun, 5);
        }
    }

    private void Clean()
    {
        Scene.onSceneCleaned?.Invoke(hero.Scene);
        Step(60);

        // What comes by chance comes now and then.
        for (var i = 0; i < 40; i++)
        {
            hero.Scene.CleanRoomDrop(hero.Position + LSVector2.up * 3);
            Step(1);
        }
    }

    /// <summary>Rooms of the floor that he has not seen; he goes to their middle.</summary>
    private void Enter(ESpawnerDataType kind, int times)
    {
        var rooms = SceneManager.Instance.Scenes.FindAll(room => room.SpawnerDataType == kind && !hero.IsExploredScene(room.nameKey));
        for (var i = 0; i < times && i < rooms.Count; i++)
        {
            rooms[i].Init();
            hero.Position = rooms[i].WorldOffset;
            rooms[i].ChangePhysicsWorld(hero, rooms[i]);
            for (var frames = 0; frames < 60; frames += 5)
            {
                Step(5);
                rooms[i].monsters.ToList().ForEach(DungeonUnitManager.Destroy);
            }

            Suffer(DamageFromType.Default, 30, 1, 10);
            hero.Attr.SetHp(hero.Attr.ClampMaxHp * 8 / 10, false);
        }
    }

    private void Look()
    {
        var attr = hero.Attr;
        Note("life", attr.Hp);
        Note("most life", attr.ClampMaxHp);
        Note("strength", hero.PanelDamageInGame);
        Note("vitality", attr.Vitality);
        Note("most vitality", attr.ClampMaxVitality);
        Note("coins", attr.Coins);
        Note("bombs", attr.Bomb);
        Note("energy", attr.Energy);
        Note("price", LSMath.Round(100 * attr.priceDecreaseRate).AsInt());
        Note("state", (int)hero.LiveState);
        Note("x", Place(hero.Position.x));
        Note("y", Place(hero.Position.y));
        Note("size", Place(hero.Scale * 10));
        Note("speed", Place(attr.ClampSpeed));
        Note("weapon", hero.Weapon?.CurrentWeaponData.AssetDataID ?? 0);
        Rise("special attack", Place(hero.Weapon?.LeftCDTime ?? FP.Zero));
        Rise("skill", Place(hero.LeftSkillCDTime));
        Rise("next bomb", Place(hero.LeftBombCDTime));
        Note("map", GameManager.Instance.isShowWholeMiniMap ? 1 : 0);
        Note("buffs", Sum(hero.BuffContainer));
        Note("chips", hero.UpgradeCards.FindAll(card => !own.Contains(card)).Sum(static card => card.DataId));
        for (var i = 0; i < monsters.Count; i++)
        {
            Note($"target {i}", monsters[i].Attr.Hp);
            Note($"target {i} buffs", Sum(monsters[i].BuffContainer));
            Note($"target {i} x", Place(monsters[i].Position.x));
        }

        var units = DungeonUnitManager.Units;
        for (var i = 0; i < units.Count; i++)
        {
            var unit = units.GetValue(i);
            if (unit is not Monster && known.Add(unit.UnitId))
            {
                var name = $"{unit.GetType().Name} {(unit.Data as IDatabaseItem)?.DataId}";
                Note(name, found[name] = found.GetValueOrDefault(name) + 1);
            }
        }
    }

    /// <summary>In tenths: nobody sees less.</summary>
    private static long Place(FP value) => LSMath.Round(value * 10).AsInt();

    private static long Sum(BuffContainer buffs)
    {
        long sum = 0;
        foreach (var buff in buffs.GetAllBuff())
        {
            sum += buff.ConfigData.DataId * 100L + buff.StackNum;
        }

        return sum;
    }

    /// <summary>A rest that begins or is called off; how it runs down is no news.</summary>
    private void Rise(string what, long value)
    {
        if (last.GetValueOrDefault(what) - value is > 0 and < 3)
        {
            last[what] = value;
        }

        Note(what, value);
    }

    private void Note(string what, long value)
    {
        if (!last.TryGetValue(what, out var before) || before != value)
        {
            last[what] = value;
            notes.Append(frame - begun).Append(' ').Append(what).Append(' ').Append(value).Append('\n');
        }
    }

    /// <summary>A monster that stands and takes whatever comes.</summary>
    private sealed class Target : Monster
    {
        private static readonly MonsterStrategyFSMData machine = new() { defaultStateName = "idle", idle = new() { actionData = "11/idle" }, hurt = new() { actionData = "11/hurt" }, dead = new() { actionData = "11/dead" } };

        public override ActorStateMachineData GetFSMData() => machine;
    }
}
