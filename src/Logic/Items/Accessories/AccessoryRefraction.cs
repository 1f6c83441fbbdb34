namespace GameLogic;

public class AccessoryRefractionData : AccessoryData
{
    /// <summary>Share of the hits that it turns away.</summary>
    public FP probability = FP.Half;
}

/// <summary>Turns projectiles away before they hurt, and makes them the wearer's own.</summary>
public class AccessoryRefraction : Accessory<AccessoryRefractionData>
{
    private const int maxTurn = 90;

    public bool DoRefraction(Projectile projectile)
    {
        if (LSRandom.Range(0, 100) >= ConfigData.probability * 100)
        {
            return false;
        }

        if (projectile.CurrentMovement is PhysicsMove flight)
        {
            flight.Direction = MethodExtension.RotateDirection(flight.Direction, LSRandom.Range(-maxTurn, maxTurn));
        }

        projectile.ChangeSides(Owner);
        return true;
    }
}
