namespace Brindlex.Table;

/// <summary>Base strength of a monster in an episode.</summary>
[Table(nameof(MonsterID), nameof(Chapter), nameof(Episode))]
public partial class MonsterAttr
{
    [NamesRecord("all_monster")] public int MonsterID { get; set; }
    public int Chapter { get; set; }
    public int Episode { get; set; }
    public int HP { get; set; }
    public int Damage { get; set; }
}
