namespace Brindlex.Table;

/// <summary>Drop lists of the three weapons offered at the start of a run.</summary>
[Table(nameof(Chapter), nameof(PlayerNum))]
public partial class ChapterConfig
{
    public int Chapter { get; set; }
    public int PlayerNum { get; set; }
    [NamesRecord("all_asset_drop_list")] public int StartWeaponDroplistID1 { get; set; }
    [NamesRecord("all_asset_drop_list")] public int StartWeaponDroplistID2 { get; set; }
    [NamesRecord("all_asset_drop_list")] public int StartWeaponDroplistID3 { get; set; }
}
