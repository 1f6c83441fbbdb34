namespace GameLogic;

/// <summary>A weapon at a checkpoint.</summary>
public partial struct WeaponSaveData
{
    public int id;
    public int level;
}
