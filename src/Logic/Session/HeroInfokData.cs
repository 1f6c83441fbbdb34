using purchase;

namespace GameLogic;

/// <summary>How far a player has brought its hero.</summary>
public class HeroInfokData
{
    public Dictionary<int, int> talentLevel;
    public Dictionary<HeroInfoModSlotKey, ModValue> heroMods;
    public Dictionary<int, VoidArtifactValue> voidArtifact;
    public int heroLevel;
    public int superLevel;
    public BattleFixedReward fixedReward;
}
