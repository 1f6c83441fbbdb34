using GameLogic;

namespace Brindlex;

/// <summary>A drone that holds a place; it turns to whom it shoots at.</summary>
public sealed class DUBastionUAVDisplay : ActingUnitDisplay
{
    protected override bool TurnsAtOnce => true;

    protected override FaceDirection ActionFace => FaceDirection.Down;
}

/// <summary>A drone with a ring of beams.</summary>
public sealed class DULaserUAVDisplay : ActingUnitDisplay
{
    protected override FaceDirection ActionFace => FaceDirection.Down;
}
