using GameLogic;

namespace Brindlex;

public sealed class DUBossFinalBodyDisplay : ActingUnitDisplay
{
    protected override bool TurnsAtOnce => true;
}

/// <summary>One picture serves for both hands.</summary>
public sealed class DUBossFinalHandDisplay : ActingUnitDisplay
{
    protected override bool TurnsAtOnce => true;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        actionPlayer.FlipX = ((DUBossFinalHand)Entity).FlipX;
    }
}

public sealed class DUBossFinalShoulderDisplay : ActingUnitDisplay;

/// <summary>One of the kestrune's young.</summary>
public sealed class DUBossKestruneBabyDisplay : ActingUnitDisplay;
