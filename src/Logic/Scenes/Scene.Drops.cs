using Brindlex.Table;
using CustomEvents;

namespace GameLogic;

/// <summary>How often a kind of drop came in this battle, and how often it failed since.</summary>
public struct RoomCleanTempData
{
    public int droppedNum;
    public int ratePowCount;
}

/// <summary>What a cleared room leaves behind.</summary>
public partial class Scene
{
    private static readonly FP scatter = 2;
    private static readonly FP glideTime = 0.2f;

    /// <summary>Rooms of the first floor this near its start drop more.</summary>
    private const int nearStart = 5;

    private const int nearStartRate = 3;

    [Ref(typeof(AssetDatabase))] private const int heart = 28;

    private static readonly CleanRoomDropType[] allDrops = Enum.GetValues<CleanRoomDropType>();

    /// <summary>Energy of the current clear that is still to be handed out; doors wait for it.</summary>
    private int energyDropNumber;

    private bool absorbingEnergy;

    /// <summary>Added to the chance of the hearts that the room may drop.</summary>
    public FP extraHeartDropRate;

    /// <summary>Chance of a heart beside all that the room drops.</summary>
    public FP ownHeartDropRate;

    /// <summary>How the room pays; the floor generator decides it.</summary>
    public SceneDropType SceneDropType { get; set; }

    internal void CleanRoomDrop(LSVector2 position)
    {
        var game = GameManager.Instance;
        if (sceneData.roomType == RoomType.Boss || game.gameMode == GameManager.GameMode.Tutorial)
        {
            return;
        }

        var places = GetGridsInRect(position - new LSVector2(scatter, scatter), position + new LSVector2(scatter, scatter), GroundMaterialDatabase.Instance.GroundMask);
        if (places.Count == 0)
        {
            places.Add(position);
        }

        var callbacks = new DropCallbacks
        {
            position = (_, _) => position,
            created = unit => unit.SetMovement(glideTime, places.GetRandom()),
            energy = () => energyDropNumber++,
        };
        if (GetPromisedDrops() is { } promised)
        {
            var drops = new List<DropListGenerateResult>();
            foreach (var id in promised)
            {
                drops.AddRange(AssetDropListDatabase.Instance.Get(id)?.Generate(default) ?? []);
            }

            drops.ForEach(drop => drop.GenerateForNormal(this, true, callbacks));
        }
        else
        {
            var battle = game.IsRoomFlowVertical ? ChapterDataManager.Instance.GetBattleType(LogicSceneChangeManager.Instance.Chapter) : BattleType.Common;
            foreach (var type in allDrops)
            {
                if (battle == BattleType.Common || (battle == BattleType.CommonTutorial && type != CleanRoomDropType.CleanRoomDropTypeCoin))
                {
                    DropFromTable(type, callbacks);
                }
            }
        }

        if (ownHeartDropRate > FP.Zero && LSRandom.TestRandom(ownHeartDropRate))
        {
            AssetDropListDatabase.CreateAssetByIDs(this, false, [heart], [1], false, callbacks);
        }

        HandOutEnergy();
    }

    /// <summary>The drop lists of a room that the players chose for what it pays; none for all others.</summary>
    private IEnumerable<int> GetPromisedDrops() => GameManager.Instance.RoomFlow switch
    {
        RoomFlowVertical flow when SceneDropType is not (SceneDropType.SceneDropTypeNone or SceneDropType.SceneDropTypeCommon) => flow.GetDropList(SceneDropType),
        RoomFlowOption flow when flow.GetCurrSceneDrops() is { Count: > 0 } lists => lists,
        _ => null,
    };

    /// <summary>One chance for a kind of drop; every miss doubles the next room's.</summary>
    private void DropFromTable(CleanRoomDropType type, DropCallbacks callbacks)
    {
        var level = BattleData.Instance.GetGameLevelDataInfo();
        ref var counter = ref GameManager.Instance.roomDrops[(int)type];
        var dropped = counter.droppedNum;
        var row = GameConfig.RoomCleanDrops(type)?.Find(row =>
            BattleData.IsMatchGameLevelDataInfo(level, row.Difficult, row.Chapter, row.Episode, row.PlayerNum) && dropped < row.DropTimes);
        if (row == null)
        {
            return;
        }

        FP chance = row.BaseDropRate;
        if (LogicSceneChangeManager.Instance.Episode == 1 && depth + parentDepth < nearStart)
        {
            chance *= nearStartRate;
        }

        chance *= LSMath.Pow(2, counter.ratePowCount);
        if (type == CleanRoomDropType.CleanRoomDropTypeHeart)
        {
            chance += extraHeartDropRate;
        }

        if (!LSRandom.TestRandom(chance))
        {
            counter.ratePowCount++;
            return;
        }

        counter.droppedNum++;
        counter.ratePowCount = 0;
        if (row.MaxDropNumPerTime < 1 || row.MaxDropNumPerTime < row.MinDropNumPerTime)
        {
            return;
        }

        for (var left = LSRandom.Range(row.MinDropNumPerTime, row.MaxDropNumPerTime + 1); left > 0; left--)
        {
            AssetDropListDatabase.CreateAssetByIDs(this, false, [.. row.DropIDs], [.. row.DropWeights], row.GenerateForEeveryone, callbacks);
        }
    }

    private void HandOutEnergy()
    {
        if (energyDropNumber < 1)
        {
            return;
        }

        var game = GameManager.Instance;
        var choose = game.allPlayers.Exists(player => player.IsAlive && player.Attr.CheckChooseChip(energyDropNumber));
        absorbingEnergy = true;
        OVEvent.ViewLayerEvent.Invoke(new ShowEnergyOnRoomClean { energycount = energyDropNumber, choose = choose });
        LogicTimer.Get().Start(choose ? GameConfig.Instance.afterEnergyShowPanelDelayTime.AsFloat() : 0, _ =>
        {
            game.allPlayers.ForEach(player => player.Attr.Energy += energyDropNumber);
            energyDropNumber = 0;
            absorbingEnergy = false;
        });
    }
}
