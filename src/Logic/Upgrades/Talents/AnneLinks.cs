using CustomEvents;

namespace GameLogic;

// The hero and those near it share buffs and blows.

public class EffectAnneTalent2Data : EnergyEffectData
{
    /// <summary>Share of its time that a shared buff lasts.</summary>
    public FP durationRatio = 0.5f;

    public FP extraDurationRatio = 0.02f;
    public FP radius = 4.35f;

    /// <summary>Bit set of <see cref="BuffType"/>.</summary>
    public int buffTypeMask = -1;

    /// <summary>On the hero when a buff arrives.</summary>
    [Ref(typeof(EffectDatabase))] public int anneBirdTouch;

    [Ref(typeof(DynamicUnitDatabase))] public int buffLine;

    /// <summary>Seconds that a buff is on its way.</summary>
    public FP flyingSoulTime = 0.8f;

    public bool isShowFlyingSoul = true;
    public FlyingSoulType flyingSoulType = FlyingSoulType.AnnieTalent;
}

/// <summary>What players near the hero are given comes to the hero as well, a little later and for less time.</summary>
public class EffectAnneTalent2 : TalentEffect<EffectAnneTalent2Data>
{
    private readonly List<Player> otherPlayers = [];

    /// <summary>A line to everybody who is near now; nothing where the record shows none.</summary>
    private readonly Dictionary<Player, DUBuffLine> near = [];

    protected override void Listen()
    {
        foreach (var player in GameManager.Instance.allPlayers)
        {
            if (player != Owner)
            {
                otherPlayers.Add(player);
                player.onAttachBuff_Expand += OnOthersAttachBuff;
            }
        }

        Owner.onUpdate += OnUpdate;
    }

    protected override void Forget()
    {
        Owner.onUpdate -= OnUpdate;
        otherPlayers.ForEach(player => player.onAttachBuff_Expand -= OnOthersAttachBuff);
        otherPlayers.Clear();
        foreach (var line in near.Values)
        {
            Owner.EndBuffLine(line);
        }

        near.Clear();
    }

    private void OnUpdate(FP deltaTime)
    {
        foreach (var player in GameManager.Instance.allPlayers)
        {
            if (player == Owner)
            {
                continue;
            }

            var isNear = player.IsAlive && LSVector2.Distance(Owner.Position, player.Position) <= Data.radius;
            if (isNear == near.ContainsKey(player))
            {
                continue;
            }

            if (isNear)
            {
                near.Add(player, Owner.DrawBuffLine(Data.buffLine, player));
            }
            else if (near.Remove(player, out var line))
            {
                Owner.EndBuffLine(line);
            }
        }
    }

    private void OnOthersAttachBuff(int buffId, Actor actor)
    {
        if (BuffDatabase.Instance.Get(buffId) is not { } data || actor is not Player player || !near.ContainsKey(player))
        {
            return;
        }

        // One for each part that may be shared.
        foreach (var buff in data.GetSimpleBuff())
        {
            if (!buff.canBeShared || !MethodExtension.LayerInMask((int)buff.type, Data.buffTypeMask))
            {
                continue;
            }

            if (Data.isShowFlyingSoul)
            {
                GameManager.ShowFlyingSoul(Owner.UnitId, actor.Position, Data.flyingSoulType, -1);
            }

            LogicTimer.Get().Start(Data.flyingSoulTime.AsFloat(), _ => Receive(buffId));
        }
    }

    private void Receive(int buffId)
    {
        var enhance = Owner.Attr.ToBuffEnhance();
        enhance.durationDownRatio = FP.One - Scaled(Data.durationRatio, Data.extraDurationRatio);

        // Two heroes with this talent would send it to and fro.
        enhance.notExecuteCallback = true;
        Owner.AttachBuff(buffId, enhance, Owner.GetTransmitDamage(false, FromItem));
        GameManager.ShowFX(Owner.BodyPosition, Owner.Scene, Data.anneBirdTouch, LSVector2.zero, 0);
    }
}

public class EffectAnneTalent2AddonData : AffixEffectData
{
    /// <summary>Share of the damage that the link leaves.</summary>
    public FP dmgRatio = 0.45f;

    public FP maxHpRatio = 0.15f;
    public FP radius = 4.35f;
    [Ref(typeof(DynamicUnitDatabase))] public int buffLine;
}

/// <summary>The hero and one player near it take less damage, and each also takes what the other does.</summary>
public class EffectAnneTalent2Addon : TalentEffect<EffectAnneTalent2AddonData>
{
    private Player linkedPlayer;
    private DUBuffLine buffLine;

    protected override AttributeEnhance Bonus(FP amount) => new() { maxHPRatio = amount };

    protected override void Listen()
    {
        Give(Data.maxHpRatio);
        Owner.onUpdate += OnUpdate;
        Owner.onHurtAfterCalculate += OnReceiveDamage;
    }

    protected override void Forget()
    {
        Owner.onUpdate -= OnUpdate;
        Owner.onHurtAfterCalculate -= OnReceiveDamage;
        Give(FP.Zero);
        StopLinkEffect();
    }

    private void OnUpdate(FP deltaTime)
    {
        if (linkedPlayer != null)
        {
            if (linkedPlayer.IsDead || !IsNear(linkedPlayer))
            {
                StopLinkEffect();
            }

            return;
        }

        foreach (var player in Owner.Scene.players)
        {
            if (player != Owner && player.IsAlive && IsNear(player))
            {
                StartLinkEffect(player);
                return;
            }
        }
    }

    private bool IsNear(Player player) => LSVector2.Distance(player.Position, Owner.Position) <= Data.radius;

    private void StartLinkEffect(Player player)
    {
        linkedPlayer = player;
        var missing = LSMath.Max(FP.One - Data.dmgRatio - player.MaxDmgImmFromAnne, FP.Zero);
        Owner.ShareLinkGuard(missing);
        player.ShareLinkGuard(missing);

        // Of two of the same hero each has its own link.
        if (player.Data.heroIndex != Owner.Data.heroIndex)
        {
            player.onHurtAfterCalculate += OnLinkedReceiveDamage;
        }

        buffLine = Owner.DrawBuffLine(Data.buffLine, player);
    }

    private void StopLinkEffect()
    {
        if (linkedPlayer == null)
        {
            return;
        }

        Owner.ShareLinkGuard(-Owner.MaxDmgImmFromAnne);
        linkedPlayer.ShareLinkGuard(-linkedPlayer.MaxDmgImmFromAnne);
        linkedPlayer.onHurtAfterCalculate -= OnLinkedReceiveDamage;
        Owner.EndBuffLine(buffLine);
        buffLine = null;
        linkedPlayer = null;
    }

    private void OnReceiveDamage(AttackInfo info) => PassOn(info, linkedPlayer);

    private void OnLinkedReceiveDamage(AttackInfo info) => PassOn(info, Owner);

    /// <summary>As plain damage, of which nobody hears: it does not come back.</summary>
    private static void PassOn(AttackInfo info, Player to)
    {
        if (to is { IsAlive: true })
        {
            var value = info.damage.GetFinalValue(to.Attr.ClampMaxHp, FP.Zero) * to.Attr.receiveDamageRatio;
            to.ReceiveDamage(LSMath.Whole(value), false, info.damage.IsCritical, info.damage.clearShield, false);
        }
    }
}
