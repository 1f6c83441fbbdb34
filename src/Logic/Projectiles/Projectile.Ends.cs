using CustomEvents;

namespace GameLogic;

/// <summary>How a projectile ends and what it leaves behind.</summary>
public partial class Projectile
{
    private static readonly FireModeData defaultSplit = new FireModeNormalData();
    private static readonly LSVector2 summonArea = new(5, 5);

    /// <summary>The monster that appears where it ends; 0 for none.</summary>
    public int SpawnMonsterAfterDestroy { get; set; }

    /// <summary>Splits, drops what it carries and is gone. It leaves no explosion: who wants one makes it first.</summary>
    public virtual void DoDestory()
    {
        if (MarkDestroy)
        {
            return;
        }

        // Marked first: nothing that the steps below set off may end it a second time.
        DungeonUnitManager.Destroy(this);
        Split();
        DropDynamicUnit();
        SummonMonster();
        InvokeEvent(new ProjectileEvents { newState = ProjectileStateChangeType.Destroy });
        (Owner as Player)?.OnPrjectileDestroy(this);
        (Owner as Monster)?.OnPrjectileDestroy(this);
    }

    public void DoDestoryOnOutScene()
    {
        Explode(destroyDamageData, this);
        DoDestory();
    }

    /// <summary>A movement bounced it once too often.</summary>
    public void DoDestoryOnBlock()
    {
        Explode(destroyDamageData, null);
        DoDestory();
    }

    /// <summary>A movement that follows a target has reached it.</summary>
    public void OnTracMoveEnd()
    {
        if (Data.collisionType == ProjectileCollisionType.Rocket)
        {
            DoDestory();
        }
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        if (IsPlain)
        {
            ProjectilePool.Put(this);
        }
    }

    private void Explode(in ExplodeEffectData explosion, DungeonUnit parent)
    {
        if (!MarkDestroy)
        {
            ExplodeEffectManager.Create(Position, Scene, explosion, GameManager.HitboxLayerMask, MoveDirection, AttackGroupMask, SourceSetDamageData, parent);
        }
    }

    private void Split()
    {
        if (Data.destroyProjectile <= 0)
        {
            return;
        }

        var current = ParentSplitSetDamageData;
        current.isCritical = false;
        (Data.destroyFireMode ?? defaultSplit).CreateEntity()
            .Shoot(Data.destroyProjectile, Position, Position + MoveDirection, SourceSetDamageData, current, Scene, AttackGroupMask);
    }

    private void DropDynamicUnit()
    {
        if (Data.destroyDynamicUnit > 0 && Owner != null)
        {
            DropDynamicUnitLater();
        }
    }

    private void DropDynamicUnitLater()
    {
        var (id, position, room, source, owner) = (Data.destroyDynamicUnit, BodyPosition, Scene, SourceSetDamageData, Owner);
        LogicTimer.Get().Start(
            Data.destroyDynamicUnitDelay.AsFloat(),
            _ => DynamicUnitDatabase.Instance.Get(id)?.CreateDynamicUnit(position, room, owner.AttackGroupMask, source));
    }

    private void SummonMonster()
    {
        if (SpawnMonsterAfterDestroy <= 0 || SourceSetDamageData.sourceOwner is not Monster { LiveState: ActorLiveState.Alive } summoner)
        {
            return;
        }

        var place = BodyPosition;
        var ground = GroundMaterialDatabase.Instance.GroundMask;
        if (!Scene.IsWalkable(place, ground))
        {
            var free = Scene.GetGridsInRect(place - summonArea * FP.Half, place + summonArea * FP.Half, ground);
            place = free.Count > 0 ? free[LSRandom.Range(0, free.Count)] : place;
        }

        summoner.SummonMinionByData(place, MonsterDatabase.Instance.Get(SpawnMonsterAfterDestroy), FP.Zero, MinionType.Summon, -1);
    }
}
