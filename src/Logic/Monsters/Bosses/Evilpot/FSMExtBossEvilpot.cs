/*
 * Times how long each player stands still and summons a monster near whoever reaches stayDelay.
 * Start fills allTarget with the players and their positions; Update compares these with the
 * present ones, adds to or clears stayTime, and calls SummonAt when the time is full. The clocks
 * are separate, so one player's movement does not help another.
 */
namespace GameLogic;

public class FSMExtBossEvilpotData : StateMachineExtensionData
{
    /// <summary>Seconds that one may stand still.</summary>
    public FP stayDelay = 2;

    /// <summary>Units a second; who is slower stands still.</summary>
    public FP checkSpeedBelow = 1;

    [Ref(typeof(MonsterDatabase))] public int spawnMonster;
    [Ref(typeof(EffectDatabase))] public int spawnMonsterFX;

    /// <summary>Seconds that it lives; 0 for no limit.</summary>
    public FP monsterExistTime;

    public FP spawnRange = 1;
}

/// <summary>A monster comes to whoever stands still.</summary>
public class FSMExtBossEvilpot : StateMachineExtension<FSMExtBossEvilpotData>
{
    private TargetData[] allTarget;

    private Monster Monster => (Monster)Owner.Owner;

    public override void Start()
    {
        base.Start();
        allTarget = [.. GameManager.Instance.allPlayers.ConvertAll(static player => new TargetData { target = player, lastPos = player.Position })];
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        // Clocks and last positions stay as they are meanwhile. The first check afterwards
        // measures from the old position, so whoever has moved away starts again from zero.
        if (Monster.IsDead || Monster.InFreeze)
        {
            return;
        }

        // TargetData is a struct: without ref the new times would be written to a copy and lost.
        foreach (ref var watched in allTarget.AsSpan())
        {
            var player = watched.target;
            // The speed limit becomes a distance for this update: at 1 unit a second and a step of
            // 0.02 seconds, less than 0.02 units counts as standing. A player who cannot be
            // watched loses the time gathered so far.
            var stands = CanWatch(player) && LSVector2.Distance(watched.lastPos, player.Position) < deltaTime * Data.checkSpeedBelow;
            watched.stayTime = stands ? watched.stayTime + deltaTime : FP.Zero;
            watched.lastPos = player.Position;
            if (watched.stayTime >= Data.stayDelay)
            {
                watched.stayTime = FP.Zero;
                SummonAt(player);
            }
        }
    }

    private bool CanWatch(Player player) =>
        !Monster.IsInSpawnState && !player.IsGhost && player.Scene == Monster.Scene && player.FSM.CurrentState is not (PlayerHurtState or PlayerKnockDownState);

    private void SummonAt(Player player)
    {
        // The range is doubled into a side length: 1 gives a square of 2 by 2. If it holds no
        // passable cell, the monster comes at the player's body.
        var reach = LSVector2.one * (Data.spawnRange * 2);
        var cells = player.Scene.GetGridsInRectBySize(player.BodyPosition, reach, GroundMaterialDatabase.Instance.AllPassMask);
        var place = cells.Count > 0 ? cells.GetRandom() : player.BodyPosition;
        Monster.SummonMinionByData(place, Data.spawnMonster, Data.monsterExistTime, MinionType.Summon, Data.spawnMonsterFX);
    }

    private struct TargetData
    {
        public Player target;

        /// <summary>Seconds that it has stood still.</summary>
        public FP stayTime;

        public LSVector2 lastPos;
    }
}
