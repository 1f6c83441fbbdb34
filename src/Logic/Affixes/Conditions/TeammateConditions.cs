namespace GameLogic;

// What the other players do.

public class OnOtherPlayerUseSkillInSceneData : AffixProbabilityConditionData;

/// <summary>Another player in the room uses an item.</summary>
public class OnOtherPlayerUseSkillInScene : EventCondition<OnOtherPlayerUseSkillInSceneData>
{
    protected override void Listen() => Player.onUseSkill += OnUseSkill;

    protected override void Forget() => Player.onUseSkill -= OnUseSkill;

    private void OnUseSkill(Player player)
    {
        if (player != Player && player.Scene == Player.Scene)
        {
            Fire();
        }
    }
}

public class OnOtherPlayerUseWeaponSkillInSceneData : AffixProbabilityConditionData;

/// <summary>Another player in the room begins a special attack.</summary>
public class OnOtherPlayerUseWeaponSkillInScene : EventCondition<OnOtherPlayerUseWeaponSkillInSceneData>
{
    private readonly List<Player> heard = [];

    protected override void Listen()
    {
        heard.AddRange(GameManager.Instance.allPlayers.FindAll(player => player != Player));
        heard.ForEach(player => player.onUseWeaponSkill += UseWeaponSkill);
    }

    protected override void Forget()
    {
        heard.ForEach(player => player.onUseWeaponSkill -= UseWeaponSkill);
        heard.Clear();
    }

    private void UseWeaponSkill(Player player)
    {
        if (player.Scene == Player.Scene)
        {
            Fire();
        }
    }
}

public class OnOtherPlayerDeadData : AffixProbabilityConditionData;

/// <summary>A player lies dead in the room: fires once for each death, also for one that the owner finds later.</summary>
public class OnOtherPlayerDead : EventCondition<OnOtherPlayerDeadData>
{
    /// <summary>Those whose death is known; none before the first frame, in which everybody has appeared on a new floor.</summary>
    private List<Player> dead;

    protected override void Listen() => Player.onUpdate += Update;

    protected override void Forget()
    {
        Player.onUpdate -= Update;
        dead = null;
    }

    private void Update(FP deltaTime)
    {
        dead ??= GameManager.Instance.allPlayers.FindAll(static player => player.IsDead);
        foreach (var player in GameManager.Instance.allPlayers)
        {
            if (player.IsAlive)
            {
                dead.Remove(player);
            }
            else if (player.Scene == Player.Scene && !dead.Contains(player))
            {
                dead.Add(player);
                Fire();
            }
        }
    }
}

public class OnOtherPlayerInDistanceData : AffixProbabilityConditionData
{
    public FP radius;

    /// <summary>Shows the radius around the player.</summary>
    [Ref(typeof(EffectDatabase))] public int radiusFX;

    /// <summary>Joins the two players.</summary>
    [Ref(typeof(DynamicUnitDatabase))] public int line;
}

/// <summary>For every teammate that is near, and as long as it is.</summary>
public class OnOtherPlayerInDistance : EventCondition<OnOtherPlayerInDistanceData>
{
    private readonly List<Player> near = [];
    private readonly List<DUBuffLine> buffLineList = [];

    /// <summary>Friends for whom the effects are on. Beyond a checkpoint they are, before anybody is found near.</summary>
    [Kept] private int given;

    protected override void Listen()
    {
        Player.onUpdate += OnUpdate;
        Player.ShowFXOnBody(Data.radiusFX, true, LSVector2.zero, null, false);
    }

    protected override void Forget()
    {
        Player.onUpdate -= OnUpdate;
        LeaveAll();
        Player.ShowFXOnBody(Data.radiusFX, false, LSVector2.zero, null, true);
    }

    private void OnUpdate(FP deltaTime)
    {
        if (Player.IsDead)
        {
            LeaveAll();
            return;
        }

        foreach (var player in GameManager.Instance.allPlayers)
        {
            var isNear = player != Player && player.IsAlive && LSVector2.Distance(player.Position, Player.Position) <= Data.radius;
            if (isNear == near.Contains(player))
            {
                continue;
            }

            if (isNear)
            {
                near.Add(player);
                Join(player);
            }
            else
            {
                Leave(player);
            }
        }

        Settle();
    }

    private void Settle()
    {
        for (; given < near.Count; given++)
        {
            Fire();
        }

        for (; given > near.Count; given--)
        {
            UndoEffect(default);
        }
    }

    private void Join(Player player)
    {
        var unit = DynamicUnitDatabase.Instance.Get(Data.line)
            ?.CreateDynamicUnit(Player.BodyPosition, Player.Scene, Player.AttackGroupMask, Player.GetTransmitDamage(false, false));
        if (unit is DUBuffLine line)
        {
            line.SetUnit(Player, player);
            buffLineList.Add(line);
        }
    }

    private void Leave(Player player)
    {
        near.Remove(player);
        if (buffLineList.Find(line => line.TargetUnit == player) is { } joined)
        {
            buffLineList.Remove(joined);
            DungeonUnitManager.Destroy(joined);
        }
    }

    private void LeaveAll()
    {
        while (near.Count > 0)
        {
            Leave(near[0]);
        }

        Settle();
    }
}
