/*
 * Checks what RoomFlowCommon reads from a scene's name: the floor, the length and the kind of
 * room.
 */
using GameLogic;
using Xunit;

namespace Logic.Tests.Rooms;

public sealed class RoomNameTests
{
    /// <summary>
    /// "FL12_s01" gives floor 12 and length 1. A name without such digits gives 0 for both, and an
    /// ending that is no known kind, such as "Old_Stock", counts as Challenge.
    /// </summary>
    [Theory]
    [InlineData("Build_CaveFL01_s02_Crossing_Challenge", 1, 2, ESpawnerDataType.Challenge)]
    [InlineData("Build_CaveFL12_s01_Deep_Boss|2", 12, 1, ESpawnerDataType.Boss)]
    [InlineData("Build_CaveFL02_s03_Vault_portalchest", 2, 3, ESpawnerDataType.PortalChest)]
    [InlineData("Build_CaveFL02_s01_Way_Portal", 2, 1, ESpawnerDataType.Portal)]
    [InlineData("Build_CaveFL02_s01_Gate_Starter", 2, 1, ESpawnerDataType.Starter)]
    [InlineData("Build_CaveFL02_s01_Arms_WeaponStock", 2, 1, ESpawnerDataType.WeaponStock)]
    [InlineData("Build_CaveFL02_s01_Old_Stock", 2, 1, ESpawnerDataType.Challenge)]
    [InlineData("Build_RandomScene", 0, 0, ESpawnerDataType.Challenge)]
    [InlineData("Build_Cave_s", 0, 0, ESpawnerDataType.Challenge)]
    public void ANameTellsFloorLengthAndKind(string key, int floor, int length, ESpawnerDataType kind)
    {
        Assert.Equal(floor, RoomFlowCommon.GetFloorBySceneName(key));
        Assert.Equal(length, RoomFlowCommon.GetRoomLength(key));
        // The kind is read from the original name, so "Deep_Boss|2" still ends in Boss.
        Assert.Equal(kind, RoomFlowCommon.GetSpawnerDataType(RoomFlowCommon.GetSceneOrginName(key)));
    }
}
