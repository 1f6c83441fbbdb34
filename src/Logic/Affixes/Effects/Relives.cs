namespace GameLogic;

// Ways back to life.

public class EffectRelivePlayerData : AffixEffectWithCDData
{
    public enum ReliveTarget
    {
        Self = 0,

        /// <summary>One of the others, by chance.</summary>
        OneTeammate = 1,

        AllTeammate = 2,
        All = 3,
    }

    /// <summary>Only players in the same room.</summary>
    public bool mustInScene;

    public ReliveTarget target = ReliveTarget.AllTeammate;

    /// <summary>With all their hit points.</summary>
    public bool fillHpMax;

    /// <summary>It stays ready where none of the others has fallen.</summary>
    public bool waitsForFallen;

    public ShowFXData reliveFx;
}

/// <summary>Ghosts get up.</summary>
public class EffectRelivePlayer : AffixEffectWithCD<EffectRelivePlayerData>
{
    private List<Player> Fallen => (Data.mustInScene ? Owner.Scene.players : GameManager.Instance.allPlayers)
        .FindAll(player => player.NeedRescue && (player != Owner || Data.target == EffectRelivePlayerData.ReliveTarget.All));

    public override void DoEffect(AffixConditionContext context)
    {
        if (!Data.waitsForFallen || Fallen.Count > 0)
        {
            base.DoEffect(context);
        }
    }

    protected override void DoOnceEffect(AffixConditionContext context)
    {
        if (Data.target == EffectRelivePlayerData.ReliveTarget.Self)
        {
            ReliveTarget(Owner);
        }
        else if (Data.target == EffectRelivePlayerData.ReliveTarget.OneTeammate)
        {
            ReliveTarget(Fallen.GetRandom());
        }
        else
        {
            Fallen.ForEach(ReliveTarget);
        }
    }

    private void ReliveTarget(Player player)
    {
        if (player is not { IsGhost: true })
        {
            return;
        }

        player.Attr.currentResuceHP = player.Attr.RescueHP;
        player.GotoAlive();
        GameManager.ShowFX(player.Position, player.Scene, Data.reliveFx, LSVector2.zero);
        if (Data.fillHpMax)
        {
            player.Attr.SetHp(player.Attr.ClampMaxHp, false);
        }
    }
}

public class EffectDeadAndReliveData : AffixEffectData
{
    /// <summary>Share of the most hit points that comes back.</summary>
    public FP recoverHPRate = 0.5f;

    /// <summary>Of all that he has, also by shares and locks.</summary>
    public bool ofWholeLife;

    /// <summary>Seconds that the player lies there.</summary>
    public FP waitTime = 2;
}

/// <summary>A second life, once in a run.</summary>
public class EffectDeadAndRelive : AffixEffect<EffectDeadAndReliveData>
{
    /// <summary>After those that cost nothing.</summary>
    private const int priority = 999;

    [Kept("effectRelive", BeforeStart = true)] private bool reliveEffected;
    private FP waitTime;

    public override void DoEffect(AffixConditionContext context) =>
        Owner.BindReliveLogic(this, priority, () => waitTime = FP.Zero, OnReliveUpdate, OnDoReliveEffect).isEnable = () => !reliveEffected;

    public override void UndoEffect(AffixConditionContext context) => Owner.UnBindReliveLogic(this);

    private Player.ReliveLogicResult OnReliveUpdate(FP deltaTime)
    {
        waitTime += deltaTime;
        var done = waitTime >= Data.waitTime;
        return new Player.ReliveLogicResult { wait = !done, shouldRelive = done };
    }

    private void OnDoReliveEffect(Player player)
    {
        var life = Data.ofWholeLife ? player.Attr.ClampMaxHp : player.Attr.MaxHp;

        // Also for those whose wounds do not heal.
        player.disableHpRecover.IsEnable = false;
        player.ChangeHPDirect(LSMath.Max(LSMath.Whole(life * Data.recoverHPRate), 1), false, false, true);
        player.disableHpRecover.IsEnable = true;
        reliveEffected = true;
    }
}
