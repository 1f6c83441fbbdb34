namespace GameLogic;

public class DUBuffLineData : DynamicUnitData;

/// <summary>A line between two units that share something; only for the eye.</summary>
public class DUBuffLine : DynamicUnit<DUBuffLineData>
{
    public DungeonUnit StartUnit { get; private set; }

    public DungeonUnit TargetUnit { get; private set; }

    public override bool DisplayInAllRoom => true;

    public void SetUnit(DungeonUnit startUnit, DungeonUnit targetUnit)
    {
        StartUnit = startUnit;
        TargetUnit = targetUnit;
    }
}
