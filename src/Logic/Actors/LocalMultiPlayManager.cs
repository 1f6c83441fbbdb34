namespace GameLogic;

/// <summary>Players at one device share its picture, and nobody walks out of it. Reckoned from the players alone, so that a battle runs the same without a camera.</summary>
public static class LocalMultiPlayManager
{
    private static readonly FP smallestMovement = 0.0001f;

    /// <summary>What every window shows around the middle of the players, less a hero's width.</summary>
    private static readonly LSVector2 halfView = new(3.6f, 6.6f);

    /// <summary>The corners of the box around all players.</summary>
    public static (LSVector2 Min, LSVector2 Max) GetCorners()
    {
        var players = GameManager.Instance.allPlayers;
        var (min, max) = (players[0].Position, players[0].Position);
        foreach (var player in players)
        {
            min = new LSVector2(LSMath.Min(min.x, player.Position.x), LSMath.Min(min.y, player.Position.y));
            max = new LSVector2(LSMath.Max(max.x, player.Position.x), LSMath.Max(max.y, player.Position.y));
        }

        return (min, max);
    }

    /// <summary>Shortens a player's movement at the edge of the picture; along the edge and back it is free.</summary>
    public static void AdjustDeltaMovement(LSVector2 position, ref LSVector2 movement)
    {
        if (LSMath.Abs(movement.x) <= smallestMovement && LSMath.Abs(movement.y) <= smallestMovement)
        {
            return;
        }

        var (min, max) = GetCorners();
        var middle = (min + max) / 2;
        movement = new LSVector2(
            Shorten(position.x, movement.x, middle.x, halfView.x),
            Shorten(position.y, movement.y, middle.y, halfView.y));
    }

    /// <summary>Whoever is outside already is not pulled back, only kept from going farther.</summary>
    private static FP Shorten(FP position, FP movement, FP middle, FP half)
    {
        var allowed = LSMath.Clamp(position + movement, middle - half, middle + half) - position;
        return movement > FP.Zero ? LSMath.Clamp(allowed, FP.Zero, movement) : LSMath.Clamp(allowed, movement, FP.Zero);
    }
}
