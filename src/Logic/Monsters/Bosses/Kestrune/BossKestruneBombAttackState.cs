/*
 * A boss attack that marks places in the room and puts bombs on them a little later. When the
 * action reaches its shooting moment, OnShoot draws one pattern by weight, keeps its free places
 * in bombPos and shows an effect on each. A timer then calls CreateEvilEnergyBomb, which reads the
 * stored places and path. OnExit stops that timer, so bombs still pending when the state ends are
 * not laid.
 */
namespace GameLogic;

public struct BossKestruneBombItem
{
    public int weight;
    public string evilEnergyBombPath;

    /// <summary>From the middle of the room.</summary>
    public LSVector2[] pos;
}

public class BossKestruneBombAttackStateData : MonsterStateData
{
    public bool faceToTarget = true;
    [ActionRef] public string actionData;

    /// <summary>Seconds from the marks to the bombs.</summary>
    public FP bombSpawnFXDataAhead;

    public ShowFXData bombSpawnFXData;

    /// <summary>One of them is laid each time.</summary>
    public BossKestruneBombItem[] bombItems;
}

/// <summary>Lays a pattern of bombs of dark energy wherever none stands yet.</summary>
public class BossKestruneBombAttackState : MonsterState<BossKestruneBombAttackStateData>
{
    private readonly List<LSVector2> bombPos = [];
    private TimerTask createBombTask;
    private string bombPath;
    private int[] bombWeight;

    public override void OnLoad()
    {
        base.OnLoad();
        // Weights keep the order of bombItems, because the index drawn from them is used to pick
        // the item. A missing array becomes an empty one.
        bombWeight = Array.ConvertAll(ConfigData.bombItems ?? [], static item => item.weight);
    }

    public override void OnEnter()
    {
        base.OnEnter();
        Owner.PlayAction(ConfigData.actionData.ToFinalAction(), false, OnShoot, Finish);
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        if (ConfigData.faceToTarget)
        {
            FaceTarget();
        }
    }

    public override void OnExit()
    {
        base.OnExit();
        createBombTask?.Stop();
        createBombTask = null;
    }

    public override bool CanInterruptByCommand() => true;

    private void OnShoot(FinalActionData action)
    {
        bombPos.Clear();
        var chosen = LSRandom.RandomByWeight(bombWeight);
        // A negative index means that no pattern was drawn. Nothing is marked and no timer starts,
        // but the action still plays on to Finish.
        if (chosen < 0)
        {
            return;
        }

        var item = ConfigData.bombItems[chosen];
        bombPath = item.evilEnergyBombPath;
        foreach (var offset in item.pos ?? [])
        {
            var place = Owner.Scene.WorldOffset + offset;
            // Only a bomb at exactly the same position blocks a place; one slightly beside it does
            // not. The test is made when marking and is not repeated when the bombs are created.
            if (!Owner.Scene.allEnergyBombs.Exists(bomb => bomb.Position == place))
            {
                bombPos.Add(place);
                GameManager.ShowFX(place, Owner.Scene, ConfigData.bombSpawnFXData, LSVector2.zero);
            }
        }

        // The delay has to fit into what is left of the action after this moment, or leaving the
        // state cancels the bombs although their marks were shown.
        createBombTask = LogicTimer.Get().Start(ConfigData.bombSpawnFXDataAhead.AsFloat(), _ => CreateEvilEnergyBomb());
    }

    private void CreateEvilEnergyBomb()
    {
        foreach (var place in bombPos)
        {
            if (DungeonUnitManager.CreateUnitByPath(place, Owner.Scene, bombPath) is EvilEnergyBomb bomb)
            {
                bomb.destroyOnBomb = true;
            }
        }
    }
}
