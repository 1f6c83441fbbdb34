using System.Collections.Generic;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Tells of deeds that have just been done, one after the other.</summary>
public sealed class UIAchievementHint : Component
{
    public GameObject achievementBGAni;
    public Image achievementIcon;
    public Label achievementName;
    public Label achievementDescription;

    private readonly Queue<AchievementUnlockData> achievementShowQueue = [];

    public void OnShowAchievementHint(AchievementUnlockData achievement)
    {
        achievementShowQueue.Enqueue(achievement);
        if (!achievementBGAni.ActiveSelf)
        {
            ShowNext();
        }
    }

    protected override void Awake() => StatAndAchievementManager.Instance.Unlocked += OnShowAchievementHint;

    protected override void OnDestroy() => StatAndAchievementManager.Instance.Unlocked -= OnShowAchievementHint;

    private void ShowNext()
    {
        achievementBGAni.SetActive(achievementShowQueue.Count > 0);
        if (achievementShowQueue.TryDequeue(out var achievement))
        {
            achievementIcon.Sprite = Sprites.Get(achievement.iconPath);
            achievementName.Text = achievement.LocalizedName;
            achievementDescription.Text = achievement.LocalizedDescription;
            Tween.RestartAll(achievementBGAni);
        }
    }

    private void OnAchievementAniComplete() => ShowNext();
}
