namespace Brindlex.Table;

/// <summary>Energy that fills an energy level; the highest level here is the highest there is.</summary>
[Table(nameof(Level))]
public partial class EnergySelectConfig
{
    public int Level { get; set; }
    public int MaxEnergy { get; set; }
}

[Table(nameof(ID))]
public partial class EnergyCleanRoomDrop
{
    public int ID { get; set; }
    public int Level { get; set; }
    public Difficulty Difficulty { get; set; }
    public int PlayerNumber { get; set; }
    public int DropNumMin { get; set; }
    public int DropNumMax { get; set; }
}
