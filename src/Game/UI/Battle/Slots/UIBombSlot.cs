/*
 * Shows the bomb count, the picture of the current bomb and the cooldown of one player. Init
 * connects the slot to that player's events, while the holding panel calls RefreshDisplay to read
 * the rest from the player. The end of a cooldown is told in two ways: the event plays the visual
 * cue, and RefreshDisplay notices the change from cooling to ready and plays the sound.
 */
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;

namespace Brindlex;

/// <summary>The player's bombs and the cooldown between two.</summary>
public sealed class UIBombSlot : Component
{
    [Optional] public Image bombImageBG;
    public Image bombImage;
    public Image bombMask;
    public Label bombCDValue;
    [Optional] public Label bombText;
    public CooldownCues cues;

    private Player holdPlayer;
    /// <summary>
    /// True from the first refresh that sees a cooldown until the first that sees it ended, so the
    /// sound plays once for each.
    /// </summary>
    private bool shouldDoFinshAudio;

    public void Init(PlayerDisplay display)
    {
        // The former player must be let go first, or his events would still reach this slot.
        Disconnect();
        holdPlayer = display.Entity;
        holdPlayer.ConnectEvent<BombCDCannotUse>(OnBombCDCannotUse);
        holdPlayer.ConnectEvent<BombCDTimeOver>(OnBombCDTimeOver);
    }

    public void SetGray(bool gray)
    {
        SetGray(bombImage, gray);
        SetGray(bombImageBG, gray);
    }

    /// <summary>Called by the panel that holds it, every frame.</summary>
    public void RefreshDisplay()
    {
        // Without a player or a current bomb, what was shown last stays.
        if (holdPlayer is not { CurrentBombMod: { } mod } player)
        {
            return;
        }

        if (bombText != null)
        {
            bombText.Text = StringPool.ConcatTwoInt(player.Attr.Bomb, player.Attr.ClampMaxBomb);
        }

        bombImage.Sprite = TextureManager.Instance.GetSprite(mod.ConfigData.displayInUISprite);
        var cooling = !player.IsBombCDFinish;
        bombMask.GameObject.SetActive(cooling);
        bombCDValue.GameObject.SetActive(cooling);
        if (cooling)
        {
            // With 1.5 of 6 seconds left the mask is filled to 0.25 and the text reads 2.
            bombMask.Amount = (player.LeftBombCDTime / mod.CD).AsFloat();
            bombCDValue.Text = StringPool.GetCachedString(FP.Ceiling(player.LeftBombCDTime).AsInt());
            shouldDoFinshAudio = true;
        }
        else if (shouldDoFinshAudio)
        {
            shouldDoFinshAudio = false;
            if (CooldownCues.IsOwn(player))
            {
                FmodPlayer.PlayEventOneShot(player.BodyPosition.ToVector(), GameConfig.Instance.commonAudio.bombCDFinish);
            }
        }

        // Grey means too few bombs for one throw, whether or not it is cooling.
        SetGray(player.Attr.Bomb < mod.CostBomb);
    }

    protected override void OnDestroy() => Disconnect();

    private void Disconnect()
    {
        holdPlayer?.DisConnectEvents(this);
        holdPlayer = null;
    }

    private void OnBombCDCannotUse(BombCDCannotUse e) => cues.ShowCannotUse(e.p);

    private void OnBombCDTimeOver(BombCDTimeOver e) => cues.ShowTimeOver();

    private static void SetGray(Image image, bool gray)
    {
        if (image != null)
        {
            image.Look = image.Look with { Gray = gray ? 1 : 0 };
        }
    }
}
