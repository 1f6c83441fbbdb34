using System;
using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>What feeding agents and relics sounds like: the fuller the bar, the higher the note; a level has a sound of its own.</summary>
internal static class FeedingSounds
{
    private static readonly PlayFmodSoundParam[] notes = Array.ConvertAll([1, 2, 3, 4, 5, 6], static note => new PlayFmodSoundParam { name = $"event:/ui/feed_{note}" });
    private static readonly PlayFmodSoundParam level = new() { name = "event:/ui/level_up" };

    /// <param name="share">How full the bar is now.</param>
    public static void Play(bool reachesLevel, float share) =>
        FmodPlayer.PlayEventOneShot(Vector3.Zero, reachesLevel ? level : notes[(int)MathF.Round(Math.Clamp(share, 0, 1) * (notes.Length - 1))]);
}

/// <summary>The moment at a new level: its number swells over what has grown, and is gone.</summary>
public sealed class GrownMark : Component
{
    public GameObject moment;
    public Label levelLabel;

    public void Show(int level)
    {
        levelLabel.Text = Texts.Format("UI_Level", StringPool.GetCachedString(level));
        moment.SetActive(true);
        Tween.RestartAll(moment);
    }

    public void Hide() => moment.SetActive(false);

    /// <summary>Whoever left his page at that moment sees no more of it beside another.</summary>
    protected override void OnEnable() => Hide();
}
