using System;
using System.Numerics;
using Brindlex.UI;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>The picture of a relic: plays what its record names for each state, and shows how far it is mended.</summary>
public class RelicDisplay : InteractableDungeonUnitDisplay<Relic>
{
    /// <summary>Who stands so near is told that it is being mended, in units.</summary>
    private const float TipReach = 2.5f;

    private DeviceAnimations animations;
    private DeviceStates parts;
    private UIRelicFixingProgressBar progress;
    private UIRelicFixTip fixTip;

    /// <summary>Carries the progress bar.</summary>
    [Optional] public GameObject uiFixProgress;

    /// <summary>Stands for it in its panel.</summary>
    [Optional] public Sprite uiImage;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        ConnectEvent<StateChanged>(OnStateChanged);
        ConnectLocalPlayers<UIShowRelicMenu>(OnShowMenu);

        // It was made before this picture listened.
        Show(Entity?.CurrentState ?? RelicState.Fixed);
    }

    public override void OnDisplayDeSpawned()
    {
        animations.StopSounds();
        base.OnDisplayDeSpawned();
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        if (uiFixProgress != null && Entity is { CurrentState: RelicState.Fixing, Data.fixTime: var fixTime })
        {
            progress ??= uiFixProgress.GetComponentInChildren<UIRelicFixingProgressBar>(true);
            progress.Value = (Entity.currentTime / fixTime).AsFloat();
            var left = (fixTime - Entity.currentTime).AsFloat();
            progress.SetTime(left);

            // The tip cuts, and would tell less than the bar below it.
            fixTip ??= uiFixProgress.GetComponentInChildren<UIRelicFixTip>(true);
            fixTip.Show(IsNear, Entity, MathF.Round(left));
        }
    }

    private bool IsNear
    {
        get
        {
            var game = GameLogic.GameManager.Instance;
            foreach (var player in game.allPlayers)
            {
                if (game.IsCanInteract(player) && player.Scene == Entity.Scene && Vector2.Distance(player.Position.ToVector2(), Entity.Position.ToVector2()) < TipReach)
                {
                    return true;
                }
            }

            return false;
        }
    }

    public virtual void OnStateChanged(StateChanged evt) => Show((RelicState)evt.state);

    public virtual void ShowUIPanel(UIShowRelicMenu evt) => UIManager.Instance.ShowRelicMenu(evt.show, evt.player, evt.relic);

    protected override void Awake()
    {
        base.Awake();
        animations = new DeviceAnimations(GameObject);
        parts = new DeviceStates(GameObject);
        uiFixProgress?.SetActive(false);
    }

    /// <summary>Repeats an animation in place of all that plays.</summary>
    protected void Loop(string animation)
    {
        if (!string.IsNullOrEmpty(animation))
        {
            animations.Play([new AnimationData { animationName = animation, loop = true }], this);
        }
    }

    private void Show(RelicState state)
    {
        if (state is RelicState.Fixing or RelicState.Fixed)
        {
            uiFixProgress?.SetActive(state == RelicState.Fixing);
        }

        parts.Show(state.ToString());
        AnimationData[] row = null;
        Entity?.Data.animations.TryGetValue(state, out row);
        animations.Play(row, this);
    }

    private void OnShowMenu(UIShowRelicMenu evt)
    {
        if (evt.relic == Entity)
        {
            ShowUIPanel(evt);
        }
    }
}

/// <summary>The same for one kind of unit.</summary>
public abstract class RelicDisplay<TUnit> : RelicDisplay where TUnit : DungeonUnit
{
    public new TUnit Entity => base.Entity as TUnit;
}
