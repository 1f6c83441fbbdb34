namespace GameLogic;

/// <summary>Template of a hero.</summary>
[DataFor(typeof(Player))]
public partial class PrefabDataPlayer : PrefabDataActor
{
    public int heroIndex;
}
