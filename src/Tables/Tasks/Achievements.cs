/*
 * Lists achievements by ID; Name and Desc do not end in "Key", so TableReferences skips them as
 * texts.
 */
namespace Brindlex.Table;

[Table(nameof(ID))]
public partial class Achievements
{
    public int ID { get; set; }
    public string Name { get; set; }
    public string Desc { get; set; }
    public int Hidden { get; set; }
    public string Image { get; set; }
    public string STEAM_ID { get; set; }
    public string PS4_ID { get; set; }
    public string XBOX_ID { get; set; }
}
