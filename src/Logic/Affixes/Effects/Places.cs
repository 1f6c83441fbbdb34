namespace GameLogic;

// Where the player is, and what stands around it.

public class EffectTeleportToFirstRoomData : AffixEffectWithCDData;

/// <summary>
/// Back to where the floor began: the player, or without servers everybody. Out of a fight, and where the first room has
/// closed behind him, it leads only to where he came into his room.
/// </summary>
public class EffectTeleportToFirstRoom : AffixEffectWithCD<EffectTeleportToFirstRoomData>
{
    protected override void DoOnceEffect(AffixConditionContext context)
    {
        foreach (var player in GameManager.Instance.IsOnlineMultiPlayer ? [Owner] : GameManager.Instance.allPlayers)
        {
            player.Teleport(WayBack(player));
        }
    }

    private static LSVector2 WayBack(Player player)
    {
        var fights = player.Scene.CurrentState is DungeonRoomState.Active or DungeonRoomState.Raid;
        var isClosed = SceneManager.Instance.FindOpenScene(LSVector2.zero) is not { } first || (GameManager.Instance.RoomFlow is RoomFlowRoute && first != player.Scene);
        return fights || isClosed ? player.CameInAt : LSVector2.zero;
    }
}

public class EffectDashData : AffixEffectWithCDData;

/// <summary>A push the way the player faces. Special attacks, rescues and portals go on: he would lose them by it.</summary>
public class EffectDash : AffixEffectWithCD<EffectDashData>
{
    private bool IsFree => Owner.FSM.CurrentState is PlayerRestingState or PlayerWeaponAttackState { ConfigData.isSpecialAttack: false };

    protected override void DoOnceEffect(AffixConditionContext context)
    {
        if (IsFree)
        {
            Owner.FSM.ChangeStateTo(Owner.FSM.Data.dash);
        }
    }
}

public class EffectDisableTrapsData : AffixEffectWithCDData;

/// <summary>The traps of the room rest.</summary>
public class EffectDisableTraps : AffixEffectWithCD<EffectDisableTrapsData>
{
    protected override void DoOnceEffect(AffixConditionContext context) => Owner.Scene.CloseTrapsByPlayer();
}

public class EffectShowFXData : AffixEffectWithCDData
{
    /// <summary>They go along with the body.</summary>
    public bool onBody = true;

    /// <summary>On whomever the trigger names, not on the player.</summary>
    public bool isTarget;

    [Ref(typeof(EffectDatabase))] public int bodyFX;
    public LSVector2 bodyOffset;
    [Ref(typeof(EffectDatabase))] public int footFX;
    public LSVector2 footOffset;
}

/// <summary>Only for the eye.</summary>
public class EffectShowFX : AffixEffectWithCD<EffectShowFXData>
{
    private string id;

    protected override void DoOnceEffect(AffixConditionContext context)
    {
        if ((Data.isTarget ? context.target : Owner) is not { } actor)
        {
            return;
        }

        if (Data.onBody)
        {
            id ??= Actor.NewEffectKey();
            actor.ShowFXOnBody(Data.bodyFX, true, actor.Data.bodyPositionOffset + Data.bodyOffset, id, true);
            actor.ShowFXOnBody(Data.footFX, true, Data.footOffset, id, true);
        }
        else
        {
            GameManager.ShowFX(actor.BodyPosition + Data.bodyOffset, Owner.Scene, Data.bodyFX, LSVector2.zero, 0);
            GameManager.ShowFX(actor.Position + Data.footOffset, Owner.Scene, Data.footFX, LSVector2.zero, 0);
        }
    }
}
