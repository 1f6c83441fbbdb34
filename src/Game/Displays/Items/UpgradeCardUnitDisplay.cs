/*
 * Shows an upgrade card lying in the dungeon: its sprite, a background and one glow by rarity, and
 * its sign on the map. All of it is set once, on spawning. The vendor's variant adds a price,
 * which it writes anew on every update because it depends on the player who reads it.
 */
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;
using Rarity = Brindlex.Table.Rarity;

namespace Brindlex;

/// <summary>A chip on the floor, in the frame and the glow of its rarity.</summary>
public class UpgradeCardUnitDisplay : InteractableDungeonUnitDisplay<UpgradeCardUnit>
{
    /// <summary>On the map a frame is drawn as large as other signs.</summary>
    private const float SignShare = 0.64f;

    [Optional] public GameObject displayObj;
    [Optional] public SpriteRenderer spriteRender;
    [Optional] public SpriteRenderer backgroundRender;
    [Optional] public GameObject baseFX;
    [Optional] public GameObject blueFX;
    [Optional] public GameObject purpleFX;

    public override Rect? MustBeSeen => null;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        // Without data nothing below is set, and tips are not listened for either.
        if (Entity?.Data is not { } data)
        {
            return;
        }

        var isSeen = Entity.CanSeeByPlayer(GameLogic.GameManager.Instance.GetLocalPlayer());
        displayObj?.SetActive(isSeen);
        if (miniMapIcon?.GetComponent<SpriteRenderer>() is { } sign)
        {
            // Switches only the drawing of the sign, not its object, by the same answer that shows
            // or hides the card.
            sign.Enabled = isSeen;
            miniMapIcon.Transform.LocalScale *= SignShare;
        }

        if (spriteRender != null)
        {
            spriteRender.Sprite = TextureManager.Instance.GetSprite(data.displayInDungeonSprite);
        }

        if (backgroundRender != null)
        {
            backgroundRender.Sprite = UIArtConfig.Instance.ChipRarityBackgroundImageSmallConfig[data.rarity];
        }

        // All three are set on each spawn, so no glow of an earlier rarity stays: C and B take the
        // base, A the blue, D and S the purple.
        baseFX?.SetActive(data.rarity is Rarity.C or Rarity.B);
        blueFX?.SetActive(data.rarity is Rarity.A);
        purpleFX?.SetActive(data.rarity is Rarity.D or Rarity.S);
        ConnectEvent<UIShowTips>(OnShowTips);
    }

    /// <summary>For displays that answer when a player comes near.</summary>
    public virtual void OnShowTips(UIShowTips e)
    {
    }
}

/// <summary>A chip for sale.</summary>
public sealed class VendorUpgradeCardUnitDisplay : UpgradeCardUnitDisplay
{
    public TextMesh price;

    public override Rect? MustBeSeen => Area(0, 0, PriceTag.Depth);

    protected override void Update()
    {
        base.Update();
        // With no reader the last price stays in the text.
        if (Entity?.Data is { } card && PriceTag.ReaderOf(Entity) is { } player)
        {
            price.Text = StringPool.GetCachedString(player.PriceOf(card).AsInt());
        }
    }
}
