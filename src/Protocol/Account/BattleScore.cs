using System;

namespace purchase;

public partial class PlayerRequestBattleEndStats
{
    /// <summary>The run's score, from 0 to 100: how much of the chapter's rooms, rifts and bosses the player has seen off.</summary>
    public int CalScore()
    {
        return Share(maxRiftNum == 0 ? 90 : 80, roomExploredNumber, maxRoomNum) + Share(10, finishRiftNum, maxRiftNum) + Share(10, killBossNumber, maxBossNum);

        static int Share(float most, int done, int all) => done < 1 || all < 1 ? 0 : (int)(most * Math.Min(done, all) / all);
    }
}
