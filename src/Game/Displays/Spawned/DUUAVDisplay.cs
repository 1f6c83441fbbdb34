namespace Brindlex;

/// <summary>A drone beside its owner, wherever that goes.</summary>
public sealed class DUUAVDisplay : DungeonUnitDisplay
{
    public override bool DisplayInAllRoom => true;
}
