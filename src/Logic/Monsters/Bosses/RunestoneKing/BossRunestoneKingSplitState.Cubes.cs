namespace GameLogic;

// The cubes: they come with souls that fly from him, some of them may explode, and they sink away in the end.
public partial class BossRunestoneKingSplitState
{
    /// <summary>Cubes that explode are at least so far from each other.</summary>
    private static readonly FP blastDistance = 4;

    private readonly List<LSVector2> cubePos = [];
    private List<Monster> cubeList = [];

    /// <summary>In how many groups the cubes come and go.</summary>
    private int groups;

    /// <summary>Nothing of him stays behind when he dies.</summary>
    public void SinkAll() => cubeList.FindAll(static cube => !cube.MarkDestroy).ForEach(Sink);

    private void CreateCube()
    {
        var data = MonsterDatabase.Instance.Get(ConfigData.cubeId);
        var free = new List<LSVector2>(cubePos);
        var cubes = cubeList;
        groups = LSMath.WholeUp(cubePos.Count / ConfigData.flySoulNumberEveryTime);
        LogicTimer.Get().Start(0, ConfigData.flySoulInterval.AsFloat(), groups, _ =>
        {
            if (Owner.IsDead || Owner.InFreeze || cubes != cubeList)
            {
                return;
            }

            var group = TakeGroup(free);
            foreach (var cell in group)
            {
                GameManager.ShowFlyingSoulByPosition(cell, Owner.BodyPosition, ConfigData.flySoulType, ConfigData.flySoulTime.AsFloat());
            }

            LogicTimer.Get().Start(ConfigData.flySoulTime.AsFloat(), _ => StandUp(group, data, cubes));
        });
    }

    /// <param name="cubes">Those of the same split; none join them once it has ended.</param>
    private void StandUp(List<LSVector2> cells, MonsterData data, List<Monster> cubes)
    {
        if (Owner.IsDead || cubes != cubeList)
        {
            return;
        }

        foreach (var cell in cells)
        {
            cubeList.Add(DungeonUnitManager.CreateMonsterByData(cell, Owner.Scene, data));
        }
    }

    private void SinkInGroups()
    {
        var standing = new List<Monster>(cubeList);
        LogicTimer.Get().Start(0, ConfigData.disappearInterval.AsFloat(), groups, _ => TakeGroup(standing).ForEach(Sink));
    }

    private static void Sink(Monster cube) => (cube.FSM as BossRunestoneKingCubeFSM)?.ChangeToDisappear();

    /// <summary>The nearest one to his target explodes, and others far enough from each other.</summary>
    private void OutOfControlExplode()
    {
        var pool = new List<Monster>(cubeList);
        if (pool.Count == 0)
        {
            return;
        }

        var number = LSMath.Clamp(GameManager.Instance.Company.Count + 2, 3, 5);
        var first = Owner.AimTarget is { } target ? Nearest(pool, target.Position) : pool[0];
        pool.Remove(first);
        var chosen = new List<Monster> { first };
        while (chosen.Count < number)
        {
            var cube = pool.GetRandom();
            pool.Remove(cube);
            if (pool.Count == 0)
            {
                break;
            }

            if (!chosen.Exists(other => LSVector2.Distance(other.Position, cube.Position) < blastDistance))
            {
                chosen.Add(cube);
            }
        }

        chosen.ForEach(static cube => (cube.FSM as BossRunestoneKingCubeFSM)?.Explode());
    }

    private static Monster Nearest(List<Monster> cubes, LSVector2 to)
    {
        var best = cubes[0];
        foreach (var cube in cubes)
        {
            best = LSVector2.Distance(cube.Position, to) < LSVector2.Distance(best.Position, to) ? cube : best;
        }

        return best;
    }

    private List<T> TakeGroup<T>(List<T> from)
    {
        var group = new List<T>();
        for (var i = 0; i < ConfigData.flySoulNumberEveryTime && from.Count > 0; i++)
        {
            var item = from.GetRandom();
            from.Remove(item);
            group.Add(item);
        }

        return group;
    }
}
