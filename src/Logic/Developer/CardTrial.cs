/*
 * Plays a fixed list of deeds with one card on the hero and turns them into text: lines of frame,
 * name and value. Play and HitsOf build a trial, call SetUp and PutOn, then go through Deeds with
 * a SetUp before each act; the card stays on in between. Deeds press the hero's inputs or call the
 * game directly, and let time pass with Step. Look reads the state and hands it to Note, which
 * writes a line where a value differs from the one kept in last.
 */
using System.Linq;
using System.Text;

namespace GameLogic;

/// <summary>
/// A hero among standing targets does all that cards answer to, deed by deed, and what can be seen of each is written down. Two
/// trials tell whether a card changes anything, and at which deed.
/// </summary>
public sealed class CardTrial : Trial
{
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

    /// <summary>
    /// One group of targets for each entry, in this order; Kill also uses the entry as the source
    /// of the last blow.
    /// </summary>
    private static readonly DamageFromType[] killers = [DamageFromType.WeaponSpecial, DamageFromType.WeaponNormal, DamageFromType.Bomb, DamageFromType.Default, DamageFromType.Bomb];

    private readonly FireMode straight = new FireModeNormalData().CreateEntity();
    private readonly Card card;
    /// <summary>
    /// The value last written under each name. SetUp empties it, so the first look of a deed writes
    /// everything and later ones just the changes.
    /// </summary>
    private readonly Dictionary<string, long> last = [];
    /// <summary>
    /// How many units of a name have turned up in this deed.
    /// </summary>
    private readonly Dictionary<string, long> found = [];
    /// <summary>
    /// Ids of units already counted. SetUp leaves it alone, so a unit that outlives its deed is not
    /// counted a second time in the next.
    /// </summary>
    private readonly HashSet<int> known = [];
    /// <summary>
    /// Chips that the trial itself put on. Look leaves them out of its sum, or the tried chip would
    /// show as a difference by its mere presence.
    /// </summary>
    private readonly HashSet<UpgradeCard> own = [];
    private readonly StringBuilder notes = new();

    /// <summary>The frame in which the deed began.</summary>
    private uint begun;

    private CardTrial(Card card) : base(card.Agent) => this.card = card;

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
        ("blow after a skill", static trial => trial.StrikeAfterSkill()),
        ("new rooms", static trial => trial.Enter(ESpawnerDataType.Challenge, 12)),
        ("clean room", static trial => trial.Clean()),
        ("shop", static trial => trial.Enter(ESpawnerDataType.Shop, 1)),
        ("fall", static trial => trial.Suffer(DamageFromType.Default, Lasting, 1, 150)),
    ];

    /// <summary>What is seen of each deed, one after the other: whoever knows enough may stop, or go on with another trial in between.</summary>
    public static IEnumerable<(string Deed, string Seen)> Play(Card card)
    {
        // This is an iterator: nothing runs before the first result is asked for, and the finally
        // runs when the caller reaches the end or disposes of it early.
        var trial = new CardTrial(card);
        try
        {
            trial.SetUp();
            // Writes the starting values, so that what follows under "get" is what the card
            // changed.
            trial.Look();
            trial.PutOn();
            yield return ("get", trial.notes.ToString());
            foreach (var (name, act) in Deeds)
            {
                // The caller may have gone on with another trial since the last yield, which
                // leaves its own battle as the current one.
                Battle.Current = trial.Battle;
                // Empties the notes, which is why their text is handed out before the next round
                // begins.
                trial.SetUp();
                act(trial);
                yield return (name, trial.notes.ToString());
            }
        }
        finally
        {
            trial.End();
        }
    }

    /// <summary>All that struck the targets while the hero had the card.</summary>
    public static IReadOnlyCollection<HitKind> HitsOf(Card card)
    {
        var trial = new CardTrial(card);
        try
        {
            trial.SetUp();
            trial.PutOn();
            foreach (var (_, act) in Deeds)
            {
                // Runs straight through without handing control back, so the current battle need
                // not be set again as in Play.
                trial.SetUp();
                act(trial);
            }

            return trial.Hits.Kinds;
        }
        finally
        {
            trial.End();
        }
    }

    /// <summary>
    /// Puts the card on for the whole trial; the action that would take it off again is dropped.
    /// </summary>
    private void PutOn()
    {
        Hero.RemoveBrands(card.Marks);
        // A copy of what he held before. With A and B before and A, B and C after, the union less
        // this copy leaves C in own.
        HashSet<UpgradeCard> before = [.. Hero.UpgradeCards];
        card.PutOn(Hero);
        own.UnionWith(Hero.UpgradeCards);
        own.ExceptWith(before);
        Step(30);
    }

    /// <summary>
    /// Brings hero, targets and notes to the same start before each deed. The records are emptied
    /// last, after weapon, item and life have been changed, so that those changes are not measured
    /// against the deed before.
    /// </summary>
    private void SetUp()
    {
        Clear();
        Hold(gun);
        // A card may ask for bare hands, and then Hold has left no weapon.
        if (Hero.Weapon != null)
        {
            Hero.Weapon.LeftCDTime = FP.Zero;
        }

        PlaceTargets(Lasting);
        HoldItem();
        Hero.Attr.SetHp(Hero.Attr.ClampMaxHp * 8 / 10, false);
        (Hero.Attr.Bomb, Hero.Attr.coins, Hero.Attr.energy) = (5, 200, 0);
        Hero.Attr.vitality = 60;
        Hero.LeftSkillCDTime = Hero.LeftBombCDTime = FP.Zero;
        ShuffleChances();
        last.Clear();
        found.Clear();
        notes.Clear();
        // Notes count their frames from here, so equal deeds read alike however long the earlier
        // ones took.
        begun = Frame;
    }

    /// <summary>
    /// Empties all slots, then gives a fresh copy, so that an item already used up is there again.
    /// </summary>
    private void HoldItem()
    {
        for (var slot = 0; slot < Hero.ItemCount; slot++)
        {
            Hero.DropItem(slot, false);
        }

        // Lamp oil stands in just for a card that names no item. An Item of 0 is not null and is
        // looked up as it is; where the lookup finds nothing, his hands stay empty.
        if (AssetDatabase.Instance.Get(card.Item ?? lampOil) is { } item)
        {
            Hero.PickUp(item.Clone(), true);
        }
    }

    /// <summary>
    /// The asked weapon counts only if the card names none. Otherwise the card's own is put on
    /// whatever the deed asks for, so "cut" does not bring the sword; a card whose function returns
    /// null gets bare hands.
    /// </summary>
    private void Hold(int weapon)
    {
        if (card.Weapon == null)
        {
            // Already in his hand: it is kept as it is, along with the rest its special attack
            // still needs.
            if (Hero.Weapon?.ConfigData.AssetDataID == weapon)
            {
                return;
            }

            // Cloned first, because the next step writes a special attack into its data: volley
            // for the gun, whirl for anything else.
            var asset = (AssetData)AssetDatabase.Instance.Get(weapon).Clone();
            ((WeaponData)asset.data).weaponSkill = WeaponSkillDatabase.Instance.Get(weapon == gun ? volley : whirl);
            Hero.PutOn(asset, false);
        }
        else if (card.Weapon() is { } own)
        {
            Hero.PutOn((AssetData)own.Clone(), false);
        }
        else
        {
            Hero.DropEquip(EquipSlotType.Weapon, false);
        }
    }

    private void Walk()
    {
        Hero.inputData.moveDegree = 270;
        Step(40);
    }

    private void Fight(int weapon, int frames)
    {
        Hold(weapon);
        Fight(frames);
    }

    /// <summary>
    /// Fires to the right for the given frames, then lets go and waits 30 more for what is still in
    /// the air. Fight(240) thus takes 270 frames.
    /// </summary>
    private void Fight(int frames)
    {
        (Hero.inputData.aimDegree, Hero.inputData.fire1Down, Hero.inputData.holdFire1) = (0, true, true);
        Step(frames);
        Hero.inputData.ResetAll();
        Step(30);
    }

    /// <summary>
    /// Life is in hundredths of the most he can have: 15 of 120 makes 18. The blow at the end comes
    /// after the shots, so cards that answer to being struck get their turn at low life too.
    /// </summary>
    private void FightWith(int life, int vitality)
    {
        Hero.Attr.SetHp(Hero.Attr.ClampMaxHp * life / 100, false);
        Hero.Attr.vitality = vitality;
        Fight(gun, 90);
        Suffer(DamageFromType.Default, 5, 1);
    }

    /// <summary>
    /// Refills vitality and ends the weapon's rest before each press, so that neither cost nor
    /// waiting stops the next one. Three times take 270 frames.
    /// </summary>
    private void UseSpecial(int times)
    {
        for (var i = 0; i < times; i++)
        {
            Hero.Attr.vitality = Hero.Attr.ClampMaxVitality;
            if (Hero.Weapon != null)
            {
                Hero.Weapon.LeftCDTime = FP.Zero;
            }

            (Hero.inputData.aimDegree, Hero.inputData.fire2Down) = (0, true);
            Step(90);
        }
    }

    /// <summary>Some special attacks catch what flies at their hero.</summary>
    private void Parry()
    {
        for (var i = 0; i < 3; i++)
        {
            if (Hero.Weapon != null)
            {
                Hero.Weapon.LeftCDTime = FP.Zero;
            }

            (Hero.inputData.aimDegree, Hero.inputData.fire2Down) = (0, true);
            // Five shots, four frames apart, so that they arrive at different moments of the
            // special attack.
            for (var shots = 0; shots < 5; shots++)
            {
                Step(4);
                // The first target is named as the shooter and lends its group mask, so the shot
                // counts as coming from the hero's enemies.
                var damage = TransmitDamageData.Default(Targets[0], 5);
                straight.Shoot(shot, Hero.BodyPosition + LSVector2.right, Hero.BodyPosition, damage, Hero.Scene, Targets[0].AttackGroupMask);
            }

            Hero.inputData.ResetAll();
            Fight(30);
        }
    }

    /// <summary>The special attack rests; a blow falls amid the shots, and something is used.</summary>
    private void FightOn()
    {
        UseSpecial(1);
        // Vitality is refilled but the weapon's rest is left running, unlike in UseSpecial: the
        // shots must fall into that rest.
        Hero.Attr.vitality = Hero.Attr.ClampMaxVitality;
        (Hero.inputData.aimDegree, Hero.inputData.fire1Down, Hero.inputData.holdFire1) = (0, true, true);
        Step(20);
        Suffer(DamageFromType.Default, 20, 1, 20);
        Hero.inputData.useItemDown = true;
        Step(30);
        Hero.inputData.ResetAll();
    }

    private void UseSkill(int times)
    {
        for (var i = 0; i < times; i++)
        {
            // The direction turns with each use, 0 and then 180 degrees, so a skill that moves him
            // brings him back towards where he began.
            Hero.LeftSkillCDTime = FP.Zero;
            (Hero.inputData.moveDegree, Hero.inputData.skillDirDegree, Hero.inputData.skillDown) = (i * 180, i * 180, true);
            // The press lasts one frame and is then let go; the 60 frames after it show what the
            // skill leaves behind.
            Step(1);
            Hero.inputData.ResetAll();
            Step(60);
        }
    }

    private void StrikeAfterSkill()
    {
        UseSkill(2);
        Fight(60);
    }

    /// <summary>Some skills take such things off.</summary>
    private void UseSkillBewitched()
    {
        Array.ForEach(spells, id => Hero.AttachBuff(id, default, TransmitDamageData.Default(Targets[0], 1)));
        Step(40);
        // Put on once more, since some may have run out during the 40 frames. The second of them
        // is then taken off, and the skill is used under the other three.
        Array.ForEach(spells, id => Hero.AttachBuff(id, default, TransmitDamageData.Default(Targets[0], 1)));
        Hero.BuffContainer.RemoveBuffByID(spells[1], true);
        UseSkill(1);
    }

    private void UseItem(int times)
    {
        for (var i = 0; i < times; i++)
        {
            // A new item for each use, with vitality refilled, so that eight uses really have
            // something to use. They take 720 frames.
            HoldItem();
            Hero.Attr.vitality = Hero.Attr.ClampMaxVitality;
            Hero.inputData.useItemDown = true;
            Step(90);
        }
    }

    private void DropBombs(int times)
    {
        for (var i = 0; i < times; i++)
        {
            // Only the rest between bombs is ended here; the five bombs from SetUp are enough for
            // the two presses.
            Hero.LeftBombCDTime = FP.Zero;
            Hero.inputData.useBombDown = true;
            Step(120);
        }
    }

    /// <summary>Five each by a special attack, shots, bombs, strokes and bombs again; those that are missed fall by a last blow.</summary>
    private void Kill()
    {
        foreach (var from in killers)
        {
            // New targets with next to no life for each source, so one hit is enough and no group
            // inherits survivors of the one before.
            PlaceTargets(1);
            if (from == DamageFromType.WeaponSpecial)
            {
                UseSpecial(1);
            }
            else if (from != DamageFromType.Bomb)
            {
                // Bombs skip this step and go straight to the last blow. The gun serves for normal
                // attacks and the sword for the remaining source, unless the card brings its own
                // weapon.
                Fight(from == DamageFromType.WeaponNormal ? gun : sword, 60);
            }

            foreach (var monster in Targets)
            {
                if (monster.IsAlive)
                {
                    Strike(Hero, monster, new DamageData { value = 1, FromType = from });
                    // A few frames between the blows, so that the deaths come one after the other
                    // and a card can answer to each.
                    Step(3);
                }
            }
        }
    }

    /// <summary>
    /// Strikes the hero in the name of the first target, with the given frames after each blow.
    /// </summary>
    private void Suffer(DamageFromType from, int damage, int times, int frames = 60)
    {
        for (var i = 0; i < times; i++)
        {
            // The last of several blows knocks him down: of five, the first four hurt and the
            // fifth fells him. A single blow just hurts, because i must be above 0.
            Strike(Targets[0], Hero, new DamageData { value = damage, force = 1, FromType = from, forceType = i > 0 && i == times - 1 ? AttackForceType.KnockDown : AttackForceType.Hurt });
            Step(frames);
        }
    }

    private void StrikeBack()
    {
        // One frame between the blow and his answer, for cards whose effect lasts a short time
        // after being struck.
        Suffer(DamageFromType.Default, 50, 1, 1);
        Fight(gun, 60);
    }

    /// <summary>
    /// Hands the blow straight to the victim, with no shot or swing that could miss. The direction
    /// runs from attacker to victim, and the damage is built from the given blow.
    /// </summary>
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
            // Put on, left for one frame and taken off, twenty times over, so that each dose is a
            // new chance for a card that wards off spells.
            Hero.AttachBuff(spells[0], default, TransmitDamageData.Default(Targets[0], 1));
            Step(1);
            Hero.BuffContainer.RemoveBuffByID(spells[0], true);
        }

        foreach (var spell in spells)
        {
            Hero.AttachBuff(spell, default, TransmitDamageData.Default(Targets[0], 1));
            // He walks on while he fires as well; the ResetAll at the end of Fight stops him.
            Hero.inputData.moveDegree = 90;
            Step(20);
            Fight(gun, 10);
        }
    }

    /// <summary>
    /// Lays eight copies at his feet, 25 frames apart. The life set beforehand matters for hearts,
    /// which are tried at 10 and at 100 in the hundred.
    /// </summary>
    private void PickUp(int asset, int life)
    {
        Hero.Attr.SetHp(Hero.Attr.ClampMaxHp * life / 100, false);
        for (var i = 0; i < 8; i++)
        {
            ((AssetData)AssetDatabase.Instance.Get(asset).Clone()).CreateAssetUnit(Hero.Position, Hero.Scene, null, null, null);
            Step(25);
        }
    }

    /// <summary>How many have an affix.</summary>
    private void FindWeapons()
    {
        var affixes = 0;
        for (var i = 0; i < 60; i++)
        {
            var unit = ((AssetData)AssetDatabase.Instance.Get(gun).Clone()).CreateAssetUnit(Hero.Position + (LSVector2.up * 3), Hero.Scene, new WeaponUpgradeRateData(), null, null);
            Step(1);
            // Adds up the affixes, not the weapons: one that has two counts twice. The sum over 60
            // copies shows a changed chance better than a single find would.
            affixes += ((WeaponData)unit.Data.data).randomWeaponAffix.Count;
            // Taken away after one frame, so that the weapons do not pile up.
            DungeonUnitManager.Destroy(unit);
        }

        Note("affixes", affixes);
    }

    private void OpenChest()
    {
        // Opened by calling the chest directly, without an input, so it does not matter which way
        // he faces.
        DungeonUnitManager.CreateUnitByName<UpgradeCardChest>(Hero.Position, Hero.Scene, "chip_chest").Interacted(Hero);
        Step(60);
    }

    private void OpenRift()
    {
        // No rift is made; the hero is merely told that one was opened, and the fight after it
        // shows what that gives.
        Hero.OnAfterOpenRift();
        Fight(gun, 60);
    }

    private void GainEnergy()
    {
        Hero.Attr.Energy += 30;
        Step(1);

        // A choice has taken most of it; what one holds may count as well.
        Hero.Attr.energy = 50;
        Fight(gun, 60);
    }

    /// <summary>What counts other chips, or their marks, has some to count.</summary>
    private void WearChips()
    {
        foreach (var id in otherChips)
        {
            // Before the last chip he fights with seven swords, weak and with little vitality; the
            // special attack after the loop comes with all eight.
            if (id == otherChips[^1])
            {
                FightWith(15, 50);
            }

            // Counted as his own, or these chips would show up in the sum of Look.
            own.Add(Hero.AddUpgradeCard(id, true, default));
            Step(2);
        }

        UseSpecial(1);
        // Taken off again, so that the deeds after this one are not played with nine more chips.
        Array.ForEach(otherChips, id => Hero.RemoveUpgradeCardById(id, true, FP.Zero, true));
    }

    /// <summary>Everything again and again, against targets of which some have little life left: how often a card works shows here.</summary>
    private void FightLong()
    {
        for (var i = 0; i < Targets.Count; i++)
        {
            // Leaves the five targets 2, 4, 6, 8 and 10 elevenths of their life, so that cards
            // which ask for weak or healthy targets both find some.
            Targets[i].Attr.SetHp(Lasting * (2 * i + 2) / 11, false);
        }

        // 36 rounds of 104 to 116 frames, gun and sword by turns. Life, vitality, bombs and rests
        // are renewed at the start of each, so that no round fails for want of them.
        for (var i = 0; i < 36; i++)
        {
            Hero.Attr.SetHp(Hero.Attr.ClampMaxHp * 8 / 10, false);
            Hero.Attr.vitality = Hero.Attr.ClampMaxVitality;
            Hero.Attr.Bomb = 5;
            Hero.LeftBombCDTime = Hero.LeftSkillCDTime = FP.Zero;
            Hold(i % 2 == 0 ? gun : sword);
            HoldItem();
            (Hero.inputData.aimDegree, Hero.inputData.fire1Down, Hero.inputData.holdFire1, Hero.inputData.useBombDown) = (0, true, true, true);
            // Between 15 and 27 frames: round 1 gives 22, round 2 gives 16. The uneven length
            // keeps the presses from falling at the same point of every attack.
            Step(15 + i * 7 % 13);
            Hero.inputData.ResetAll();
            (Hero.inputData.aimDegree, Hero.inputData.fire2Down, Hero.inputData.useItemDown) = (0, true, i % 4 == 0);
            Step(18);
            (Hero.inputData.skillDirDegree, Hero.inputData.skillDown) = (i * 180 % 360, true);
            Step(18);
            Suffer(DamageFromType.Default, 5 + i % 5, 1, 10);
            // Ended a second time within the round, so that skill and bomb come again right after
            // the blow.
            Hero.LeftBombCDTime = Hero.LeftSkillCDTime = FP.Zero;
            (Hero.inputData.skillDown, Hero.inputData.useBombDown) = (true, true);
            Step(8);
            Fight(gun, 5);
        }
    }

    private void Clean()
    {
        LiveOn();
        // Tells the listeners that the scene is clean without a fight having been won; with no
        // listeners nothing happens.
        Scene.onSceneCleaned?.Invoke(Hero.Scene);
        Step(60);

        // What comes by chance comes now and then.
        for (var i = 0; i < 80; i++)
        {
            Hero.Scene.CleanRoomDrop(Hero.Position + LSVector2.up * 3);
            Step(1);
        }
    }

    /// <summary>Rooms have monsters of their own, and who has fallen to them neither finds nor buys anything.</summary>
    private static void LiveOn() => DebugOptions.Instance.Switches |= CheatSwitches.DontDead;

    /// <summary>Rooms of the floor that he has not seen; he goes to their middle.</summary>
    private void Enter(ESpawnerDataType kind, int times)
    {
        LiveOn();
        // Fewer rooms than asked for means fewer visits, and none at all leaves the deed without
        // any.
        var rooms = SceneManager.Instance.Scenes.FindAll(room => room.SpawnerDataType == kind && !Hero.IsExploredScene(room.nameKey));
        for (var i = 0; i < times && i < rooms.Count; i++)
        {
            // The room must be set up before the trap and the hero are put into it.
            rooms[i].Init();

            // Whichever rooms the floor has: some cards answer to what lies under his feet.
            DungeonUnitManager.CreateUnitByName<StaticTrap>(rooms[i].WorldOffset, rooms[i], "shards");
            DungeonUnitManager.Start();
            Hero.Position = rooms[i].WorldOffset;
            // Moving him is not enough: his physics must change to the new room as well.
            rooms[i].ChangePhysicsWorld(Hero, rooms[i]);
            for (var frames = 0; frames < 60; frames += 5)
            {
                Step(5);
                // Every five frames the room's monsters are removed. The list is copied first,
                // since destroying them may change it while it is being walked through.
                rooms[i].monsters.ToList().ForEach(DungeonUnitManager.Destroy);
            }

            Suffer(DamageFromType.Default, 30, 1, 10);
            // Back to eight tenths, so that the blow in one room does not weaken him for the next.
            Hero.Attr.SetHp(Hero.Attr.ClampMaxHp * 8 / 10, false);
        }
    }

    /// <summary>
    /// Reads everything that counts as visible. The names are the keys of last, so two values under
    /// one name would overwrite each other and be written at each look.
    /// </summary>
    protected override void Look()
    {
        var attr = Hero.Attr;
        Note("life", attr.Hp);
        Note("most life", attr.ClampMaxHp);
        Note("strength", Hero.PanelDamageInGame);
        Note("vitality", attr.Vitality);
        Note("most vitality", attr.ClampMaxVitality);
        Note("coins", attr.Coins);
        Note("bombs", attr.Bomb);
        Note("energy", attr.Energy);
        Note("price", LSMath.Round(100 * attr.priceDecreaseRate).AsInt());
        Note("state", (int)Hero.LiveState);
        Note("x", Place(Hero.Position.x));
        Note("y", Place(Hero.Position.y));
        Note("size", Place(Hero.Scale * 10));
        Note("speed", Place(attr.ClampSpeed));
        Note("weapon", Hero.Weapon?.CurrentWeaponData.AssetDataID ?? 0);
        Rise("special attack", Place(Hero.Weapon?.LeftCDTime ?? FP.Zero));
        Rise("skill", Place(Hero.LeftSkillCDTime));
        Rise("next bomb", Place(Hero.LeftBombCDTime));
        Note("map", GameManager.Instance.isShowWholeMiniMap ? 1 : 0);
        Note("buffs", Sum(Hero.BuffContainer));
        // Chips he gained by other means, such as a chest, show as a change of this sum of ids.
        Note("chips", Hero.UpgradeCards.FindAll(card => !own.Contains(card)).Sum(static card => card.DataId));
        for (var i = 0; i < Targets.Count; i++)
        {
            Note($"target {i}", Targets[i].Attr.Hp);
            Note($"target {i} buffs", Sum(Targets[i].BuffContainer));
            Note($"target {i} x", Place(Targets[i].Position.x));
        }

        var units = DungeonUnitManager.Units;
        for (var i = 0; i < units.Count; i++)
        {
            var unit = units.GetValue(i);
            // Add is true just the first time an id is seen. The count under the name then goes up
            // by one and so is written: the third coin of a deed reads 3.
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
            // Id and stack go into one number: buff 1001 with 3 stacks gives 100103, so a new
            // stack shows as well as a new buff.
            sum += buff.ConfigData.DataId * 100L + buff.StackNum;
        }

        return sum;
    }

    /// <summary>A rest that begins or is called off; how it runs down is no news.</summary>
    private void Rise(string what, long value)
    {
        // A fall of one or two tenths is stored unwritten, and Note then finds nothing new. From
        // 50 to 49 stays silent; from 50 to 0, or up to 80, is written.
        if (last.GetValueOrDefault(what) - value is > 0 and < 3)
        {
            last[what] = value;
        }

        Note(what, value);
    }

    private void Note(string what, long value)
    {
        // A name not yet in last is written even if its value is 0.
        if (!last.TryGetValue(what, out var before) || before != value)
        {
            last[what] = value;
            notes.Append(Frame - begun).Append(' ').Append(what).Append(' ').Append(value).Append('\n');
        }
    }
}
