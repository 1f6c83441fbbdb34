/*
 * Holds the two last states of a cube: destroyed, when it stays as rubble, and sinking, after
 * which the unit is removed. Both count as dead, clear the buffs, block new ones under one shared
 * key until they are left, and play an action and an effect. Only the sinking state also makes the
 * cube invincible.
 */
namespace GameLogic;

public class BossRunestoneKingCubeDeadStateData : MonsterStateData
{
    [ActionRef] public string actionData;
    public ShowFXData fxData;
}

public class BossRunestoneKingCubeDisappearStateData : MonsterStateData
{
    [ActionRef] public string actionData;
    public ShowFXData fxData;
}

/// <summary>A destroyed cube: its rubble stays until the king comes back.</summary>
public class BossRunestoneKingCubeDeadState : MonsterState<BossRunestoneKingCubeDeadStateData>
{
    internal const string key = "runestone_king_cube";

    /// <summary>All kinds of buffs.</summary>
    internal const int everyType = -1;

    public override ActorLiveState LiveStateType => ActorLiveState.Dead;

    public override void OnEnter()
    {
        base.OnEnter();

        // Thawed by its end it would stand up again.
        Owner.ResetCrowdControl(false, true);
        Owner.BuffContainer.ClearAllBuff(BuffClearLevel.Hard, everyType, true);
        Owner.cannotAttachBuff.SetValue(key, true);
        // Without a callback nothing here ends the state, so the rubble lies until the FSM changes
        // it.
        PlayOnce(ConfigData.actionData, null);
        GameManager.ShowFX(Owner.Position, Owner.Scene, ConfigData.fxData, Owner.FaceDir.ToVector());
    }

    public override void OnExit()
    {
        base.OnExit();
        Owner.cannotAttachBuff.SetValue(key, false);
    }
}

/// <summary>A cube, whole or broken, sinks into the ground and is gone.</summary>
public class BossRunestoneKingCubeDisappearState : MonsterState<BossRunestoneKingCubeDisappearStateData>
{
    private const string invincibleKey = "monster_dead";

    public override ActorLiveState LiveStateType => ActorLiveState.Dead;

    public override void OnEnter()
    {
        base.OnEnter();
        Owner.BuffContainer.ClearAllBuff(BuffClearLevel.Hard, BossRunestoneKingCubeDeadState.everyType, true);
        // Set here too, because the dead state lifts the same key in its OnExit when a broken cube
        // goes on to sink.
        Owner.cannotAttachBuff.SetValue(BossRunestoneKingCubeDeadState.key, true);
        Owner.invincible.SetValue(invincibleKey, true);
        // The unit is destroyed only when the action ends; done at once, it would cut the sinking
        // short.
        PlayOnce(ConfigData.actionData, _ => DungeonUnitManager.Destroy(Owner));
        GameManager.ShowFX(Owner.Position, Owner.Scene, ConfigData.fxData, Owner.FaceDir.ToVector());
    }

    public override void OnExit()
    {
        base.OnExit();
        Owner.cannotAttachBuff.SetValue(BossRunestoneKingCubeDeadState.key, false);
        Owner.invincible.SetValue(invincibleKey, false);
    }
}
