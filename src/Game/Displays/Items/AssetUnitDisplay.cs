/*
 * Draws an item on the floor as a still picture or a run of frames, with its minimap icon and the
 * effects attached to it. Spawning sets up the look from the entity's data first and connects the
 * events last; later events only change visibility and effects. The effects live in bodyFX, which
 * is made in Awake, updated in OnUpdate and cleared when the display despawns.
 */
using System.Collections.Generic;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;
using Rarity = Brindlex.Table.Rarity;

namespace Brindlex;

/// <summary>Something that lies on the floor to be picked up.</summary>
public class AssetUnitDisplay : DungeonUnitDisplay<AssetUnit>
{
    private BodyEffects bodyFX;

    /// <summary>All that is seen of it.</summary>
    [Optional] public GameObject displayObj;
    public SpriteRenderer spriteRender;
    [Optional] public SpriteAnimator spriteAnimator;

    private bool CanBeSeen => Entity.CanSeeByPlayer(GameLogic.GameManager.Instance.GetLocalPlayer());

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        // Comes before the entity check, so that a display without an entity does not show the
        // item of an earlier use.
        spriteRender.Sprite = null;
        if (Entity == null)
        {
            return;
        }

        displayObj?.SetActive(CanBeSeen);
        var item = Entity.Data.data;
        ShowPicture(item);
        if (miniMapIcon?.GetComponent<SpriteRenderer>() is { } icon)
        {
            icon.Sprite = CanBeSeen ? TextureManager.Instance.GetSprite(item.displayInMiniMapSprite) : null;
        }

        if (item is WeaponData { rarity: Rarity.A or Rarity.S })
        {
            // Called directly, since the handler for this event is connected only further down.
            ShowFXOnBody(new ShowFXOnBody { show = true, effectID = item.rarity == Rarity.S ? GameConfig.Instance.spawnSWeaponFX : GameConfig.Instance.spawnAWeaponFX });
        }

        ConnectEvent<UIShowTips>(OnShowTips);
        ConnectEvent<ShowFXOnBody>(OnShowFXOnBody);
        ConnectEvent<UnitHide>(OnUnitHide);
        FmodPlayer.PlayEventOnObjOneShot(BodyPosition, GameObject, GameConfig.Instance.commonAudio.dropAsset);
    }

    public override void OnDisplayDeSpawned()
    {
        displayObj?.SetActive(false);
        bodyFX.Clear();
        base.OnDisplayDeSpawned();
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        bodyFX.Update();
    }

    /// <summary>Shows or removes an effect; returns what was shown.</summary>
    public BodyFXData ShowFXOnBody(ShowFXOnBody e)
    {
        if (bodyFX.Show(e, Position) is not { } obj)
        {
            return default;
        }

        if (displayObj != null)
        {
            // As a child of displayObj the effect is hidden and shown together with the item.
            obj.Transform.SetParent(displayObj.Transform);
        }

        return bodyFX.Add(e, obj);
    }

    /// <summary>A player came near or left; for displays that answer.</summary>
    public virtual void OnShowTips(UIShowTips e)
    {
    }

    protected override void Awake()
    {
        base.Awake();
        bodyFX = new BodyEffects();
    }

    private void ShowPicture(DungeonItemData item)
    {
        if (!item.useAnimation)
        {
            if (spriteAnimator != null)
            {
                // A display that played an animation before would otherwise go on changing the
                // picture set below.
                spriteAnimator.Enabled = false;
            }

            spriteRender.Sprite = TextureManager.Instance.GetSprite(item.displayInDungeonSprite);
            return;
        }

        spriteAnimator ??= spriteRender.GameObject.GetOrAddComponent<SpriteAnimator>();
        spriteAnimator.Enabled = true;
        spriteAnimator.Animations = [new SpriteClip { Name = item.animation, Frames = FramesOf(item.animation) }];
        spriteAnimator.Play(item.animation);
        // A random start keeps equal items that lie side by side from moving in step.
        spriteAnimator.Skip(item.randomAnimation ? GameRandom.Value : 0);
    }

    /// <summary>"props/flame" is played as props/flame_1, props/flame_2 and so on.</summary>
    private static List<Sprite> FramesOf(string animation)
    {
        var frames = new List<Sprite>();
        // Counts from 1 and stops at the first missing number: with pictures 1, 2 and 4, only two
        // frames are found.
        while (TextureManager.Instance.GetSprite($"{animation}_{frames.Count + 1}") is { } frame)
        {
            frames.Add(frame);
        }

        return frames;
    }

    private void OnShowFXOnBody(ShowFXOnBody e) => ShowFXOnBody(e);

    /// <summary>
    /// The end of hiding is not enough to show the item; the local player must also be allowed to
    /// see it.
    /// </summary>
    private void OnUnitHide(UnitHide e) => displayObj?.SetActive(!e.hide && CanBeSeen);
}
