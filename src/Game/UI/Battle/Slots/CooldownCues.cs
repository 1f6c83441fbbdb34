using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>What a button shows when its cooldown has ended, and when it was pressed too soon.</summary>
public sealed class CooldownCues : Component
{
    public GameObject cdCannotUse;
    public GameObject cdTimeOver;

    /// <summary>Answers only to players at this device.</summary>
    public void ShowCannotUse(Player player)
    {
        if (IsOwn(player))
        {
            Play(cdCannotUse);
            FmodPlayer.PlayEventOneShot(player.BodyPosition.ToVector(), GameConfig.Instance.commonAudio.cdUnfinish);
        }
    }

    public void ShowTimeOver()
    {
        cdCannotUse.SetActive(false);
        Play(cdTimeOver);
    }

    public void OnCDCannotUseAnimationFinish() => cdCannotUse.SetActive(false);

    public void OnCDTimeOverAnimationFinish() => cdTimeOver.SetActive(false);

    public static bool IsOwn(Player player) => player != null && GameLogic.GameManager.Instance.IsCanInteract(player);

    private static void Play(GameObject effect)
    {
        effect.SetActive(true);
        Tween.RestartAll(effect);
    }
}
