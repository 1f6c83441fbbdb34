/*
 * Removes buffs from the aimed player or from the living players of the scene at the strike of one
 * action. OnEnter starts the action, OnUpdate may keep the monster turned to its target meanwhile,
 * and OnShoot sends the chosen players to Clear, which applies the level and kind limits of the
 * record.
 */
namespace GameLogic;

public class MonsterClearPlayerBuffStateData : MonsterStateData
{
    public enum Target
    {
        AimTarget = 0,
        ScenePlayers = 1,
    }

    /// <summary>Buffs that hold faster than this stay.</summary>
    public BuffClearLevel clearLevel;

    public Target target;

    /// <summary>One bit for each kind; -1 for all.</summary>
    public int buffTypeMask = -1;

    public bool faceToTarget = true;
    [ActionRef] public string actionData;
}

/// <summary>Strips players of their buffs.</summary>
public class MonsterClearPlayerBuffState : MonsterState<MonsterClearPlayerBuffStateData>
{
    /// <summary>
    /// Only the AimTarget choice needs a target; ScenePlayers may start without one.
    /// </summary>
    public override bool CanEnter(bool forceRestart) =>
        (ConfigData.target != MonsterClearPlayerBuffStateData.Target.AimTarget || Owner.AimTarget != null) && base.CanEnter(forceRestart);

    public override void OnEnter()
    {
        base.OnEnter();
        Owner.PlayAction(ConfigData.actionData.ToFinalAction(), false, OnShoot, Finish);
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        if (ConfigData.faceToTarget)
        {
            FaceTarget();
        }
    }

    private Action<FinalActionData> OnShoot => field ??= _ =>
    {
        if (ConfigData.target == MonsterClearPlayerBuffStateData.Target.ScenePlayers)
        {
            Owner.Scene.players.ForEach(Clear);
        }
        else if (Owner.AimTarget is Player player)
        {
            // The target is read again at the strike; if it is gone or is no player, nothing is
            // cleared.
            Clear(player);
        }
    };

    private void Clear(Player player)
    {
        if (player.IsAlive)
        {
            player.BuffContainer.ClearAllBuff(ConfigData.clearLevel, ConfigData.buffTypeMask, true);
        }
    }
}
