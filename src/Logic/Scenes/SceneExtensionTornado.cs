/*
 * Runs one set of tornadoes for the whole room, however many players are in it. The first DoEffect
 * picks the numbers for the room's length, queues Begin for the first batch and starts a timer
 * whose Refill adds more. UndoEffect stops the timer and destroys what is left. IsEffect guards
 * both, so repeated calls for further players change nothing.
 */
namespace GameLogic;

/// <summary>How many tornadoes a room of one length has, and how long they last.</summary>
public struct TornadoConfig
{
    public int minNum;

    /// <summary>Below this, another one comes at every interval.</summary>
    public int maxNum;

    public FP durationMin;
    public FP durationMax;
    public FP interval;
}

public class SceneExtensionTornadoData : SceneExtensionData
{
    [Ref(typeof(ProjectileDatabase))] public int tornadoID;
    public TornadoConfig oneRoom;
    public TornadoConfig twoRoom;
    public TornadoConfig threeRoom;
    public TornadoConfig fourRoom;
}

/// <summary>Tornadoes wander through the room and hurt everybody, until it is clear or empty.</summary>
public class SceneExtensionTornado : SceneExtension<SceneExtensionTornadoData>
{
    private readonly List<Projectile> tornados = [];
    private TornadoConfig config;
    private TimerTask task;

    public override void OnPlayerEnter(Player p)
    {
        if (Scene.CanShowSceneExtension)
        {
            DoEffect(p);
        }
    }

    public override void OnPlayerExit(Player p)
    {
        // The tornadoes belong to the room, so they stay while anybody is left. The leaving player
        // must be off Scene.players by now, or the last exit would not end them.
        if (Scene.players.Count == 0)
        {
            UndoEffect(p);
        }
    }

    public override void OnSceneCleand(Player p) => UndoEffect(p);

    public override void OnRiftActive(Player p) => DoEffect(p);

    public override void DoEffect(Player p)
    {
        if (!IsEffect)
        {
            IsEffect = true;
            // The length is read from the room's name, and the first match wins: a name with "s03"
            // in it takes threeRoom, one with none of the three marks takes oneRoom.
            config = Scene.name.Contains("s02") ? Data.twoRoom
                : Scene.name.Contains("s03") ? Data.threeRoom
                : Scene.name.Contains("s04") ? Data.fourRoom
                : Data.oneRoom;

            // Who opens the room stands in its doorway yet; before the next frame he is taken inside.
            Scene.RunLater(FP.Zero, Begin);

            // Without a positive interval no timer runs, and the first batch is all there is.
            if (config.interval > FP.Zero)
            {
                var interval = config.interval.AsFloat();
                task = LogicTimer.Get().Start(interval, interval, _ => Refill());
            }
        }

        Meet(p);
    }

    public override void UndoEffect(Player p)
    {
        if (!IsEffect)
        {
            return;
        }

        IsEffect = false;
        task?.Stop();
        task = null;
        tornados.ForEach(DungeonUnitManager.Destroy);
        tornados.Clear();
    }

    private void Begin()
    {
        // Begin runs delayed, so the effect may have been undone meanwhile; IsEffect is then false
        // and nothing is made.
        for (var i = 0; IsEffect && i < config.minNum; i++)
        {
            GenerateTornado();
        }
    }

    private void Refill()
    {
        // Ended tornadoes must go before the count. With maxNum 3 and three listed, one of them
        // marked, two remain and one is added; never more than one per call.
        tornados.RemoveAll(tornado => tornado.MarkDestroy);
        if (tornados.Count < config.maxNum)
        {
            GenerateTornado();
        }
    }

    private void GenerateTornado()
    {
        if (ProjectileDatabase.Instance.Get(Data.tornadoID) is not { } data)
        {
            return;
        }

        var duration = LSRandom.Range(config.durationMin, config.durationMax);
        var angle = LSRandom.Range(0, 360) * LSMath.Deg2Rad;
        // Sine gives x and cosine y, so 0 degrees points along +y and 90 along +x.
        var direction = new LSVector2(LSMath.Sin(angle), LSMath.Cos(angle));
        var position = Scene.GetAllGrids(GroundMaterialDatabase.Instance.GroundMask).FindAll(Scene.IsClearOfPlayers).GetRandom();
        var tornado = data.CreateProjectileByDir(position, Scene, default, default, GroupIdentity.Normal | GroupIdentity.Monster, direction);
        tornado.UpdateLifeTime(duration);
        tornados.Add(tornado);
    }
}
