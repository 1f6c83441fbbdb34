using CustomEvents;

namespace GameLogic;

/// <summary>A unit that a player uses by walking up to it and pressing the interact control.</summary>
public abstract class InteractableDungeonUnit : DungeonUnit
{
    public virtual void Interacted(Player player) { }

    public virtual void ShowTip(Player player, bool show) => InvokeEvent(new UIShowControlHint { show = show, player = player, unit = this });

    public virtual bool CanUse(Player player) => true;

    public virtual bool CanInteractedInPlayerState(PlayerStateData state) => false;

    public virtual bool CanSeeByPlayer(Player player) => true;

    /// <summary>Whoever stands at it has nothing to press for now.</summary>
    protected void TakeTipsDown() => FindThoseAtIt().ForEach(player => ShowTip(player, false));

    protected List<Player> FindThoseAtIt() => GameManager.Instance.allPlayers.FindAll(player => player.InteractItem == this);
}

/// <summary>The same with a record of its own.</summary>
public abstract class InteractableDungeonUnit<TData> : InteractableDungeonUnit, IConfiguredBy<TData> where TData : DungeonUnitData
{
    public new TData Data => (TData)base.Data;
}
