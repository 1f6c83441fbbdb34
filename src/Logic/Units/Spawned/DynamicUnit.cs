/*
 * Spawns units that fight on behalf of an owner and ties their life to that owner.
 * CreateDynamicUnit creates the unit, hands it damage and attack mask through Init, and lists it
 * with the owner. OnDestroy takes back what Init and the listing set up, so an override has to
 * call the base method.
 */
namespace GameLogic;

/// <summary>Config of a unit that another one spawns to act on its behalf for a while.</summary>
public abstract class DynamicUnitData : DungeonUnitData, IDatabaseItem
{
    public string name;
    public bool destroyOnRoomClean;
    [DisplayTemplate] public string displayPath;
    public LSVector2 bodyOffset;

    public virtual int DataId { get; set; }

    public DynamicUnit CreateDynamicUnit(LSVector2 position, Scene scene, int attackGroupMask, TransmitDamageData setDamage)
    {
        // Init needs the created unit's Data and Scene, and the unit joins its owner's list once
        // it is fully set up.
        var unit = CreateEntity<DynamicUnit>(position, scene);
        unit.Init(setDamage, attackGroupMask);
        setDamage.sourceOwner.dynamicUnitList.Add(unit);
        return unit;
    }
}

/// <summary>Acts for its owner with the damage it was handed. Awake runs before Init, so it sees neither yet.</summary>
public abstract partial class DynamicUnit : DungeonUnit<DynamicUnitData>
{
    private int attackMask;

    public TransmitDamageData SetDamageData { get; set; }

    public override bool CanDisplayRecycle => true;

    public override int AttackGroupMask => attackMask;

    public override LSVector2 BodyPosition
    {
        // With a bodyOffset of (0, 1), a unit at (2, 3) has its body at (2, 4); setting the body
        // to (2, 4) puts the unit back at (2, 3).
        get => Position + Data.bodyOffset;
        set => Position = value - Data.bodyOffset;
    }

    public virtual void Init(TransmitDamageData setDmg, int attackGroupMask)
    {
        Owner = setDmg.sourceOwner;
        SetDamageData = setDmg;
        attackMask = attackGroupMask;
        if (Data.destroyOnRoomClean)
        {
            Scene.onSceneCleaned += OnRoomClean;
        }
    }

    public virtual void UpdateSetDamage(bool byOwnerAction)
    {
        if (Owner is Actor actor)
        {
            // Takes a fresh snapshot of the owner's damage; a unit whose owner is no Actor keeps
            // what Init gave it.
            SetDamageData = actor.GetTransmitDamage(byOwnerAction, false);
        }
    }

    public void OnRoomClean(Scene cleaned)
    {
        // The event may report another scene than the one the owner is in now; that one is
        // ignored.
        if (cleaned == Owner.Scene)
        {
            DungeonUnitManager.Destroy(this);
        }
    }

    public override void OnDestroy()
    {
        Owner.dynamicUnitList.Remove(this);
        if (CanBeMonsterAimTarget || CanBeBossAimTarget)
        {
            foreach (var monster in Owner.Scene.monsters)
            {
                // The threat entry goes before a new aim is sought, so that the search does not
                // start with this unit still listed.
                monster.RemoveThreadTarget(this);
                if (monster.AimTarget == this)
                {
                    monster.FindAimTarget();
                }
            }
        }

        if (Data.destroyOnRoomClean)
        {
            Scene.onSceneCleaned -= OnRoomClean;
        }

        base.OnDestroy();
    }
}

/// <summary>The same with a record of its own.</summary>
public abstract class DynamicUnit<TData> : DynamicUnit, IConfiguredBy<TData> where TData : DynamicUnitData
{
    public new TData Data => (TData)base.Data;
}
