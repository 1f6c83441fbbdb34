using CustomEvents;

namespace GameLogic;

/// <summary>A unit that a player uses by walking up to it and pressing the interact control.</summary>
public abstract class InteractableDungeonUnit : DungeonUnit
{
    private static readonly FP timeToSee = FP.Half;

    private Player changedBy;
    private FP changedAt = -timeToSee;

    public virtual void Interacted(Player player) { }

    public virtual void ShowTip(Player player, bool show) => InvokeEvent(new UIShowControlHint { show = show, player = player, unit = this });

    public virtual bool CanUse(Player player) => true;

    public virtual bool CanInteractedInPlayerState(PlayerStateData state) => false;

    public virtual bool CanSeeByPlayer(Player player) => true;

    /// <summary>Something else can be had here now, or at another price.</summary>
    /// <param name="by">Who ordered it so on its page and need not look again, if anybody did.</param>
    internal void MarkChanged(Player by) => (changedBy, changedAt) = (by, LogicTimer.Now);

    /// <summary>It has changed, or he has bought something, so lately that he meant what was here before.</summary>
    protected bool IsNewTo(Player player) => (player != changedBy && LogicTimer.Now - changedAt < timeToSee) || LogicTimer.Now - player.BoughtAt < timeToSee;

    /// <summary>Where something lies that somebody has paid for: at his feet, if others have led him on before it came out.</summary>
    protected (Scene Room, LSVector2 Place) PlaceFor(Player payer, LSVector2 place) => payer?.Scene is { } room && room != Scene ? (room, payer.Position) : (Scene, place);

    /// <summary>Whoever stands at it has nothing to press for now.</summary>
    protected void TakeTipsDown() => FindThoseAtIt().ForEach(player => ShowTip(player, false));

    protected List<Player> FindThoseAtIt() => GameManager.Instance.allPlayers.FindAll(player => player.InteractItem == this);
}

/// <summary>The same with a record of its own.</summary>
public abstract class InteractableDungeonUnit<TData> : InteractableDungeonUnit, IConfiguredBy<TData> where TData : DungeonUnitData
{
    public new TData Data => (TData)base.Data;
}
