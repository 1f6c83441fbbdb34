/*
 * Shows a found item with its sprite, name and amount, for as long as the local player may see it.
 * Spawning first resets the picture, then fills it from the entity through ShowFind, which runs
 * again whenever the language changes. Despawning undoes that connection.
 */
using Brindlex.Table;
using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;
using PewterTools.Localization;

namespace Brindlex;

/// <summary>A find that outlasts the run, with its name and number.</summary>
public sealed class OutGameItemDisplay : DungeonUnitDisplay<AssetUnit>
{
    /// <summary>
    /// Taken in Awake, before a find replaces it, so that each spawn can begin from it.
    /// </summary>
    private Sprite defaultSprite;

    [Optional] public GameObject displayObj;
    public TextMesh titleObj;
    public SpriteRenderer spriteRender;

    private bool CanBeSeen => Entity.CanSeeByPlayer(GameLogic.GameManager.Instance.GetLocalPlayer());

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        titleObj.Text = "";
        spriteRender.Sprite = defaultSprite;
        if (Entity == null)
        {
            return;
        }

        displayObj?.SetActive(CanBeSeen);
        ShowFind(default);
        ConnectEvent<UnitHide>(OnUnitHide);
        // This connection is made on the shared ViewLayerEvent; without the matching DisConnect a
        // despawned display would still be called.
        OVEvent.ViewLayerEvent.Connect<OnLanguageChanged>(ShowFind);
        FmodPlayer.PlayEventOnObjOneShot(BodyPosition, GameObject, GameConfig.Instance.commonAudio.dropAsset);
    }

    public override void OnDisplayDeSpawned()
    {
        OVEvent.ViewLayerEvent.DisConnect<OnLanguageChanged>(ShowFind);
        displayObj?.SetActive(false);
        base.OnDisplayDeSpawned();
    }

    protected override void Awake()
    {
        base.Awake();
        defaultSprite = spriteRender.Sprite;
    }

    private void ShowFind(OnLanguageChanged evt)
    {
        // If the data is of another type or the item is unknown, the sprite and title stay as they
        // are.
        if (Entity?.Data.data is DirectUseItemData find && ItemManager.Instance.GetItem(find.OutGameItemID) is { } item)
        {
            spriteRender.Sprite = item.GetSprite() ?? defaultSprite;
            titleObj.Text = $"{item.Name}*{find.OutGameItemNum}";
        }
    }

    private void OnUnitHide(UnitHide evt) => displayObj?.SetActive(!evt.hide && CanBeSeen);
}
