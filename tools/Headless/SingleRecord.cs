using System.IO;
using GameLogic;

namespace Gravenmoor.Headless;

/// <summary>Records the battle into one named file.</summary>
/// <param name="trace">Nothing for one beside it.</param>
internal sealed class SingleRecord(string file, string trace) : IReplayFiles
{
    public string TracePath => trace ?? file + ".bin";

    public Stream Create(GameManager.GameMode gameMode, int floor)
    {
        return CommandLineAnswer.Open(() =>
        {
            // Those of another battle that had the name before.
            for (var i = 1; File.Exists(CheckPointOf(file, i)); i++)
            {
                File.Delete(CheckPointOf(file, i));
            }

            // Each frame at once, as in the game.
            return File.Create(file, 1);
        });
    }

    public void KeepCheckPoint(int floor, byte[] checkPoint) => File.WriteAllBytes(CheckPointOf(file, floor), checkPoint);

    /// <summary>Where the state lies in which a floor was left.</summary>
    public static string CheckPointOf(string record, int floor) => $"{Path.ChangeExtension(record, null)}_s{floor}";
}
