/*
 * Shows the hero's skill by reading its charges and cooldown from the player each frame. Init
 * connects to one player, and Leave undoes this before the next Init and on destruction. The
 * picture follows the hero chosen in the hall, the cue for a press too soon comes from an event,
 * and the cue for a regained charge comes from comparing the count with that of the last frame.
 */
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>The hero's own skill: its picture, its charges and how long the next takes.</summary>
public sealed class UIPlayerRollSlot : Component
{
    /// <summary>Lies over the picture while a further charge fills.</summary>
    public Image whiteCDMaskImage;

    /// <summary>Lies over the picture while no charge is left.</summary>
    public Image darkCDProgressImage;
    public Image skillImage;
    public Label leftUseCount;
    public Label cdValue;
    public CooldownCues cues;

    private Player holdPlayer;
    private int lastUpdateUseCount;

    public void Init(Player player)
    {
        Leave();
        holdPlayer = player;
        player.onChangeHeroIndexInHall += ChangeHallHeroIndex;
        player.ConnectEvent<PlayerRollCDCannotUse>(OnPlayerRollCDCannotUse);
        // The event tells only of later changes, so the present hero's picture is set by hand.
        ChangeHallHeroIndex(player.Data.heroIndex);
        // Starting from the maximum keeps the first Update from taking charges already there for
        // new ones.
        lastUpdateUseCount = player.SkillMaxUseCount;
    }

    public void ChangeHallHeroIndex(int heroIndex) => skillImage.Sprite = TextureManager.Instance.GetSprite(BrindlexConfig.Instance.heroSkill[heroIndex]);

    protected override void Update()
    {
        if (holdPlayer == null)
        {
            return;
        }

        var left = holdPlayer.LeftSkillCDTime;
        var total = holdPlayer.SkillFinalCD;
        var available = holdPlayer.SkillAvailableUseCount;
        var most = holdPlayer.SkillMaxUseCount;
        // A total of zero would divide by zero, so the share is then 0.
        var share = total > 0 ? (left / total).AsFloat() : 0;
        // With 2 of 3 charges and 2 of 8 seconds left, the count reads 2 and the white mask stands
        // at 0.25. With none left, the count and white mask give way to the dark one and the
        // seconds. A skill with a single charge never shows a count.
        var hasCharges = available != 0 && most > 1;

        whiteCDMaskImage.GameObject.SetActive(hasCharges && available != most);
        whiteCDMaskImage.Amount = share;
        leftUseCount.GameObject.SetActive(hasCharges);
        leftUseCount.Text = StringPool.GetCachedString(available);
        darkCDProgressImage.GameObject.SetActive(available == 0);
        darkCDProgressImage.Amount = share;
        cdValue.GameObject.SetActive(available == 0);
        cdValue.Text = StringPool.GetCachedString(left.AsInt());
        if (available > lastUpdateUseCount)
        {
            cues.ShowTimeOver();
        }

        lastUpdateUseCount = available;
    }

    protected override void OnDestroy() => Leave();

    private void OnPlayerRollCDCannotUse(PlayerRollCDCannotUse e) => cues.ShowCannotUse(e.p);

    private void Leave()
    {
        if (holdPlayer != null)
        {
            holdPlayer.onChangeHeroIndexInHall -= ChangeHallHeroIndex;
            holdPlayer.DisConnectEvent<PlayerRollCDCannotUse>(OnPlayerRollCDCannotUse);
            holdPlayer = null;
        }
    }
}
