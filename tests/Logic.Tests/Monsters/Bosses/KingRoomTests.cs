using System.Linq;
using GameLogic;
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
        var rows = ((BossRunestoneKingFSMData)FSMDatabase.Instance.Get(121)).skills.Select(static skill => skill.state).OfType<BossRunestoneKingLaserAttackData>().SelectMany(static state => state.data).SelectMany(static row => row.items);
        Assert.All(rows, item => Assert.Null(Room.PhysicsWorld.OverlapPoint(Room.WorldOffset + item.offset, PhysicsLayers.GetMask("Wall"))));
    }
}
