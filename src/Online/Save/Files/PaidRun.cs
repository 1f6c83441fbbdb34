using System;
using System.IO;
using Common;

namespace GameLogic;

/// <summary>The last run that was paid: where a full disk does not take the save any more, the run still waits in the old one.</summary>
public static class PaidRun
{
    private const string fileName = "paid";

    /// <summary>Its battle; 0 until there is one.</summary>
    public static ulong BattleID
    {
        get
        {
            try
            {
                if (SaveManager.StoragePlatform.ReadSync(fileName) is { Length: sizeof(ulong) } known)
                {
                    return BitConverter.ToUInt64(known);
                }

                // It gets its place while there is room.
                BattleID = 0;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                Log.Warning(e.Message);
            }

            return 0;
        }
        set => SaveManager.StoragePlatform.SaveInPlace(fileName, BitConverter.GetBytes(value));
    }
}
