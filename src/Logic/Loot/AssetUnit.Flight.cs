using CustomEvents;

namespace GameLogic;

/// <summary>Coins, hearts and materials of a cleared room come to the players. Materials are seen flying; the others are hidden, and the view lets coins fly.</summary>
public partial class AssetUnit
{
    private Player chaseTarget;
    private FP chaseTime;
    private LSVector2 flyStartBodyPosition;

    /// <summary>The room is left behind: what would come to a player has come.</summary>
    public void ArriveAtOnce()
    {
        if (!MarkDestroy && Scene.CurrentState == DungeonRoomState.Cleaned && Data.data is DirectUseItemData { canBePlayerSuck: true })
        {
            (chaseTarget ?? FindTaker())?.TakeAtTouch(this);
        }
    }

    private void FlyToPlayer(DirectUseItemData item, FP deltaTime)
    {
        var isMaterial = item.OutGameItemID > 0;
        if (chaseTarget == null)
        {
            chaseTarget = FindTaker();
            if (chaseTarget != null && !isMaterial)
            {
                OVEvent.ViewLayerEvent.Invoke(new FlyCoinFromGroundEvent { position = Position, player = chaseTarget });
                InvokeEvent(new UnitHide { hide = true });
                TriggerCollider.Body.Enabled = false;
            }

            flyStartBodyPosition = BodyPosition;
            chaseTime = FP.Zero;
            return;
        }

        var duration = GameConfig.Instance.suckCoinDuration;
        if (isMaterial)
        {
            Position = flyStartBodyPosition + (chaseTarget.BodyPosition - flyStartBodyPosition) * (chaseTime / duration);
        }

        chaseTime += deltaTime;
        if (chaseTime > duration)
        {
            TriggerCollider.Body.Enabled = true;
            Position = chaseTarget.BodyPosition;
            if (chaseTarget.Scene != Scene)
            {
                // He has gone on meanwhile, and nothing in this room can touch him any more.
                chaseTarget.TakeAtTouch(this);
            }
        }
    }

    /// <summary>Its owner, or the nearest player; of several the first.</summary>
    private Player FindTaker()
    {
        var players = GameManager.Instance.allPlayers;
        if (OwnerIndex >= 0)
        {
            return OwnerIndex < players.Count ? players[OwnerIndex] : null;
        }

        Player nearest = null;
        foreach (var player in GameManager.Instance.Company)
        {
            if (nearest == null || Distance(player) < Distance(nearest))
            {
                nearest = player;
            }
        }

        return nearest;

        FP Distance(Player player) => LSVector2.Distance(player.BodyPosition, BodyPosition);
    }
}
