using GameLogic;

namespace DungeonCook;

/// <summary>Follows the players along the route, and draws behind which door each of the next rooms lies.</summary>
public class EnterRoomProcedure(ProcedureData data) : Procedure(data)
{
    public void StartProcedure()
    {
        data.ClearRoomData();
        EnterRoom(data.MakeStartRoom());
    }

    public void EnterRoom(RoomSimpleData room)
    {
        data.currConnectedRoomDatas = data.allRoomData[data.currDepth].nextList;
        data.currDepth++;
        data.prevRoomData = data.currRoomData;
        data.currRoomData = room;

        List<Direction> directions = [Direction.Down, Direction.Left, Direction.Right, Direction.Up];
        directions.Remove(RoomFlowCommon.RevertDirection(room.connectFrom));
        if (data.currDepth + 1 == data.sceneFlowData.maxDepth)
        {
            // The boss is never entered from above.
            directions.Remove(Direction.Up);
        }

        for (var i = data.currConnectedRoomDatas.Count - 1; i >= 0; i--)
        {
            var index = Rnd.Next(0, directions.Count);
            data.currConnectedRoomDatas[i].connectFrom = directions[index];
            directions.RemoveAt(index);
        }
    }
}
