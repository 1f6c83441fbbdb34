namespace GameLogic;

/// <summary>Ways back to life: an effect that revives on the spot, or a teammate.</summary>
public partial class Player
{
    private const int rescuerMinHp = 10;

    /// <summary>Progress of the choice to come back to life.</summary>
    public enum RebornSelectState
    {
        CanShowRebornPanel = 0,
        SelectingReborn = 1,
        SelectEnd = 2,
    }

    /// <summary>What a relive logic answers in a frame.</summary>
    public struct ReliveLogicResult
    {
        /// <summary>Ask again in the next frame.</summary>
        public bool wait;

        public bool shouldRelive;
    }

    /// <summary>An effect that may bring the player back; the lowest priority is asked first.</summary>
    public class ReliveLogicData
    {
        public int priority;
        public Action onReset;
        public Func<FP, ReliveLogicResult> onUpdate;
        public Action<Player> doReliveEffect;
        public Func<bool> isEnable;

        /// <summary>Who registered it.</summary>
        public object Target { get; init; }

        public bool IsEnable => isEnable?.Invoke() ?? true;
    }

    /// <summary>From a rescuer to the ghost it rescues.</summary>
    public static Dictionary<Player, Player> rescueInfo => Battle.Current.rescueInfo;

    public RebornSelectState rebornSelectState;

    private readonly List<ReliveLogicData> reliveLogics = [];
    private Player lastShouldRescueTarget;

    public List<ReliveLogicData> AllReliveLogics => reliveLogics;

    /// <summary>The paid way back is used up for this battle.</summary>
    public bool ReliveUsedThisBattle { get; set; }

    public bool IsReliving => LiveState == ActorLiveState.DeadingToAlive
        || FSM?.CurrentState is PlayerAliveToGhostState
        || rebornSelectState == RebornSelectState.SelectingReborn;

    /// <summary>He does not come back to this battle.</summary>
    public bool HasLeft => GameManager.Instance.allPrePlayerData is var slots && PlayerIndex < slots.Length && slots[PlayerIndex].isKicked;

    public bool NeedRescue => LiveState == ActorLiveState.Deading;

    /// <summary>Has life that he could give to somebody who has fallen: enough to begin, and more than he keeps for himself.</summary>
    public bool CanRescue => LiveState == ActorLiveState.Alive && Attr.Hp > rescuerMinHp && Attr.Hp >= Attr.HoldHP;

    /// <summary>A friend whom he can help up lies in his reach, and he is shown how.</summary>
    public bool HasSomebodyToRescue => lastShouldRescueTarget != null;

    public bool IsGhostSkillState => FSM?.CurrentState is PlayerGhostAttackState;

    public ReliveLogicData BindReliveLogic(object key, int priority, Action onReset, Func<FP, ReliveLogicResult> onUpdate, Action<Player> doRelive)
    {
        var logic = new ReliveLogicData { Target = key, priority = priority, onReset = onReset, onUpdate = onUpdate, doReliveEffect = doRelive };
        var place = reliveLogics.FindIndex(other => other.priority > priority);
        reliveLogics.Insert(place < 0 ? reliveLogics.Count : place, logic);
        return logic;
    }

    public void UnBindReliveLogic(object key) => reliveLogics.RemoveAll(logic => ReferenceEquals(logic.Target, key));

    /// <summary>Starts to rescue a ghost in reach; false when there is none.</summary>
    public bool DoRescue()
    {
        if (FindRescueTarget() is not { } ghost)
        {
            return false;
        }

        RescueTarget(ghost);
        return true;
    }

    public void RescueTarget(Player target)
    {
        rescueInfo[this] = target;
        FSM.ChangeStateTo(FSM.Data.rescue);
        target.FSM.ChangeStateTo(target.FSM.Data.ghostRescue);
    }

    public void RescueCancel(bool changeToIdle)
    {
        rescueInfo.Remove(this);
        if (changeToIdle)
        {
            FSM.ChangeToIdle();
        }
    }

    /// <summary>The hit points that it still takes to help somebody up: who has many gives more in each step.</summary>
    public int CostOfRescue(Player ghost)
    {
        var missing = ghost.Attr.RescueHP - ghost.Attr.currentResuceHP;
        var steps = (missing + ghost.Attr.ReviveGet - 1) / ghost.Attr.ReviveGet;
        return steps * Attr.ReviveGive;
    }

    public void RescueSuccess()
    {
        Services.Statistics.Count(this, "stat_Rescue", 1);
        Services.Statistics.Count(this, "stat_OneGameRescue", 1);
        UnlockManager.Instance.OnRescue(this);
    }

    /// <summary>Who rescues this ghost, if anyone does; not who was called away before he had begun, nor who is held still and could not let go.</summary>
    public Player Rescuer
    {
        get
        {
            foreach (var player in GameManager.Instance.allPlayers)
            {
                if (rescueInfo.GetValueOrDefault(player) == this && !player.CurrentCrowdControl.pauseAction && (player.FSM.CurrentState is PlayerRescueState || player.FSM.AimState is PlayerRescueState))
                {
                    return player;
                }
            }

            return null;
        }
    }

    /// <summary>Using what lies here goes before a rescue.</summary>
    private Player FindRescueTarget()
    {
        if (HasSomethingToUse || Attr.Hp <= rescuerMinHp || FSM.Data.rescue is not { } rescue)
        {
            return null;
        }

        foreach (var other in GameManager.Instance.allPlayers)
        {
            if (other != this && other.NeedRescue && other.Rescuer == null
                && LSVector2.Distance(other.BodyPosition, BodyPosition) <= rescue.rescueDistance)
            {
                return other;
            }
        }

        return null;
    }

    private void ShowRescueTarget()
    {
        var target = LiveState == ActorLiveState.Alive ? FindRescueTarget() : null;
        if (target == lastShouldRescueTarget)
        {
            return;
        }

        if (target == null || lastShouldRescueTarget == null)
        {
            ShowInteractTip(target != null);
        }

        lastShouldRescueTarget = target;
    }
}
