using CustomEvents;

namespace GameLogic;

public enum RelicState
{
    Broken = 0,

    /// <summary>Somebody has it mended.</summary>
    Fixing = 1,

    Fixed = 2,

    /// <summary>Busy with what it was made to do.</summary>
    Working = 3,

    Dead = 4,
}

public abstract class PrefabDataRelic : InteractablePrefabData
{
    /// <summary>Its name in the statistics.</summary>
    public string name = "";

    /// <summary>Text key of what it does.</summary>
    public string description = "";

    public int level;

    /// <summary>Seconds from the order to mend it until it works.</summary>
    public FP fixTime;

    /// <summary>It is whole from the start.</summary>
    public bool isFixed;

    /// <summary>What is played in each state.</summary>
    public OptimizedSortedDictionary<RelicState, AnimationData[]> animations = new();

    public Collider2DData platformBoxData;
    public Collider2DData triggerData;
    public Collider2DData wallBoxData;
}

/// <summary>A machine of old times: a player has it mended, and then it serves.</summary>
public abstract class Relic : InteractableDungeonUnit<PrefabDataRelic>
{
    private RelicState currentState;

    /// <summary>Where a player must stand to use it.</summary>
    protected LSCollider2D trigger;

    /// <summary>Seconds for which it was being mended, all in all.</summary>
    public FP currentTime { get; private set; }

    public RelicState CurrentState
    {
        get => currentState;
        protected set
        {
            currentState = value;
            InvokeEvent(new StateChanged { state = (int)value });
        }
    }

    /// <summary>Number by which commands name it.</summary>
    public int RelicID => GameManager.Instance.allRelics.IndexOf(this) + 1;

    public virtual bool CanBeFixed => true;

    public override void Awake()
    {
        base.Awake();
        AddCollider(Data.platformBoxData, null);
        trigger = AddCollider(Data.triggerData, null);
        GameManager.Instance.allRelics.Add(this);
        CurrentState = Data.isFixed ? RelicState.Fixed : RelicState.Broken;
        if (Data.isFixed)
        {
            OnFixed(null);
        }
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        if (currentState == RelicState.Fixing)
        {
            currentTime += deltaTime;
        }
    }

    /// <summary>Shows what it is; the order to mend it comes back as a command.</summary>
    public override void Interacted(Player player)
    {
        if (player.LiveState != ActorLiveState.Deading && currentState == RelicState.Broken)
        {
            ShowMenu(player);
        }
    }

    /// <summary>A hint can always go: the player may leave while it is being mended.</summary>
    public override void ShowTip(Player player, bool show)
    {
        if (currentState == RelicState.Broken || !show)
        {
            base.ShowTip(player, show);
        }
    }

    public override bool CanUse(Player player) => currentState == RelicState.Broken;

    /// <param name="player">Who gave the order, if anybody did.</param>
    public void Fix(Player player)
    {
        if (currentState != RelicState.Broken || !CanBeFixed)
        {
            return;
        }

        CurrentState = RelicState.Fixing;
        OnBeginFix(player);
        TakeTipsDown();
        LogicTimer.Get().Start(Data.fixTime.AsFloat(), _ =>
        {
            if (!MarkDestroy)
            {
                CurrentState = RelicState.Fixed;
                OnFixed(player);
                TellThoseAtIt();
            }
        });
    }

    public virtual void OnBeginFix(Player p) { }

    /// <param name="player">None when it was whole from the start.</param>
    public virtual void OnFixed(Player player) { }

    public virtual void Use(Player player) { }

    /// <summary>It is at rest: whoever stands at it can use it, or else what lies there besides.</summary>
    protected void TellThoseAtIt()
    {
        foreach (var player in FindThoseAtIt())
        {
            if (!CanUse(player))
            {
                player.PassOver(this);
            }
            else if (player.CanTriggerUnitInCurrentState(this))
            {
                ShowTip(player, true);
            }
        }
    }

    protected void ShowMenu(Player player) => player.InvokeEvent(new UIShowRelicMenu { show = true, player = player, relic = this });
}

/// <summary>The same with a record of its own.</summary>
public abstract class Relic<TData> : Relic, IConfiguredBy<TData> where TData : PrefabDataRelic
{
    public new TData Data => (TData)base.Data;
}
