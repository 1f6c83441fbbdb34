namespace GameLogic;

/// <summary>Rubble that hides the way to a secret room.</summary>
public class ChunkPortal : Chunk
{
    /// <summary>The portal in the secret room.</summary>
    public P2PPortal TargetP2PPortal { get; set; }

    protected override void DoDamage(AttackInfo info)
    {
        if (TargetP2PPortal == null)
        {
            return;
        }

        if (DungeonUnitManager.CreateUnitByPath(BodyPosition, Scene, GameConfig.Instance.relicConfig.portalP2PPrefabPath) is P2PPortal portal)
        {
            portal.TargetP2PPortal = TargetP2PPortal;
            portal.showPlayerMiniMapIcon = true;
            portal.Fix(null);
            TargetP2PPortal.TargetP2PPortal = portal;
            if (TargetP2PPortal.Scene.inOutPortal is { } exit)
            {
                // Where one arrives need not be where one leaves.
                exit.TargetP2PPortal = portal;
            }

            Scene.chunkPortals.Add(portal);
            Scene.allResetableUnits.Add(portal);
        }

        var breaker = info.damage.Source as Player;
        Services.Statistics.Count(breaker, "stat_SecretFind", 1);
        if (breaker != null)
        {
            UnlockManager.Instance.OnFindSecretRoom(breaker);
        }

        CountBroken(breaker);
    }
}
