/*
 * Shows a price sign and, on keyboard builds, the unit's name to players who come near, and plays
 * the work animation with an effect when the obelisk is changed. Tips drive the sign through a
 * HintPair, while the effect event renews the price and starts the animation, whose end leads back
 * to idle.
 */
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Changes the room's obelisk; names its price to whoever comes near.</summary>
public sealed class ObeliskRefresherDisplay : InteractableDungeonUnitDisplay<ObeliskRefresher>
{
    public GameObject tip;
    public TextMesh tipText;
    public SkeletonAnimation skeletonAnimation;
    public string idleAni = "idle";
    public string workingAni = "work";

    private HintPair hints;

    public override void PreLoadUnitAssets()
    {
        base.PreLoadUnitAssets();
        if (Entity?.Data is not { } data)
        {
            return;
        }

        var (assets, templates) = (new PreLoadAssetData(), PrefabDataManager.Instance);
        assets.PreLoadEffect(data.changeObeliskFX);
        // Preloads the picture of each obelisk that may appear; a name without prefab data gives a
        // null path.
        foreach (var name in data.obeliskNames)
        {
            assets.PreLoadFinalPath(templates.GetPrefaData(templates.GetPrefaDataHashCodeByName(name))?.displayObjPath);
        }

        ResourceCacheManager.Instance.PreLoadByPreLoadAssetData(assets);
    }

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        // There is no second sign, so the tip serves everyone; creating the pair also hides it.
        hints = new HintPair(tip, null);
        ConnectEvent<UIShowTips>(OnShowTip);
        ConnectEvent<ShowObeliskRefresherEffect>(OnDoEffect);
        skeletonAnimation.State.Complete += OnAniEnd;
    }

    public override void OnDisplayDeSpawned()
    {
        // Undoes the subscription made at spawning; otherwise a display that is used again would
        // handle each end twice.
        skeletonAnimation.State.Complete -= OnAniEnd;
        base.OnDisplayDeSpawned();
    }

    protected override void OnLanguageChanged(PewterTools.Localization.OnLanguageChanged evt)
    {
        base.OnLanguageChanged(evt);
        ShowCost();
    }

    private void ShowCost() => tipText.Text = Texts.Format("ObeliskRefresherTips", Entity.RealCost);

    private void OnShowTip(UIShowTips evt)
    {
        if (!GameLogic.GameManager.Instance.IsCanInteract(evt.player))
        {
            return;
        }

        if (GameBuild.IsKeyboard)
        {
            // No drawn button says there which key it takes.
            ShowName(evt);
        }

        // Must be read before the hints change the tip. The tweens then restart only when it
        // appears, not when a second player joins the first.
        var wasShown = tip.ActiveInHierarchy;
        hints.Show(evt, true);
        ShowCost();
        if (evt.show && !wasShown)
        {
            Tween.RestartAll(tip);
        }
    }

    private void OnDoEffect(ShowObeliskRefresherEffect evt)
    {
        // A friend may have used it, and it has grown dearer for whoever stands there too.
        ShowCost();
        GameManager.Instance.ShowEffect(evt.fxPosition.ToVector(), Entity.Data.changeObeliskFX, Lockstead.LSVector2.zero);
        skeletonAnimation.State.SetAnimation(0, workingAni, false);
    }

    private void OnAniEnd(TrackEntry entry)
    {
        // Complete also comes at the end of each idle loop, which needs no new start.
        if (entry.Animation.Name == workingAni)
        {
            skeletonAnimation.State.SetAnimation(0, idleAni, true);
        }
    }
}
