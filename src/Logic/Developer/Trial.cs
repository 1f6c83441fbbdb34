using pto;

namespace GameLogic;

/// <summary>A hero in a quiet room among targets that stand and take whatever comes. Many trials may go side by side once the content is loaded.</summary>
public abstract class Trial
{
    /// <summary>Seconds that pass before anything is put on: whatever must rest first is ready.</summary>
    private const int rest = 120;

    /// <summary>Nothing that lasts falls.</summary>
    protected const int Lasting = 100000;

    private static readonly LSVector2[] places = [new(1.2f, 0), new(1.8f, .7f), new(1.8f, -.7f), new(-1.2f, 0), new(0, 1.6f)];

    /// <summary>Begins a battle of the thread's own; <see cref="End"/> leaves it.</summary>
    /// <param name="room">The file in content/rooms that the hero stands in; nothing for the usual first room.</param>
    protected Trial(int agent, int players = 1, int chapter = 1, GameDifficulty difficulty = GameDifficulty.DifficultyEasy, string room = null)
    {
        Battle = Battle.Current = new Battle();
        Services.Developer = new DeveloperSwitches(Room: room);
        Begin(agent, players, new StartBattleText { Chapter = chapter, Difficulty = difficulty, PlayerName = "trial" });
        LogicTimer.Get().Update(rest);

        // A strong hero: of his blows a hundredth more can be seen.
        Hero.Attr.damage = 100;
    }

    protected Battle Battle { get; }

    protected Player Hero => GameManager.Instance.GetLocalPlayer();

    protected List<Monster> Targets { get; } = [];

    /// <summary>On the targets, and on whoever else is listened to.</summary>
    protected HitLog Hits { get; } = new();

    protected uint Frame { get; private set; }

    protected void End()
    {
        Battle.Current = Battle;
        LogicMain.Instance.DeInitBattleCommandSystem();
        Battle.Current = null;
    }

    protected void Step(int frames)
    {
        for (var i = 0; i < frames; i++)
        {
            Frame++;
            Draw();
            DungeonUnitManager.Start();
            LogicTimer.Update();
            DungeonUnitManager.Update(Config.FrameIntervalSingle);
            ExplodeEffectManager.Update(Config.FrameIntervalSingle);
            OVEvent.ViewLayerEvent.Update();
            Hits.Look(Frame);
            Look();
        }
    }

    /// <summary>Chance is the same in every frame, however often a card asks for it before.</summary>
    protected virtual void Draw() => LSRandom.instance = LSRandom.New(Frame);

    /// <summary>After every frame.</summary>
    protected virtual void Look() { }

    /// <summary>What was done before comes to its end, and the hero is alone in the middle of the room.</summary>
    protected void Clear()
    {
        // Nobody is hurt while he may choose something, and the next room would ask again.
        ChoiceProcessManager.Instance.DeInit();
        GameManager.Instance.allPlayers.ForEach(static player => player.LeftChooseChipCount = 0);
        DebugOptions.Instance.Switches = CheatSwitches.NoAutoAttack | CheatSwitches.DontDead;
        Hero.inputData.ResetAll();
        Step(45);
        DebugOptions.Instance.Switches = CheatSwitches.NoAutoAttack;

        // A heart would heal him as soon as he lacks anything.
        foreach (var left in (DungeonUnit[])[.. Hero.Scene.monsters, .. Hero.Scene.allAssetUnit])
        {
            DungeonUnitManager.Destroy(left);
        }

        Hero.Position = Hero.Scene.WorldOffset;
        Hero.BuffContainer.ClearBuff(int.MaxValue, BuffClearLevel.Hard, 1 << (int)BuffType.Debuff, true);
    }

    /// <summary>Whatever is put on shuffles these anew: two trials would differ by chance alone.</summary>
    protected void ShuffleChances()
    {
        LSRandom.instance = LSRandom.New(Frame);
        Hero.Attr.criticalMap.GenerateProbabilityMap(Hero.Attr.CriticalRate);
        Hero.Attr.dodgeMap.GenerateProbabilityMap(Hero.Attr.DodgeRate);
    }

    protected void PlaceTargets(int life)
    {
        Targets.Clear();
        foreach (var place in places)
        {
            var monster = DungeonUnitManager.CreateUnitByName<Target>(Hero.Position + place, Hero.Scene, "gnawer");
            monster.SpawnFX = -1;
            Hits.Listen(monster);
            Targets.Add(monster);
        }

        DungeonUnitManager.Start();
        foreach (var monster in Targets)
        {
            monster.Attr.MaxHp = LSMath.Max(life, 60);
            monster.Attr.SetHp(life, false);
        }
    }

    /// <summary>The first room of a chapter, as soon as one can walk about in it.</summary>
    private static void Begin(int agent, int players, StartBattleText start)
    {
        GameManager.Instance.gameMode = GameManager.GameMode.SinglePlayer;
        UpgradeCardDatabase.Instance.UnlockRootUpgradeCards(start.CardLevels);
        var data = new CStartBattleData[players];
        Array.Fill(data, new CStartBattleData { selectedHero = agent, commonUpgradeData = start.ToString() });
        LogicMain.Instance.StartSingle(1, data);
        WaitForRoom();
    }

    /// <summary>A floor is loaded.</summary>
    protected static void WaitForRoom()
    {
        var game = GameManager.Instance;
        while (game.GetLocalPlayer() is not { Scene.isInit: true })
        {
            for (var slot = 0; slot < game.allPrePlayerData.Length; slot++)
            {
                game.allPrePlayerData[slot].SendLoadDone(slot);
            }

            LogicMain.Instance.Update(Config.FrameIntervalSingle);
        }
    }

    /// <summary>A monster that stands and takes whatever comes.</summary>
    private sealed class Target : Monster
    {
        private static readonly MonsterStrategyFSMData machine = new() { defaultStateName = "idle", idle = new() { actionData = "11/idle" }, hurt = new() { actionData = "11/hurt" }, dead = new() { actionData = "11/dead" } };

        public override ActorStateMachineData GetFSMData() => machine;
    }
}
