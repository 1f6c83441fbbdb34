using System.Numerics;
using Brindlex.UI;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;
using Quillon.General.UI;

namespace Brindlex;

/// <summary>A hero who stands in the hall and can be chosen; the chosen one is not there.</summary>
public sealed class HeroDisplay : DungeonUnitDisplay<Hero>
{
    /// <summary>Whoever stands right beside the hero is hidden less by the card in front.</summary>
    private const float HalfAStep = 0.3f;

    public SkeletonAnimation skeletonAnimation;

    /// <summary>Carries the hero's card.</summary>
    public GameObject tips;

    /// <summary>Where the card lies while its reader stands behind the hero: over the hero's head it would hide him.</summary>
    public Vector2 tipsInFront;

    private UIHeroDetail card;
    private Vector3? tipsAbove;
    private UIWindow lastWindow;

    public UIHeroDetail uiTips => card ??= tips.GetComponentInChildren<UIHeroDetail>(true);

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        ConnectEvent<UnitHide>(OnActorHide);
        ConnectEvent<UIShowTips>(OnShowTips);
        ConnectEvent<StateChanged>(OnStateChange);
        if (Entity.Data.heroIndex == GameLogic.GameManager.Instance.allPrePlayerData[BattleData.Instance.CurrentPlayerIndex].selectedHeroIndex)
        {
            OnActorHide(new UnitHide { hide = true });
        }

        skeletonAnimation.Loop = true;
        skeletonAnimation.AnimationName = Entity.Data.animationName;
        skeletonAnimation.InitialSkinName = $"role_0{Entity.Data.heroIndex + 1}";
        tips.SetActive(false);
    }

    /// <summary>In a window the player may hire this hero or make him stronger, or choose another language.</summary>
    public override void OnUpdate()
    {
        base.OnUpdate();
        if (tips.ActiveSelf)
        {
            PlaceCard();
        }

        if (tips.ActiveSelf && lastWindow != PortailtHallUIManager.currentWindow.Value)
        {
            uiTips.StateChange(Services.Profile.IsHeroUnlocked(Entity.Data.heroIndex));
            ShowCard();
        }
    }

    private void PlaceCard()
    {
        var above = tipsAbove ??= tips.Transform.LocalPosition;
        var isBehind = GameLogic.GameManager.Instance.GetLocalPlayer() is { } reader && (reader.Position.y - Entity.Position.y).AsFloat() > -HalfAStep;
        tips.Transform.LocalPosition = isBehind ? new Vector3(tipsInFront, above.Z) : above;
    }

    private void ShowCard()
    {
        lastWindow = PortailtHallUIManager.currentWindow.Value;
        uiTips.RefreshUI(Entity.PlayerData);
    }

    private void OnActorHide(UnitHide e)
    {
        skeletonAnimation.tintColor = skeletonAnimation.tintColor.WithAlpha(e.hide ? 0 : 1);
        tips.SetActive(false);
    }

    private void OnShowTips(UIShowTips e)
    {
        if (e.player == GameLogic.GameManager.Instance.GetLocalPlayer())
        {
            tips.SetActive(e.show);
            PlaceCard();
            ShowCard();
        }
    }

    private void OnStateChange(StateChanged e) => uiTips.StateChange(e.state != 0);
}
