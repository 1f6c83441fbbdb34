using CustomEvents;

namespace GameLogic;

public class BuffGhostGetMoreHpData : SimpleBuffData
{
    public int revoverHp;
}

/// <summary>The owner's death gives hit points to the ghosts in its room.</summary>
public class BuffGhostGetMoreHp : SimpleBuff<BuffGhostGetMoreHpData>
{
    /// <summary>The view knows how long souls fly.</summary>
    private const float defaultFlyTime = -1;

    public override void OnStart()
    {
        base.OnStart();
        Owner.onEnterDeadState += OnOwnerDead;
    }

    public override void OnRemove()
    {
        Owner.onEnterDeadState -= OnOwnerDead;
        base.OnRemove();
    }

    private void OnOwnerDead(Actor owner)
    {
        foreach (var ghost in owner.Scene.AllGhostPlayers)
        {
            ghost.ChangeHPAndGoToAlive(ConfigData.revoverHp, false, true, true);
            GameManager.ShowFlyingSoul(ghost.UnitId, owner.BodyPosition, FlyingSoulType.GhostSoul, defaultFlyTime);
        }
    }
}
