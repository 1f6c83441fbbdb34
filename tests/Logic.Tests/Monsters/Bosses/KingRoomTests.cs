/*
 * Starts the throne room of chapter 7, waits until its boss trigger is active and holds the laser
 * rows in the king's data against the walls that stand there.
 */
using System.Linq;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Monsters.Bosses;

public sealed class KingRoomTests : ChapterTest
{
    /// <summary>What begins in a wall ends there, though its lane was announced.</summary>
    [Fact]
    public void TheRunestoneKingsRowsBeginBeforeTheWallsOfHisRoom()
    {
        Start(7, room: "EmberwasteFL01_s01_Throne_Boss");
        Until(static () => BossTrigger.Current.CurrentState == BossTriggerState.Active);
        var rows = ((BossRunestoneKingFSMData)FSMDatabase.Instance.Get(121)).skills.Select(static skill => skill.state).OfType<BossRunestoneKingLaserAttackData>().SelectMany(static state => state.data).SelectMany(static row => row.items);
        Assert.All(rows, item =>
        {
            // A row that shoots along (1, 0) from (-4, 0) needs free ground at (-4, 0) and a wall
            // one unit behind, at (-5, 0).
            Assert.Null(WallAt(item.offset));
            Assert.NotNull(WallAt(item.offset - item.shootDir.normalized));
        });

        static LSCollider2D WallAt(LSVector2 place) => Room.PhysicsWorld.OverlapPoint(Room.WorldOffset + place, PhysicsLayers.GetMask("Wall"));
    }
}
