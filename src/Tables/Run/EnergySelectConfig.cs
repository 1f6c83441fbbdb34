namespace Brindlex.Table;

/// <summary>Energy that fills an energy level; the highest level here is the highest there is.</summary>
[Table("6C918C91987816D6EC9AB21B4C4AD190")]
public partial class EnergySelectConfig
{
    public int Level { get; set; }
    public int MaxEnergy { get; set; }
}

[Table("4B5912F2F46A369429F75CFF9A010BBF")]
public partial class EnergyCleanRoomDrop
{
    public int ID { get; set; }
    public int Level { get; set; }
    public Difficulty Difficulty { get; set; }
    public int PlayerNumber { get; set; }
    public int DropNumMin { get; set; }
    public int DropNumMax { get; set; }
}
