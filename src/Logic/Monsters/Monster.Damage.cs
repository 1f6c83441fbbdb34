/*
 * A hit's damage goes through ReceiveDamageInternal: a king may crack first, then the base class
 * deals the damage, after which a living player gains threat and the lost hit points may make
 * pickups fall. DoHurt handles the body's reaction: it cuts toughness, hands a flinch to the base
 * class and pushes the monster. Toughness and its recovery clock tie DoHurt to RecoverToughness,
 * which has to be fed the passing time. The moves overridden here take the agent along, so that it
 * stays where the monster is.
 */
namespace GameLogic;

/// <summary>What hits do to a monster beyond their damage: it grows angry, loses toughness, flinches, is pushed back.</summary>
public partial class Monster
{
    private const float dropGlideTime = 0.5f;

    private int toughness;
    /// <summary>
    /// Time gathered since toughness last fell.
    /// </summary>
    private FP toughnessAutoRecoverTimeCount;
    /// <summary>
    /// Negative means that the crack clock has not started yet.
    /// </summary>
    private FP nextCrack = -FP.One;

    /// <summary>Resistance to flinching: it flinches when none is left.</summary>
    public int Toughness
    {
        get => toughness;
        set
        {
            // While endure holds, the lower bound is the present value, so toughness may rise but
            // not fall: at 30 of 50, writing 20 leaves 30.
            value = LSMath.Clamp(value, endure.IsTrue ? toughness : 0, Attr.toughness);
            // Compared after the clamp, so a cut that endure swallowed does not restart the wait
            // for recovery.
            if (value < toughness)
            {
                toughnessAutoRecoverTimeCount = FP.Zero;
            }

            toughness = value;
        }
    }

    /// <summary>Monsters without toughness never flinch by themselves.</summary>
    public bool HaveHurtState => Attr.toughness > 0;

    /// <summary>How much of its cut a hit takes from the toughness: light hits take none.</summary>
    public FP GetToughnessEffectRatio(FP damage)
    {
        var config = GameConfig.Instance;
        var share = LSMath.Share(LSMath.Whole(damage), Attr.ClampMaxHp);
        if (share >= config.toughnessRatioMax)
        {
            return FP.One;
        }

        // Between the two bounds the ratio grows in a straight line up to the slop, then jumps to
        // one at the upper bound. With bounds 0.1 and 0.3 and a slop of 0.5, a share of 0.2 gives
        // 0.25.
        return share <= config.toughnessRatioMin
            ? FP.Zero
            : (share - config.toughnessRatioMin) / (config.toughnessRatioMax - config.toughnessRatioMin) * config.toughnessRatioSlop;
    }

    public override void DoHurt(AttackInfo info)
    {
        var damage = info.damage;
        var ratio = GetToughnessEffectRatio(damage.GetFinalValue(Attr.ClampMaxHp, FP.Zero));
        Toughness -= LSMath.Whole(damage.toughnessCut * ratio);
        // A forced hit flinches even a monster without toughness. Nothing is refilled here, so
        // further hits flinch too until RecoverToughness has done its work.
        if (info.forceDoHurt || (HaveHurtState && Toughness < 1))
        {
            base.DoHurt(info);
        }

        // A reduce rate of 0.25 turns a force of 4 into 3, and a rate of 1 or more stops the push.
        // The clamp also keeps a negative rate from making the push stronger than the force.
        var push = LSMath.Clamp01(FP.One - Attr.forceReduceRate) * damage.force;
        if (push > FP.Zero && Data.actorType != ActorType.Boss)
        {
            var from = Position;
            FootMove(info.direction * push, true);
            // Slide gets the way really covered, which may differ from the push that was asked
            // for.
            Slide(Position - from);
        }
    }

    public override void ReceiveDamageInternal(AttackInfo info)
    {
        var source = info.damage.Source;
        (source as Actor)?.OnBeforeAttackToMonster(this, info);
        if (IsKing)
        {
            Crack(source);
        }

        // The loss is measured on the hit points themselves, so a hit that took none passes zero
        // and drops nothing.
        var hpBefore = Attr.Hp;
        base.ReceiveDamageInternal(info);
        if (source is Player player)
        {
            // A ghost strikes too, but nothing can strike back at it.
            if (player.IsAlive)
            {
                var config = GameConfig.Instance;
                AddThreatPoint(player, config.tpAddBeAttack + config.tpAddPerDamage * info.damage.GetFinalValue(Attr.ClampMaxHp, FP.Zero));
            }

            if (info.damage.IsCritical)
            {
                player.OnAfterCriticalDamage(this);
            }
        }

        DropByRoomHP(hpBefore - Attr.Hp);
    }

    /// <summary>Whoever has no life left is killed, though it falls only in the next frame: nobody mends that.</summary>
    public override void ChangeHPAndGoToAlive(int changeValue, bool isCriticle, bool triggerEffect, bool showValue)
    {
        if (Attr.Hp > 0)
        {
            base.ChangeHPAndGoToAlive(changeValue, isCriticle, triggerEffect, showValue);
        }
    }

    public override void FillDamageAttributeByAction(FinalActionData action, DamageData dmgData)
    {
        base.FillDamageAttributeByAction(action, dmgData);
        // Grows with the bonfire level: a rate of 0.1 at level 3 multiplies the damage by 1.3.
        var bonfire = FP.One + GameConfig.Instance.attackIncreateRate * GameManager.Instance.BonfireLevel;
        dmgData.value = LSMath.Whole(PanelDamageInGame * action.dmgRatio * bonfire);
        SyncBinFile.WriteBin(TraceTags.MonsterDamageValue, dmgData.value);
        dmgData.force = action.force;
        dmgData.toughnessCut = action.toughnessCut;
        dmgData.forceType = action.forceType;
        dmgData.friendDmgType = action.friendDamageType;
    }

    public override LSVector2 FootMove(LSVector2 delta, bool onlyDetectWall)
    {
        var moved = base.FootMove(delta, onlyDetectWall);
        TakeAgentAlong();
        return moved;
    }

    public override void Charge(LSVector2 delta)
    {
        base.Charge(delta);
        TakeAgentAlong();
    }

    /// <summary>
    /// Must run after the base class has moved the monster, since it reads the new position.
    /// </summary>
    private void TakeAgentAlong()
    {
        if (Agent != null)
        {
            Agent.Position = ToAgent(Position);
        }
    }

    /// <summary>No ruler stands for ever: once he has been hit for minutes he cracks, and cracks again, and each crack lets more harm in.</summary>
    private void Crack(DungeonUnit source)
    {
        var (config, now) = (GameConfig.Instance, LogicTimer.Now);
        // The first hit from any source only starts the clock. With crackAfter 120 and a first hit
        // at 10, no crack comes before 130, and then only from a player's hit; other sources leave
        // it due.
        if (nextCrack < FP.Zero)
        {
            nextCrack = now + config.crackAfter;
        }
        else if (now >= nextCrack && source is Player player)
        {
            // Counted from this hit and not from the moment it was due, so a long pause does not
            // pile up cracks.
            nextCrack = now + config.crackInterval;
            AttachBuff(config.crackBuff, default, player.GetTransmitDamage(false, false));
        }
    }

    private void RecoverToughness(FP deltaTime)
    {
        toughnessAutoRecoverTimeCount += deltaTime;
        // The count is not reset by the refill; it stays past the delay, and toughness is kept
        // full, until the next loss sets it to zero.
        if (toughnessAutoRecoverTimeCount >= GameConfig.Instance.monsterToughnessRecoverDelay)
        {
            Toughness = Attr.toughness;
        }
    }

    /// <summary>While a wave loses its hit points, pickups fall at certain shares of them; one at most for each hit.</summary>
    private void DropByRoomHP(int lost)
    {
        var config = GameConfig.Instance;
        // The wave's starting total is the divisor below, so zero has to leave here.
        if (lost <= 0 || Scene.CurrentBatchMonsterStartTotalHP <= 0 || GameManager.Instance.gameMode == GameManager.GameMode.Tutorial
            || config.sceneMonsterHPDrop == null || !config.sceneMonsterHPDrop.TryGetValue(Scene.SpawnerDataType, out var drops) || drops.hpRatioStep == null)
        {
            return;
        }

        var left = 0;
        foreach (var monster in Scene.monsters)
        {
            left += monster.IsAlive ? monster.Attr.Hp : 0;
        }

        // Adding the loss back gives the share before this hit. With a total of 200, 90 left and
        // 20 lost, it went from 0.55 to 0.45 and a step at 0.5 is crossed.
        var before = (FP)(left + lost) / Scene.CurrentBatchMonsterStartTotalHP;
        var after = (FP)left / Scene.CurrentBatchMonsterStartTotalHP;
        foreach (var step in drops.hpRatioStep)
        {
            // Landing exactly on a step counts, and the next hit starts from it and does not count
            // it again. If one hit crosses several, the first in the configured order wins.
            if (step < before && step >= after)
            {
                DropOne(drops.items);
                return;
            }
        }
    }

    private void DropOne(MonsterHPDropConfigItem[] items)
    {
        var chosen = LSRandom.RandomByWeight(Array.ConvertAll(items, item => item.weight));
        if (chosen < 0 || AssetDatabase.Instance.Get(items[chosen].assetID) is not { } asset)
        {
            return;
        }

        var config = GameConfig.Instance;
        // The upper end of Range is exclusive, hence the one added: 2 to 4 pieces need Range(2,
        // 5).
        for (var count = LSRandom.Range(items[chosen].randomNumMin, items[chosen].randomNumMax + 1); count > 0; count--)
        {
            // Each piece is built from its own clone, not from the database's entry.
            var copy = (AssetData)asset.Clone();
            var unit = copy.CreateAssetUnit(Position, Scene, null, "Monster HP Drop", Scene.sceneData.scenename);
            var ground = GroundMaterialDatabase.Instance.AllPassMask;
            var places = Scene.GetGridsInCircle(Position, config.sceneMonsterHPDropRangeMin, config.sceneMonsterHPDropRangeMax, ground);

            // Who leaps may be hit high above the room, where nobody comes.
            unit.SetMovement(dropGlideTime, places.Count > 0 ? places.GetRandom() : Position.Nearest(Scene.GetAllGrids(ground)) ?? Position);
        }
    }
}
