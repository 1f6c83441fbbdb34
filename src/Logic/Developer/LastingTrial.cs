using System.Linq;

namespace GameLogic;

/// <summary>
/// Whether what is given for a while goes in time. A hero wears some cards, a friend beside him, and fights until something comes
/// between; a quiet minute later he must have all that he has when nothing did, and no more.
/// </summary>
public sealed class LastingTrial : Trial
{
    private const int minute = 1800;

    [Ref(typeof(AssetDatabase))] private const int gun = 101;
    [Ref(typeof(AssetDatabase))] private const int lentWeapon = 163;
    [Ref(typeof(WeaponSkillDatabase))] private const int volley = 3;
    [Ref(typeof(AssetDatabase))] private const int lampOil = 302;

    /// <summary>Venom, ice, mud, an open crack.</summary>
    [Ref(typeof(BuffDatabase))] private static readonly int[] spells = [1000, 1001, 1003, 1005];

    /// <summary>What comes between, and the same without it: a floor begins with a room that is new.</summary>
    private static readonly (string Name, Action<LastingTrial> Do, Action<LastingTrial> Without)[] interruptions =
    [
        ("left and gone on with", static trial => trial.GoOn(), static trial => trial.ComeInAnew()),
        ("next floor", static trial => trial.GoDown(), static trial => trial.ComeInBare()),
        ("fallen and risen", static trial => trial.FallAndRise(), static trial => trial.LoseAsTheDeadDo()),
        ("risen on the next floor", static trial => trial.FallAndRise(static trial => trial.GoDown()), static trial => trial.ComeInLikeTheDead()),
    ];

    /// <summary>How something was done last; a hit point that ticks away just then; parts of a coin, and a choice that was never made.</summary>
    private static readonly HashSet<string> trifles =
    [
        "hero.UnitId", "hero.autoRecoverAmmoInterval", "hero.isFirstKillInScene", "weapon.PickUpTime",
        "hero.beforeGhostBombNum", "hero.beforeGhostVitality", "hero.beforeGhostShield", "hero.nextAttack", "hero.attacks", "hero.struck",
        "hero.BeforeBlow", "hero.AfterBlow", "hero.faceDir", "hero.invincibleEnd", "hero.cacheSubCollider2Ds", "hero.subCollider2Ds", "hero.attackActionModifier", "hero.onUseWeaponSkill", "hero.PickHeartCount",
        "hero.IsFirstRoomEnergySelect", "hero.LeftChooseChipCount", "hero.LeftSelectChipCount", "hero.EnergySelectChips", "weapon.resetCDWhenExit", "attributes.coinMantissa", "attributes.hp",
    ];

    private readonly LSRandom fate;
    private readonly List<Action<Player>> takeOff = [];

    /// <summary>What he wore has become something else, which is his.</summary>
    private bool exchanged;

    private LastingTrial(IReadOnlyList<Card> cards, uint seed) : base(cards.Max(static card => card.Agent), 2)
    {
        fate = LSRandom.New(seed);
        Clear();
        Arm(cards);
        takeOff.AddRange(cards.Select(card => card.PutOn(Hero)));
        Step(30);
    }

    private static Player Friend => GameManager.Instance.allPlayers[1];

    /// <summary>What stays, or is lost, after each thing that may come between; nothing when all is well.</summary>
    /// <param name="seed">Another one is another fight, which ends at another moment.</param>
    public static IEnumerable<string> Play(IReadOnlyList<Card> cards, uint seed)
    {
        var found = interruptions.SelectMany(way => Compare(way.Name, Read(cards, seed, way.Without), Read(cards, seed, way.Do)));
        if (cards.Any(static card => card.Weapon != null || card.Item > 0))
        {
            return found;
        }

        var without = cards.Select(static card => card.Without).ToArray();
        return found.Concat(Compare("taken off", Read(without, seed, static trial => trial.TakeOff()), Read(cards, seed, static trial => trial.TakeOff())));
    }

    /// <summary>Whoever fell in the fight tells nothing.</summary>
    private static IEnumerable<string> Compare(string way, SortedDictionary<string, string> expected, SortedDictionary<string, string> found) =>
        expected == null || found == null ? [] : expected.Keys.Union(found.Keys).Where(what => !IsTrifle(what) && expected.GetValueOrDefault(what) != found.GetValueOrDefault(what))
            .Select(what => $"{way}: {what} is {found.GetValueOrDefault(what)}, not {expected.GetValueOrDefault(what)}");

    /// <summary>Moments are told by their names.</summary>
    private static bool IsTrifle(string what) =>
        trifles.Contains(what) || (what.StartsWith("hero.", StringComparison.Ordinal) && (what.EndsWith("Time", StringComparison.Ordinal) || what.EndsWith("At", StringComparison.Ordinal)));

    private static SortedDictionary<string, string> Read(IReadOnlyList<Card> cards, uint seed, Action<LastingTrial> between)
    {
        var trial = new LastingTrial(cards, seed);
        try
        {
            trial.Fight();
            if (!trial.Hero.IsAlive)
            {
                return null;
            }

            between(trial);
            trial.Rest(minute);
            return trial.Hero.IsAlive && !trial.exchanged ? Belongings.Of(trial.Hero) : null;
        }
        finally
        {
            trial.End();
        }
    }

    private void Arm(IReadOnlyList<Card> cards)
    {
        // One that is known by its number can be stored.
        var own = cards.FirstOrDefault(static card => card.Weapon != null)?.Weapon();
        var asset = (AssetData)AssetDatabase.Instance.Get(own?.DataId ?? gun).Clone();
        var (data, wanted) = ((WeaponData)asset.data, own?.data as WeaponData);
        data.weaponSkill = WeaponSkillDatabase.Instance.objects.Values.FirstOrDefault(skill => skill.identifyName == wanted?.weaponSkill?.identifyName) ?? WeaponSkillDatabase.Instance.Get(volley);
        data.randomWeaponAffix = [.. wanted?.randomWeaponAffix ?? []];
        Hero.PutOn(asset, false);
        Hero.PickUp(AssetDatabase.Instance.Get(cards.FirstOrDefault(static card => card.Item > 0)?.Item ?? lampOil).Clone(), true);
    }

    /// <summary>Deeds by chance for some seconds; it breaks off in the middle of whatever is going on.</summary>
    private void Fight()
    {
        PlaceTargets(Lasting);
        var end = Frame + fate.Next(60, 400);
        while (Frame < end && Hero.IsAlive)
        {
            Hero.inputData.ResetAll();
            Act(fate.Next(0, 11));
            Step(fate.Next(3, 25));
        }

        Hero.inputData.ResetAll();
    }

    private void Act(int deed)
    {
        var input = Hero.inputData;
        input.aimDegree = 0;
        switch (deed)
        {
            case 0 or 1:
                (input.fire1Down, input.holdFire1) = (true, true);
                break;
            case 2:
                Hero.Attr.vitality = Hero.Attr.ClampMaxVitality;
                Hero.Weapon.LeftCDTime = FP.Zero;
                input.fire2Down = true;
                break;
            case 3:
                Hero.LeftSkillCDTime = FP.Zero;
                (input.skillDirDegree, input.skillDown) = (180, true);
                break;
            case 4:
                Hero.Attr.vitality = Hero.Attr.ClampMaxVitality;
                input.useItemDown = true;
                break;
            case 5:
                Hero.LeftBombCDTime = FP.Zero;
                input.useBombDown = true;
                break;
            case 6 or 7:
                Strike(Hero, Targets.Find(static monster => monster.IsAlive), Lasting);
                break;
            case 8:
                Strike(Targets.Find(static monster => monster.IsAlive), Hero, 8);
                break;
            case 9:
                Friend.Position = Hero.Position + (fate.Next(0, 3) > 0 ? LSVector2.up : LSVector2.up * 6);
                Hero.AttachBuff(spells[fate.Next(0, spells.Length)], default, TransmitDamageData.Default(Targets[0], 1));
                break;
            case 10:
                Hero.Weapon.SwitchToWeapon((WeaponData)((AssetData)AssetDatabase.Instance.Get(lentWeapon).Clone()).data, 8, false);
                break;
        }

        Hero.inputData = input;
    }

    private static void Strike(Actor attacker, Actor victim, int value)
    {
        if (attacker == null || victim == null)
        {
            return;
        }

        var blow = new DamageData { value = value, force = 1, forceType = AttackForceType.Hurt };
        var info = AttackInfo.Default(TransmitDamageData.Default(attacker, blow));
        info.damage = blow.CreateEntity(attacker, attacker);
        info.direction = LSVector2.right;
        victim.ReceiveDamage(info);
    }

    /// <summary>The friend goes his way; nothing is left to do, and nothing is missing.</summary>
    private void Rest(int frames)
    {
        const int watch = 10;
        Clear();
        for (var passed = 0; passed < frames; passed += watch)
        {
            Friend.Position = Hero.Position + (LSVector2.up * 6);
            Array.ForEach(Hero.Scene.monsters.ToArray(), DungeonUnitManager.Destroy);
            var attr = Hero.Attr;
            attr.SetHp(attr.ClampMaxHp, false);
            attr.SetShield(attr.ClampMaxShield, false);
            attr.SetVitality(attr.ClampMaxVitality, false);
            attr.SetCoin(0, false);
            (attr.bomb, attr.energy) = (1, 0);
            Step(watch);
        }
    }

    private void TakeOff()
    {
        takeOff.ForEach(off => off(Hero));

        // A guard that it has given is his.
        TakeOffBuffs();
        exchanged = Hero.UpgradeCards.Count > 0;
    }

    private void ComeInAnew()
    {
        foreach (var player in GameManager.Instance.allPlayers)
        {
            var room = player.Scene;
            room.OnPlayerExit(player, room);
            player.ExploredScenes.Clear();
            player.SetScene(null);
            room.OnPlayerEnterTrigger(player);
        }
    }

    /// <summary>Floors and falls take them all.</summary>
    private void TakeOffBuffs() => Hero.BuffContainer.ClearAllBuff(BuffClearLevel.Hard, -1, true);

    private void LoseAsTheDeadDo()
    {
        TakeOffBuffs();
        Hero.UpgradeCards.FindAll(static chip => chip.IsCurseCard).ForEach(curse => Hero.RemoveUpgradeCardById(curse.DataId, true, FP.Zero, false));
    }

    private void ComeInLikeTheDead()
    {
        LoseAsTheDeadDo();
        ComeInAnew();
    }

    private void ComeInBare()
    {
        TakeOffBuffs();
        ComeInAnew();
    }

    /// <summary>By way of the player's file.</summary>
    private void GoOn()
    {
        var checkPoint = ContentSerializer.Read<LogicChaseCheckPoint>(ContentSerializer.Write(Player.CreateCheckPoint()), "trial");

        // Saved on its first floor's first room a run would begin anew.
        checkPoint.floor = 1;
        checkPoint.roomFlowSaveData = null;
        LogicMain.Instance.EndBattle();
        BattleData.Instance.SetPlayerCount(GameManager.Instance, checkPoint.allPrePlayerData.Count);
        LogicMain.Instance.StartContinueGame(checkPoint);
        WaitForRoom();
    }

    private void GoDown()
    {
        var before = Hero;
        LogicSceneChangeManager.Instance.GoNextFloor(false);
        for (var frames = 0; Hero == before; frames++)
        {
            if (frames == minute)
            {
                throw new InvalidOperationException("the next floor does not come");
            }

            LogicMain.Instance.Update(Config.FrameIntervalSingle);
        }

        WaitForRoom();
    }

    private void FallAndRise(Action<LastingTrial> between = null)
    {
        for (var lives = 0; !Hero.IsGhost; lives++)
        {
            if (lives == 60)
            {
                throw new InvalidOperationException($"he does not die: {Hero.LiveState} in {Hero.FSM.CurrentState}, life {Hero.Attr.Hp}");
            }

            Hero.ChangeHPDirect(-Hero.Attr.Hp, false, true, true);
            Step(97);
        }

        between?.Invoke(this);
        Hero.ChangeHPAndGoToAlive(Lasting, false, false, true);
        Step(60);
    }
}
