using CustomEvents;

namespace GameLogic;

public enum SearchType
{
    RandomPoint = 0,
    RandomMonster = 1,
    NearestMonster = 2,
    MostHpMonster = 3,
    LeastHpMonster = 4,
    None = 5,
}

/// <summary>The monsters that must be beaten, and what happens when they are.</summary>
public partial class Scene
{
    /// <summary>Where to look once more whether the room is clear, after units that wait have joined it.</summary>
    private LSVector2? clearAt;

    /// <summary>Who is still to appear out of those that fought here.</summary>
    private int expectedMonsters;

    /// <summary>
    /// Everybody who fought here has fallen for good and nobody is to come, though the last of them may still lie there for
    /// seconds. What follows must not take it away again.
    /// </summary>
    public bool IsFightWon => monsters.Count > 0 && expectedMonsters == 0 && clearAt == null && monsters.TrueForAll(static monster => monster.HasFallen) && MonsterBatchSpawn.IsSpawnDone();

    /// <summary>Who wins here has won the run: the last boss of a chapter, or the last room of an endless battle.</summary>
    public bool EndsRun
    {
        get
        {
            var changes = LogicSceneChangeManager.Instance;
            return changes.IsEndLevel && (SpawnerDataType == ESpawnerDataType.Boss
                || (ChapterDataManager.Instance.GetBattleType(changes.Chapter) == BattleType.Endless
                    && GameManager.Instance.RoomFlow?.GetRoomFlowSaveData()?.roomIndex + 1 == changes.GetCurrEpisodeMaxRoom));
        }
    }

    /// <summary>Whoever has beaten a boss does not fall beside him: nothing hurts until he is gone, and nothing that he has left does so later.</summary>
    public bool Spares(Damage damage) => IsFightWon
        ? SpawnerDataType == ESpawnerDataType.Boss || EndsRun
        : SpawnerDataType == ESpawnerDataType.Boss && currentState == DungeonRoomState.Cleaned && damage.Source is Monster monster && monster.Scene == this;

    public void AddMonster(Monster monster)
    {
        if (monster is { Data.ignoreFromMonsterList: true })
        {
            // Those who count may have fallen while the room still waited for him.
            TestClearAgain(monster.Position);
        }
        else if (monster != null && !monsters.Contains(monster))
        {
            monsters.Add(monster);
        }
    }

    public void RemoveMonster(Monster monster)
    {
        if (!monsters.Remove(monster))
        {
            return;
        }

        if (monster.IsApparentDeath)
        {
            if (monster.HasFallen)
            {
                // A king's images may go after him.
                TestClear(monster.Position);
                CheckMissionComplete(monster);
            }
            else
            {
                TestClearAgain(monster.Position);
            }

            return;
        }

        OVEvent.ViewLayerEvent.Invoke(new OnMonsterDead { monsterpos = monster.Position, scene = this });
        onMonsterDead?.Invoke(monster);
        if (monsters.Count == 0)
        {
            MonsterBatchSpawn.UpdateSpawnBatch();
        }

        TestClear(monster.Position);
        if (monster.Data.actorType == ActorType.Boss)
        {
            OVEvent.ViewLayerEvent.Invoke(default(BattleBoss));
            onBossKilled?.Invoke(this);
            if (GameManager.Instance.gameMode != GameManager.GameMode.Tutorial)
            {
                Services.Statistics.OnLevelPassed(LogicSceneChangeManager.Instance.Episode);
            }
        }

        else if (monster.Data.actorType == ActorType.Raid)
        {
            // Where two ruled, the other is shown now.
            var other = monsters.Find(static left => left.Data.actorType == ActorType.Raid);
            OVEvent.ViewLayerEvent.Invoke(new BattleBoss { show = other != null, boss = other });
        }

        CheckMissionComplete(monster);
    }

    /// <summary>Some are still to appear: the room is not clear before they have come and gone.</summary>
    public void ExpectMonsters(int number) => expectedMonsters += number;

    /// <summary>One of them is there, or will not come after all.</summary>
    public void OnExpectedMonster(Monster from)
    {
        expectedMonsters--;
        if (monsters.Count == 0)
        {
            TestClear(from.Position);
            CheckMissionComplete(from);
        }
    }

    /// <summary>Looks again in the next frame: what replaces a monster joins the room only then.</summary>
    public void TestClearAgain(LSVector2 position) => clearAt = position;

    public Monster GetMonsterBySearchType(SearchType kind, Player player, FP range)
    {
        var near = monsters.FindAll(monster => monster.LiveState == ActorLiveState.Alive && LSVector2.Distance(monster.BodyPosition, player.BodyPosition) <= range);
        return kind switch
        {
            SearchType.RandomMonster => near.GetRandom(),
            SearchType.NearestMonster => Least(near, monster => LSVector2.Distance(monster.BodyPosition, player.BodyPosition)),
            SearchType.MostHpMonster => Least(near, monster => -monster.Attr.Hp),
            SearchType.LeastHpMonster => Least(near, monster => monster.Attr.Hp),
            _ => null,
        };
    }

    /// <summary>Fills a list with the monsters whose feet are in reach.</summary>
    public void FindMonsters(LSVector2 around, FP range, List<Monster> found)
    {
        found.Clear();
        foreach (var monster in monsters)
        {
            if (LSVector2.Distance(monster.Position, around) <= range)
            {
                found.Add(monster);
            }
        }
    }

    /// <summary>The first of those with the smallest value.</summary>
    private static Monster Least(List<Monster> candidates, Func<Monster, FP> value)
    {
        Monster best = null;
        foreach (var monster in candidates)
        {
            best = best == null || value(monster) < value(best) ? monster : best;
        }

        return best;
    }

    private void TestClear(LSVector2 position)
    {
        if (monsters.Count == 0 && expectedMonsters == 0 && currentState is DungeonRoomState.Active or DungeonRoomState.Raid && MonsterBatchSpawn.IsSpawnDone())
        {
            OnCleaned(position);
        }
    }

    private void OnCleaned(LSVector2 position)
    {
        onSceneCleaned?.Invoke(this);
        TellExtensions((extension, player) => extension.OnSceneCleand(player));
        OVEvent.ViewLayerEvent.Invoke(default(ShowSceneExtensionTip));
        if (currentState == DungeonRoomState.Raid)
        {
            FinishRaid();
        }

        DungeonUnitManager.RemoveMonsterPools(this);

        // Bombs that a dead king left would lie in the way out; those of the room hide something.
        DestroyAll(allEnergyBombs.FindAll(static bomb => bomb.destroyOnBomb));
        CloseTraps();
        CleanRoomDrop(position);
        var game = GameManager.Instance;
        if (sceneData.roomType != RoomType.Boss && game.GetLocalPlayer()?.Scene == this)
        {
            OVEvent.ViewLayerEvent.Invoke(default(ShowRoomCleanTip));
        }

        if (game.gameMode != GameManager.GameMode.Tutorial)
        {
            DoOpenDoor();
        }

        CurrentState = DungeonRoomState.Cleaned;
        CurrentBatchMonsterStartTotalHP = 0;
        Services.Statistics.OnRoomClean(game.GetLocalPlayer(), this);
    }

    /// <summary>The rift closes and leaves a chest.</summary>
    private void FinishRaid()
    {
        if (allResetableUnits.Find(unit => unit is Rift { IsActive: true }) is { } rift)
        {
            if (KeepResetable(GameConfig.CurrentRelicGeneration?.RiftChestPrefabPath, rift.Position) is Chest chest)
            {
                chest.RiftFixedReward = System.Array.ConvertAll(GameManager.Instance.allPlayerUnlockData, static account => account?.fixedReward);
                chest.RiftNumber = GameManager.Instance.openRiftCount;
                if (HasLocalPlayer)
                {
                    OVEvent.ViewLayerEvent.Invoke(new ShowGoTip { show = true, targetPosition = chest.Position, type = GoTipType.Chest });
                }
            }

            allResetableUnits.Remove(rift);
            DungeonUnitManager.Destroy(rift);
        }

        var player = GameManager.Instance.GetLocalPlayer();
        Services.Statistics.Count(player, "stat_OneGameRiftLeftCount", -1);
        foreach (var name in (ReadOnlySpan<string>)["stat_FinishRiftCount", "stat_OneGameFinishRiftCount", "stat_OneFloorFinishRiftCount"])
        {
            Services.Statistics.Count(player, name, 1);
        }

        OVEvent.ViewLayerEvent.Invoke(default(CompleteRift));
    }

    private void CheckMissionComplete(Monster last)
    {
        if (monsters.Count == 0 && expectedMonsters == 0 && EndsRun && MonsterBatchSpawn.IsSpawnDone())
        {
            Log.Info("GAME COMPLETE AT BOSS");
            GameManager.Instance.GameOver(GameOverType.MissionComplete, last.ActionPlayer.CurrentAction.duration);
        }
    }
}
