using System.Linq;
using System.IO;

namespace GameLogic;

/// <summary>For designers: what many layouts of a floor come to, a line each, in columns parted by tabs.</summary>
public partial class RoomFlow
{
    private const int longestRoom = 4;

    /// <summary>Lays the floor out once for each seed and writes how it went.</summary>
    /// <param name="isFullest">With as many special rooms as the floor can ever want.</param>
    /// <returns>How many layouts keep all bounds.</returns>
    public int WriteStatistics(TextWriter file, int firstSeed, int seeds, bool isFullest)
    {
        file.WriteLine(string.Join('\t', ["seed", "succeed", "describe", .. GetBaseNames().Select(static name => name[ScenePrefix.Length..]),
            "total_rooms", .. Enumerable.Range(1, longestRoom).Select(static length => $"s{length}类型房间总数"), "面积和"]));
        var successes = 0;
        for (var seed = firstSeed; seed < firstSeed + seeds; seed++)
        {
            ResetSeed();
            DoGenerateMap(seed, isFullest);
            successes += GetGenerateResult() == GenerateResult.Success ? 1 : 0;
            var rooms = GetAllRooms();
            file.WriteLine(string.Join('\t', [$"{ChosenSeed}", $"{GetGenerateResult()}", lastGenerateDescribe,
                .. GetBaseNames().Select(name => $"{rooms.Count(room => room.baseName == name)}"), $"{rooms.Count}",
                .. Enumerable.Range(1, longestRoom).Select(length => $"{rooms.Count(room => room.roomLength == length)}"), $"{rooms.Sum(static room => room.roomLength)}"]));
        }

        return successes;
    }

    private IEnumerable<string> GetBaseNames() => stableTileDict.Values.Concat(switchTileDict.Values).Select(static tile => tile.baseName).Distinct();
}
