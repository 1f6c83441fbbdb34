using Brindlex.Table;

namespace pto;

[Message]
public partial class CMove : FrameSycCommand
{
    /// <summary>Move direction in whole degrees; a direction of 0 is sent as 360.</summary>
    public int moveDegree { get; set; }

    /// <summary>Stick deflection × 100 (the receiver divides by 100).</summary>
    public int moveScale { get; set; }
}

[Message]
public partial class CHoldFire1 : FrameSycCommand
{
    /// <summary>Primary fire held.</summary>
    public bool hold { get; set; }
}

[Message]
public partial class CRoll : FrameSycCommand
{
    /// <summary>Roll direction in whole degrees; 0 is sent as 360.</summary>
    public int dir { get; set; }
}

[Message]
public partial class CAimDir : FrameSycCommand
{
    /// <summary>Aim direction in whole degrees.</summary>
    public int aimDegree { get; set; }

    /// <summary>The place that is aimed at, in thousandths; 0 for a direction alone. Negative numbers are cast: as they are, each would take ten bytes.</summary>
    public uint x { get; set; }

    /// <summary>The same upward.</summary>
    public uint y { get; set; }
}

[Message]
public partial class CButton : FrameSycCommand
{
    /// <summary>Which button.</summary>
    public ButtonCommandType type { get; set; }

    /// <summary>Pressed (true) or released.</summary>
    public bool down { get; set; }

    /// <summary>What the player was shown to be at when he pressed Interact or Sell; 0 for nothing.</summary>
    public int unitID { get; set; }
}

[Message]
public partial class CSkill : FrameSycCommand
{
    public int skillID { get; set; }
}
