using System;
using System.Collections.Generic;

namespace Brindlex;

/// <summary>The online battle that the player is in. Kept in a file, so that he finds back after a restart.</summary>
public sealed class ReconnectData
{
    public BattleInfo battleInfo = new();
    public uint camp;
    public uint playerIndex;
    public bool isOnlinePlaying;
    public DateTime lastGameTime;
    public string gameVersion = "";
    public int playCount;

    /// <summary>What each player brought into the battle, as text.</summary>
    public List<string> contentStartBattleDatas = [];
}
