using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>The vessel in which the last king sits stands before him.</summary>
public sealed class DUBossFinalBodyDisplay : ActingUnitDisplay
{
    public override Rect? HidesHeroes => BehindKing;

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

/// <summary>The witch's snowball: it grows to twice a hero's height.</summary>
public sealed class DURollSnowBallDisplay : DynamicUnitDisplay
{
    private const float Radius = 0.45f;

    public override Rect? HidesHeroes
    {
        get
        {
            var radius = Radius * Entity.Scale.AsFloat();
            return Area(radius, radius, radius);
        }
    }
}
