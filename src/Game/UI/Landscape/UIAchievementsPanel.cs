using System.Linq;
using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>All deeds: what is done comes first, and what nobody knows yet stands nameless at the end.</summary>
public sealed class UIAchievementsPanel : MenuPage, ISampled
{
    public ScrollList scrollView;
    public Label countLabel;

    private static bool IsDone(AchievementUnlockData achievement) => StatAndAchievementManager.Instance.GetAchievement(achievement.DataId);

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        RefreshUI();
    }

    public void ShowSample() => RefreshUI();

    private void RefreshUI()
    {
        AchievementUnlockData[] all = [.. AchievementUnlockDatabase.Instance.GetAchievementsCommon()
            .OrderBy(static deed => IsDone(deed) ? 0 : deed.isHidden ? 2 : 1).ThenBy(static deed => deed.DataId)];
        countLabel.Text = $"{all.Count(IsDone)}/{all.Length}";
        scrollView.Show(all.Length, (cell, index) => cell.GetComponent<UIAchievementSlot>().SetShowLike(all[index], IsDone(all[index])));
    }
}

/// <summary>One deed of the list.</summary>
public sealed class UIAchievementSlot : Component
{
    public Image icon;
    public Label nameLabel;
    public Label detailLabel;
    public GameObject doneMark;

    public void SetShowLike(AchievementUnlockData achievement, bool unlocked)
    {
        var isSecret = achievement.isHidden && !unlocked;
        icon.Sprite = Sprites.Get(isSecret ? "icons/lock" : achievement.iconPath);
        icon.Look = unlocked ? Look.Plain : UIArtConfig.Instance.uiGrayMaterial;
        nameLabel.Text = isSecret ? "???" : achievement.LocalizedName;
        detailLabel.Text = isSecret ? Texts.Get("Menu_Secret_Deed") : achievement.LocalizedDescription;
        doneMark.SetActive(unlocked);
    }
}
