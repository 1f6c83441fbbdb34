/*
 * Strikes a chain of targets one after another, or merely shows a flash between two units. Init
 * picks the first target near the owner, BeginWith may replace it, and Start strikes it and sets a
 * repeating timer. Each Jump searches from the unit struck last, until the limit is reached or
 * nobody is in range. The two target ids and Show tell which units the flash joins.
 */
namespace GameLogic;

public class DULightningChainData : DynamicUnitData
{
    /// <summary>A flash between two units that hurts nobody.</summary>
    public bool onlyDisplay;

    public InheritDamage dmgInherit = InheritDamage.Default(false);
    public int dmg;

    /// <summary>Seconds between two strikes.</summary>
    public FP interval = FP.Half;

    public int attackNum = 3;

    /// <summary>How far it jumps.</summary>
    public FP searchRange = 3;

    [Ref(typeof(EffectDatabase))] public int hitFX;
}

/// <summary>Lightning that jumps from enemy to enemy and strikes each once.</summary>
public class DULightningChain : DynamicUnit<DULightningChainData>
{
    /// <summary>
    /// Serves twice: it keeps anyone from being struck again, and its count is held against
    /// attackNum.
    /// </summary>
    private readonly List<Actor> attackedTarget = [];
    private int nowTargetID;
    private Actor nowTarget;
    private DungeonUnit lastTarget;
    private TimerTask task;
    private int damage;
    private bool sparesHeroes;

    /// <summary>The flash is seen, from one unit to the other.</summary>
    public bool Show { get; private set; }

    public int LastTargetID { get; set; }

    public int NowTargetID
    {
        get => nowTargetID;
        set
        {
            // The effect appears only when the id really changes and belongs to an actor that can
            // still be found.
            if (Data.hitFX != 0 && value != nowTargetID && DungeonUnitManager.FindUnitByID<Actor>(value) is { } target)
            {
                target.ShowFXOnBody(Data.hitFX, true, target.Data.bodyPositionOffset, null, true);
            }

            nowTargetID = value;
        }
    }

    /// <summary>The owner's flash of this record is seen between two others.</summary>
    public static void Flash(int id, Actor owner, DungeonUnit from, Actor to)
    {
        if (DynamicUnitDatabase.Instance.Get(id)?.CreateDynamicUnit(from.BodyPosition, owner.Scene, owner.AttackGroupMask, owner.GetTransmitDamage(false, false)) is DULightningChain chain)
        {
            // Replaces the owner, whom Init enters as the start of a flash that is only for
            // display.
            chain.LastTargetID = from.UnitId;
            chain.NowTargetID = to.UnitId;
        }
    }

    public override void Init(TransmitDamageData setDmg, int attackGroupMask)
    {
        base.Init(setDmg, attackGroupMask);
        lastTarget = Owner;
        if (Data.onlyDisplay)
        {
            Show = true;
            LastTargetID = Owner.UnitId;
        }
        else
        {
            // Searched from the owner before anything is struck. It may find nobody, and then
            // Start ends the chain.
            nowTarget = Nearest(Owner);
        }
    }

    /// <summary>Strikes first who set it off and then only monsters: other heroes set off their own.</summary>
    public void BeginWith(Player player)
    {
        // Has to be called after Init, which would overwrite the target, and before Start, which
        // strikes it.
        nowTarget = player;
        sparesHeroes = true;
    }

    public override void Start()
    {
        base.Start();
        // A mere flash ends here as well, without damage and without a timer.
        if (Data.onlyDisplay || nowTarget == null)
        {
            DungeonUnitManager.Destroy(this);
            return;
        }

        damage = Data.dmg;
        // Worked out once, so each strike of the chain starts from the same value.
        Data.dmgInherit.PreProcess(ref damage, SetDamageData);
        Strike();
        // The first strike has already fallen. With 3 strikes and half a second between them they
        // come at 0, 0.5 and 1 second, and the jump at 1.5 finds the limit reached and ends the
        // chain.
        task = LogicTimer.Get().Start(Data.interval.AsFloat(), Data.interval.AsFloat(), _ => Jump());
    }

    public override void OnDestroy()
    {
        task?.Stop();
        task = null;
        base.OnDestroy();
    }

    private void Jump()
    {
        // Moved on before the search, because the next target is sought around the one just
        // struck.
        lastTarget = nowTarget;
        nowTarget = attackedTarget.Count < Data.attackNum ? Nearest(lastTarget) : null;
        if (nowTarget == null)
        {
            // The timer repeats, so it is stopped at once rather than left until OnDestroy.
            task?.Stop();
            DungeonUnitManager.Destroy(this);
            return;
        }

        Strike();
    }

    /// <summary>
    /// Returns null when nobody suitable is in range, which ends the chain. Heroes are left out
    /// only after BeginWith.
    /// </summary>
    private Actor Nearest(DungeonUnit from) =>
        Attacker.FindNearestEnemy(from.Scene, from.BodyPosition, AttackGroupMask, Data.searchRange, target => !attackedTarget.Contains(target) && !(sparesHeroes && target is Player));

    private void Strike()
    {
        NowTargetID = nowTarget.UnitId;
        LastTargetID = lastTarget.UnitId;
        var info = AttackInfo.Default(SetDamageData);
        info.entityAttack = false;
        info.damage = new Damage(Owner, this) { value = damage };
        nowTarget.ReceiveDamage(info);
        // Entered after the blow, so the next search passes over this target.
        attackedTarget.Add(nowTarget);
        Show = true;
    }
}
