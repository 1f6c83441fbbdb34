namespace GameLogic;

// Records whose kinds are not built yet. Whoever builds a kind moves its record out into the folder of that kind.

public partial class MonsterGroupData : IDatabaseItem
{
    public int DataId { get; set; }
}
