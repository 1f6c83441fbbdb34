using CustomEvents;
using Lockstead.Physics2D;

namespace GameLogic;

/// <summary>What a hit does to a player: the shield takes it first, a heavy blow throws the hero down, the last one asks for another life.</summary>
public partial class Player
{
    private static readonly int obstacleMask = PhysicsLayers.GetMask("PlatformBox");

    private WholeDamage lessened;

    private bool asksForLife;

    /// <summary>His hit points ran out, and what saves lives is asked: it may heal him whatever forbids that.</summary>
    public bool IsBeingSaved => asksForLife || LiveState == ActorLiveState.DeadingToAlive;

    /// <summary>Whether a worn accessory throws the projectile back.</summary>
    public bool DoRefraction(Projectile projectile) =>
        projectile != null && equips.GetValueOrDefault(EquipSlotType.Accessory) is AccessoryRefraction accessory && accessory.DoRefraction(projectile);

    /// <summary>Nobody is hurt while somebody chooses, while all rest at a fire, or beside a beaten boss: a blow takes neither guards nor coins then.</summary>
    public override AttackResult ReceiveDamage(AttackInfo info) => !info.isHeal && !info.isRecoverShield
        && (ChoiceProcessManager.Instance.NeedWaitChoiceProcess() || RelicBonfire.IsBurning || Scene?.Spares(info.damage) == true) ? default : base.ReceiveDamage(info);

    public override void ReceiveDamageValue(int changeValue, bool isTrueDamage, bool isCriticle, bool clearShield, bool triggerEffect)
    {
        if (clearShield && !immuneClearShield.IsTrue)
        {
            ChangeShieldDirect(-LSMath.Whole((FP)Attr.ClampMaxShield * LSMath.Clamp01(FP.One - Attr.ClearShieldResist)), true);
        }

        if (changeValue > 0 || isTrueDamage)
        {
            ChangeHPAndGoToAlive(changeValue, isCriticle, triggerEffect, true);
            return;
        }

        if (LiveState != ActorLiveState.Alive)
        {
            return;
        }

        var shield = Attr.Shield;
        var taken = lessened.Of(-changeValue * LSMath.Max(shield >= 1 ? Attr.shieldDamageRatio : Attr.hpDamageRatio, GameConfig.Instance.leastShareOfHarm));
        if (shield < taken)
        {
            ChangeShieldDirect(-shield, true);
            ChangeHPDirect(shield - taken, isCriticle, triggerEffect, false);
        }
        else
        {
            ChangeShieldDirect(-taken, true);
        }

        ShowDamageValue(-taken, isCriticle);
        if (taken > 0)
        {
            InvokeEvent(default(PlayerBeDamaged));
        }
    }

    /// <summary>A guard, or the shield, has taken all that it could.</summary>
    public void OnShieldBroken()
    {
        Services.Statistics.Count(this, "stat_OneGameShieldClear", 1);
        UnlockManager.Instance.OnShieldClear(this);
    }

    public void ChangeShieldDirect(int value, bool triggerEffect)
    {
        Attr.AddShield(value, triggerEffect);
        if (value > 0)
        {
            ShowHintValue(value, HintNumberType.RestoreShield);
        }
    }

    public override void ChangeHPAndGoToAlive(int changeValue, bool isCriticle, bool triggerEffect, bool showValue)
    {
        if (changeValue > 0 && IsGhost)
        {
            Attr.currentResuceHP += changeValue;
            GotoAlive();
            return;
        }

        base.ChangeHPAndGoToAlive(changeValue, isCriticle, triggerEffect, showValue);
    }

    public override void ShowDamageValue(int value, bool isCriticle)
    {
        if (value < 1 && !isCriticle)
        {
            ShowHintValue(value, HintNumberType.Player);
            return;
        }

        if (value >= 1)
        {
            GameManager.PlayAudioOneShot(BodyPosition, GameConfig.Instance.commonAudio.hpUp, this);
        }

        base.ShowDamageValue(value, isCriticle);
    }

    protected override FP ResistRatio(in AttackInfo info)
    {
        var resist = base.ResistRatio(info);
        if (info.damage.Current is Bomb)
        {
            resist += Attr.bombDamageDefenceRate;
        }

        if (info.entityAttack)
        {
            resist += Attr.EntityDmgReduceRatio + (InPoison ? Attr.EntityDmgReduceRatioInPoison : FP.Zero);
        }

        return resist;
    }

    public override void DoHurt(AttackInfo info)
    {
        base.DoHurt(info);
        if (!endure.IsTrue && info.damage.force > FP.Zero)
        {
            var from = Position;
            FootMove(info.direction * info.damage.force, true);
            if (Scene.PhysicsWorld.OverlapPoint(Position, obstacleMask) != null)
            {
                // Who already touches a wall is not held back by it, and a blow would throw him through.
                Position = from;
            }

            Slide(Position - from);
        }
    }

    /// <summary>The hit points ran out: something may still bring the player back. Whatever comes after it waits for another blow.</summary>
    public void OnBeforeDeading()
    {
        asksForLife = true;
        onBeforeDeading?.Invoke();
        asksForLife = false;
        FallToBeSaved();
    }

    /// <summary>Nothing holds who falls, so that he can rise.</summary>
    private void FallToBeSaved()
    {
        if (Attr.Hp < 1 && reliveLogics.Exists(static logic => logic.IsEnable))
        {
            ResetCrowdControl(false, true);
            LiveState = ActorLiveState.DeadingToAlive;
            FSM.ChangeStateTo(FSM.Data.deadAndRelive, true);
        }
    }

    public override void AttachBuff(int buffID, BuffExtraEnhance enhance, TransmitDamageData setDmg)
    {
        if (!MarkDestroy && LiveState is not (ActorLiveState.Dead or ActorLiveState.Deading))
        {
            base.AttachBuff(buffID, enhance, setDmg);
        }
    }

    public override void SetCrowdControl(CrowdControlData data)
    {
        base.SetCrowdControl(data);
        if (!data.canMove)
        {
            Velocity = LSVector2.zero;
            MoveDirection = LSVector2.zero;
        }
    }

    public override void CalculateDamage(FinalActionData action)
    {
        var isCriticalPromised = forceCriticalNextTime;
        base.CalculateDamage(action);
        if (action.IsAttackAction)
        {
            EnhanceByStroke(isCriticalPromised);
            OnAttackActionCalculateDamage();
        }

        if (!IsGhost)
        {
            return;
        }

        // A ghost scratches; only its special attack strikes as it is written.
        CalculatedDamage.DamageRatio = FP.One;
        if (!IsGhostSkillState)
        {
            CalculatedDamage.value = 1;
            CalculatedDamage.ExtraDamage = 0;
            CalculatedDamage.IsCritical = false;
        }
    }

    public override void FillDamageAttributeByAction(FinalActionData action, DamageData dmgData)
    {
        base.FillDamageAttributeByAction(action, dmgData);
        dmgData.elementType = Weapon?.ConfigData.elementType ?? DamageElementType.None;
        dmgData.value = LSMath.Whole((FP)PanelDamageInGame * action.dmgRatio);
        SyncBinFile.WriteBin(TraceTags.PlayerDamageValue, dmgData.value);
        dmgData.force = action.force;
        dmgData.toughnessCut = action.toughnessCut;
        dmgData.forceType = action.forceType;
        dmgData.friendDmgType = action.friendDamageType;
        dmgData.FromType = action.fromType;
    }

    /// <summary>His items are as strong as his attributes make them.</summary>
    public override TransmitDamageData GetTransmitDamage(bool byCurrentAction, bool fromItem)
    {
        var result = base.GetTransmitDamage(byCurrentAction, fromItem);
        if (fromItem || result.fromType == DamageFromType.Item)
        {
            result.damageRatio += Attr.ExtraItemDamageRatio;
        }

        return result;
    }

    protected override bool ShieldTakes(DamageElementType element) => receivePoisonDmgByShield && element == DamageElementType.Poison;

    public override void MeleeAttack(Shape shape, bool useFaceDir, LSVector2 dir, LSVector2 startPoint, DamageData dmgData, TransmitDamageData setDmg)
    {
        base.MeleeAttack(shape, useFaceDir, dir, startPoint, dmgData, setDmg);
        if (!SparesProjectiles)
        {
            CutProjectiles(shape, startPoint);
        }
    }

    /// <summary>A swing destroys the enemy projectiles that can be struck down.</summary>
    private void CutProjectiles(Shape shape, LSVector2 startPoint)
    {
        foreach (var collider in Scene.PhysicsWorld.OverlapShapeAll(shape, startPoint, 1 << GameManager.HitboxLayer))
        {
            var projectile = collider.GetInParent<Projectile>(true);
            if (projectile != null && projectile.Data.canBlockByPlayerMeleeAttack && Attacker.IsEnemy(projectile.AttackGroupMask, HurtGroup))
            {
                projectile.DoDestory();
            }
        }
    }

    public override void OnBeforeAttackToMonster(Monster monster, AttackInfo info)
    {
        base.OnBeforeAttackToMonster(monster, info);
        if (info.entityAttack)
        {
            LastHitMonster = monster;
        }
    }
}
