namespace GameLogic;

/// <summary>The states of a hero; each is named after its field, the skills "player_skill_" and the number of the hero.</summary>
public class PlayerStateMachineData : ActorStateMachineData
{
    public PlayerIdleStateData idle;
    public PlayerMoveStateData move;
    public PlayerHurtStateData hurt;
    public PlayerKnockDownStateData knockDown;
    public PlayerDeadStateData dead;
    public PlayerTeleportStateData teleport;
    public PlayerRescueStateData rescue;
    public PlayerReliveStateData reliving;
    public PlayerDeadingStateData deading;
    public PlayerDashStateData dash;

    /// <summary>One for each hero.</summary>
    public PlayerSkillStateData[] skills;

    public PlayerPickUpCardStateData pickUpCard;
    public PlayerWeaponAttackStateData normalAttack;
    public PlayerWeaponAttackStateData specialAttack;
    public PlayerAliveToGhostStateData aliveToGhost;
    public PlayerGhostIdleStateData ghostIdle;
    public PlayerGhostMoveStateData ghostMove;
    public PlayerGhostMeleeAttackStateData ghostMeleeAttack;
    public PlayerGhostAttackStateData ghostAttack;
    public PlayerGhostRescueStateData ghostRescue;
    public PlayerDeadAndReliveStateData deadAndRelive;

    public PlayerSkillStateData SkillOf(int heroIndex) => skills != null && heroIndex >= 0 && heroIndex < skills.Length ? skills[heroIndex] : null;
}

/// <summary>Carries out what a hero does: one state at a time, chosen by input, hits and fate.</summary>
public class PlayerStateMachine : ActorStateMachine<PlayerStateMachineData>
{
    public new Player Owner => base.Owner as Player;

    public override void LoadData(DungeonUnit owner, object fsmConf)
    {
        base.LoadData(owner, fsmConf);
        var skills = Data?.skills ?? [];
        for (var i = 0; i < skills.Length; i++)
        {
            var name = $"player_skill_{i}";
            if (GetStateByName(name) == null)
            {
                AddState(owner, skills[i], name);
            }
        }
    }

    public override void OnUpdate(FP deltaTime)
    {
        // Who falls to be saved is not called away: ends of strokes, of ice and of rooms ask for rest.
        if (Owner is { LiveState: ActorLiveState.DeadingToAlive, Attr.Hp: < 1 } && (AimState ?? CurrentState) is not PlayerDeadAndReliveState)
        {
            ChangeStateTo(Data.deadAndRelive, true);
        }

        // Who rises is not called back by what he did as a ghost, and ended only now.
        if (Owner.LiveState == ActorLiveState.DeadingToAlive && AimState is PlayerState { LiveStateType: ActorLiveState.Deading })
        {
            ChangeStateTo(Data.reliving, true);
        }

        // Nor does anybody rise who has left for good.
        if (Owner is { HasLeft: true } && (AimState ?? CurrentState) is not PlayerDeadState && !GameManager.Instance.IsInGameOver)
        {
            ChangeStateTo(Data.dead, true);
        }

        base.OnUpdate(deltaTime);
    }

    /// <summary>Ice that closes in the moment of a press holds the stroke or skill as well.</summary>
    protected override State Next(State asked) => IsPause && asked is (PlayerWeaponAttackState or PlayerSkillState) ? null : asked;

    /// <summary>A heavy blow throws the hero down, facing who struck.</summary>
    public override void DoHurt(AttackInfo info)
    {
        if (Owner.Attr.Hp >= 1 && info.damage.forceType == AttackForceType.KnockDown)
        {
            Owner.FaceToDirection(-info.direction);
            ChangeStateTo(Data.knockDown);
        }
    }

    /// <summary>Rest, as one who lives or as a ghost.</summary>
    public override void ChangeToIdle()
    {
        switch (Owner.LiveState)
        {
            case ActorLiveState.Deading:
                ChangeStateTo(Data.ghostIdle);
                break;
            case ActorLiveState.Alive or ActorLiveState.DeadingToAlive:
                ChangeStateTo(Data.idle);
                break;
        }
    }

    public void ChangeToPickupCard() => ChangeStateTo(Data.pickUpCard);

    /// <summary>The hero falls and goes on as a ghost.</summary>
    public override void ChangeToDead()
    {
        var owner = Owner;
        owner.IsDeadInBossRoom |= owner.Scene?.SpawnerDataType == ESpawnerDataType.Boss;
        if (owner.LiveState != ActorLiveState.Deading)
        {
            // Not a ghost whom the others have taken along to this floor: he died before.
            Services.Statistics.Count(owner, "stat_Dead", 1);
            Services.Statistics.Report(owner, RunEvent.Dead, null, null, GameManager.Instance.RoomFlow?.GetCurrBattleGroupID() ?? 0);
            ReportCause(owner);
        }

        var shield = owner.Attr.Shield;
        owner.InteractItem?.ShowTip(owner, false);
        owner.Weapon?.ResumeBackup(false);
        owner.SaveGhostData();
        owner.LiveState = ActorLiveState.Deading;
        owner.Attr.SetHp(0, false);
        owner.Attr.SetShield(shield, false);
        ChangeStateTo(Data.aliveToGhost);
        GameManager.PlayAudioOneShot(owner.BodyPosition, GameConfig.Instance.commonAudio.toGhost, null);
    }

    private static void ReportCause(Player owner)
    {
        var unlocks = UnlockManager.Instance;
        var hit = owner.LastHurtInfo;
        owner.BrokenBy = Downfall.Of(owner);
        var thrower = hit.damage?.Current is Bomb bomb ? bomb.Owner as Player : (hit.damage?.Source as BoomBucket)?.LitBy;
        if (thrower != null)
        {
            unlocks.OnBeBomb(thrower != owner, owner);
        }

        if (hit.damage?.Source is RelicTigerMachine)
        {
            unlocks.OnDeadByTigerMachine(owner);
        }

        if (owner.InFreeze)
        {
            unlocks.DeadWithFreezon(owner);
        }

        unlocks.OnPlayerDead(owner);
    }
}
